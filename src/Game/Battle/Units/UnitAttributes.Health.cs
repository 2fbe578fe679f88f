namespace Game;

// Health: how it is lost and won back.
public sealed partial class UnitAttributes
{
    public BigNumber CurHealthBig { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float HealthRatio => BigNumber.GetRatio01(CurHealthBig, MaxHealthBig);

    /// <summary>What the deadly hit was caused by.</summary>
    public AbnormalState LastDeathCause { get; private set; }

    public bool IsDead() => CurHealthBig.IsZero;

    public void MarkDeathCause(AbnormalState cause) => LastDeathCause = cause;

    /// <summary>As healthy as can be, and without shields.</summary>
    public void SetCurrHealth()
    {
        CurHealthBig = MaxHealthBig;
        ClearShields();
    }

    /// <summary>Tells how much health it has brought. Heals the dead too.</summary>
    public int Heal(BigNumber amount)
    {
        amount = amount.FloorNormal();
        if (amount.IsZero)
        {
            return 0;
        }
        var before = CurHealthBig;
        var most = MaxHealthBig;
        var after = (before + amount).FloorNormal();
        CurHealthBig = BigNumber.Min(after, most);
        return (CurHealthBig - before).ToIntClamped();
    }

    /// <param name="percent">The fraction of the full health.</param>
    public int HealByPercent(float percent) => Heal(MaxHealthBig * percent);

    /// <summary>Takes a hit. Nobody dies twice, however many blows come at once.</summary>
    public void ApplyDamage(UnitAttributes? attacker, ref DamageStruct damage)
    {
        if (IsDead())
        {
            return;
        }
        damage.Amount = damage.Amount.FloorNormal();
        if (damage.Amount.IsZero)
        {
            FightLog.NoDamage(attacker, this, damage);
            return;
        }
        (var healthBefore, var shieldBefore) = (CurHealthBig, ShieldBig);
        var absorbed = ConsumeShieldDamage(damage.Amount);
        var rest = damage.Amount - absorbed;
        var lost = BigNumber.Min(rest, CurHealthBig);
        CurHealthBig = (CurHealthBig - rest).FloorNormal();
        if (attacker != null)
        {
            attacker.TotalDamageDealt += absorbed + lost;
        }
        TotalDamageTaken += absorbed + lost;
        FightLog.Hit(attacker, this, damage, absorbed, lost, healthBefore, shieldBefore);
        if (IsDead())
        {
            Die(attacker, damage, absorbed + lost);
        }
    }

    private void Die(UnitAttributes? attacker, DamageStruct damage, BigNumber effectiveDamage)
    {
        FightLog.Death(attacker, this, damage, effectiveDamage);
        MarkDeathCause(damage.Cause);
        if (attacker != null)
        {
            attacker.KillNumber++;
            attacker.OnKill(attacker, this);
            // What burns on it may leap to others.
            m_debuff.OnKill(attacker, this);
        }
        OnDeath();
    }
}
