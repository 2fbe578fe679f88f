namespace Game;

/// <summary>
/// While a pill shield holds, the hero's attacks make him faster: after how many of them, by how many steps, the percent of a step, and
/// the most steps.
/// </summary>
public sealed class PillShieldAttackSyncBuff(string explain, BuffTargetType targetType, float[] floats)
    : PillHeroHelperBuff<PillShieldSyncRoleBuff>(explain, targetType, floats), IPillShieldSyncRule
{
    public int RequiredHeroAttackCount { get; } = AtLeastOne(floats, 0);

    public int SyncStackGain { get; } = AtLeastOne(floats, 1);

    public float SyncAttackSpeedPerStack { get; } = NormalizePercent(ValueAt(floats, 2));

    public int MaxSyncStack { get; } = AtLeastOne(floats, 3);
}
