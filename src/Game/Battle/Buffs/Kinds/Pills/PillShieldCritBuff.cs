namespace Game;

/// <summary>A strong pill shield makes the hero's critical hits likelier and harder: above how many points, and both in points of percent.</summary>
public sealed class PillShieldCritBuff(string explain, BuffTargetType targetType, float[] floats)
    : PillHeroHelperBuff<PillShieldCritRoleBuff>(explain, targetType, floats), IPillShieldCritRule
{
    public float ShieldAmountThreshold { get; } = Math.Max(floats[0], 0);

    public float CritChanceBonus { get; } = NormalizePercent(floats[1]);

    public float CritDamageBonus { get; } = NormalizePercent(floats[2]);
}
