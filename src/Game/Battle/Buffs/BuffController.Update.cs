namespace Game;

// Time: buffs run out, burns and poisons hurt, stuns leave immunity behind.
public sealed partial class BuffController
{
    private Action<BuffBase, BigNumber, BuffTargetType>? m_onBuffDamage;

    /// <summary>Told each tick of a burn or poison: the debuff, the damage, and whom the debuff is meant for.</summary>
    public void SetBuffDamageHandler(Action<BuffBase, BigNumber, BuffTargetType>? handler) => m_onBuffDamage = handler;

    public void Update(float deltaTime)
    {
        var first = m_byAbility.NextChanging(0);
        if (first == int.MaxValue)
        {
            return;
        }
        // By number, since buffs may add and remove others here.
        var hasExpired = false;
        for (var i = first; i < m_buffs.Count; i = m_byAbility.NextChanging(i + 1))
        {
            var buff = m_buffs[i];
            buff.Update(deltaTime);
            hasExpired |= buff.IsExpired;
        }
        PayDamageOverTime();
        for (var i = 0; hasExpired && i < m_buffs.Count; i++)
        {
            if (m_buffs[i].IsExpired)
            {
                RemoveBuff(m_buffs[i--], triggerStunImmunity: true);
            }
        }
    }

    /// <summary>Stuns the owner unless he is dead, immune or stunned as strongly already.</summary>
    public bool TryApplyStun(float duration, int sourceBuffID, UnitAttributes? sourceUnit, int priority, float immunityDuration)
    {
        if (duration <= 0 || m_ownerUnit?.IsDead() == true)
        {
            return false;
        }
        priority = Math.Max(priority, 0);
        if (FindBuff<StunDebuff>() is { } running)
        {
            if (running.Priority >= priority)
            {
                return false;
            }
            RemoveBuff(running, triggerStunImmunity: false);
        }
        if (GetIsStunImmune(out var immunityPriority) && immunityPriority >= priority)
        {
            return false;
        }
        var stun = Spare<StunDebuff>().Begin(duration, sourceBuffID, sourceUnit, priority, immunityDuration);
        stun.OnApply();
        AddBuff(stun);
        return true;
    }

    public bool GetIsStun()
    {
        foreach (var buff in With<IStunEffect>())
        {
            if (buff.IsStunned())
            {
                return true;
            }
        }
        return false;
    }

    /// <param name="immunityPriority">Stuns up to this priority don't work.</param>
    public bool GetIsStunImmune(out int immunityPriority)
    {
        immunityPriority = int.MinValue;
        var isImmune = false;
        foreach (var buff in With<IStunImmunityEffect>())
        {
            if (buff.IsStunImmune())
            {
                isImmune = true;
                immunityPriority = Math.Max(immunityPriority, buff.ImmunityPriority);
            }
        }
        return isImmune;
    }

    /// <summary>Keeps stuns up to a priority away. A weaker immunity never makes a running one longer.</summary>
    public void AddStunImmunity(float duration, int priority)
    {
        if (FindBuff<StunImmunityDebuff>() is not { } running)
        {
            var immunity = Spare<StunImmunityDebuff>().Begin(duration, priority);
            immunity.OnApply();
            AddBuff(immunity);
        }
        else if (running.ImmunityPriority < priority)
        {
            running.Begin(duration, priority);
        }
    }

    // A long frame pays several ticks at once.
    private void PayDamageOverTime()
    {
        if (m_onBuffDamage == null)
        {
            return;
        }
        foreach (var ticking in With<IDamageOverTime>())
        {
            var buff = (BuffBase)ticking;
            while (buff.IsDurationBuff && ticking.ShouldTick() && m_buffs.Contains(buff))
            {
                ticking.ConsumeTick();
                var damage = ticking.GetDamagePerSecond(m_ownerUnit);
                if (!damage.IsZero)
                {
                    m_onBuffDamage(buff, damage, buff.TargetType);
                }
            }
        }
    }
}
