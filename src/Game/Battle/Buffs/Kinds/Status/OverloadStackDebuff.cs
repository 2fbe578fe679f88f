namespace Game;

/// <summary>Counts hits; every so many of them the last one strikes again with a part of its damage.</summary>
public sealed class OverloadStackDebuff : BuffBase
{
    private const float KAliveDuration = 3600;

    private int m_count;

    public OverloadStackDebuff(int sourceBuffID) : base("", BuffTargetType.Enemy, [])
    {
        SetSourceBuffID(sourceBuffID);
        SetDuration(KAliveDuration);
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    /// <param name="extraPercent">A fraction of the damage.</param>
    public void RegisterHit(UnitAttributes attacker, DamageStruct damage, int threshold, float extraPercent)
    {
        SetDuration(KAliveDuration);
        m_count++;
        if (m_count < threshold)
        {
            return;
        }
        m_count = 0;
        if (extraPercent > 0 && m_ownerTransform?.Get<MonsterBase>() is { } monster && !monster.IsDead())
        {
            damage.Amount *= extraPercent;
            damage.IsCritical = false;
            monster.TakeDamage(attacker, damage);
        }
    }
}
