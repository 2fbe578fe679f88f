namespace Game;

/// <summary>Sometimes attacks more often: the chance in percent, and how often more (once when that is missing).</summary>
public sealed class FollowUpAttackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAttackCountModifier
{
    private readonly int m_count = (int)ValueAt(floats, 1, absent: 1);
    private float m_chance = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int ModifyAttackCount() => RandomProc(m_chance) ? m_count : 0;

    /// <summary>Two that attack equally often are one with both chances.</summary>
    public override bool Merge(BuffBase other) =>
        other is FollowUpAttackBuff same && same.m_count == m_count && Join(ref m_chance, same.m_chance);
}
