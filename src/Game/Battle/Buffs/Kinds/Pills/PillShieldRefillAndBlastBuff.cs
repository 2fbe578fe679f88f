namespace Game;

/// <summary>
/// A pill shield that is nearly used up fills itself and hits those around the hero: at or below how many points, how far in cells, the
/// percent of his damage, and the seconds before it can do so again.
/// </summary>
public sealed class PillShieldRefillAndBlastBuff(string explain, BuffTargetType targetType, float[] floats)
    : PillHeroHelperBuff<PillShieldRefillAndBlastRoleBuff>(explain, targetType, floats), IPillShieldRefillRule
{
    public float ShieldAmountThreshold { get; } = Math.Max(ValueAt(floats, 0), 0);

    public float BlastRadius { get; } = Math.Max(ValueAt(floats, 1), 0);

    public float BlastDamageMultiplier { get; } = NormalizePercent(ValueAt(floats, 2));

    public float RefillCooldown { get; } = Math.Max(ValueAt(floats, 3), 0);
}
