namespace Game;

// What the fighter can do at this moment: its own numbers, bonuses and buffs taken together. Nothing is kept, so a buff counts at once.
public sealed partial class UnitAttributes
{
    /// <summary>Nobody is slowed down further than to a tenth of his speed.</summary>
    public const float MaxMoveSpeedSlowPercent = 0.9f;

    private const float LowestProjectileSpeedFactor = 0.01f;

    /// <summary>Attacks per second.</summary>
    public float AttackSpeed => (1 + m_bonusStats.AttackSpeed) * (m_buff.GetAttackSpeedModifierFactor() * m_baseStats.AttackSpeed);

    /// <summary>The part of the wait between two attacks that falls away.</summary>
    public float AttackIntervalCooldown => m_buff.GetAttackIntervalCooldownModifiers();

    /// <summary>Seconds between two attacks; infinite for those who never attack, and possibly 0.</summary>
    public float AttackInterval => (1 - AttackIntervalCooldown) * (1 / AttackSpeed);

    public float AttackRange => m_baseStats.AttackRange + m_buff.GetAttackRange();

    /// <summary>How often one attack strikes. Rolls the dice at each call.</summary>
    public int AttackRepeatCount => (m_buff?.GetAttackCount() ?? 0) + 1;

    public float CritRate => m_baseStats.CritRate + m_bonusStats.CritRate + m_buff.GetCriticalModifiers();

    public float CritDamage => m_baseStats.CritDamage + m_bonusStats.CritDamage + m_buff.GetCriticalDamageModifiers();

    public float DamageReduction => m_baseStats.DamageReduction + m_bonusStats.DamageReduction + m_buff.GetDamageReduction();

    public float DamageIncrease => m_bonusStats.DamageIncrease;

    public float Dodge => m_bonusStats.Dodge;

    public BigNumber MaxHealthBig =>
        ((m_baseStats.MaxHealthBig + BigNumber.FromDouble(m_buff.GetHealthBase())) * (1 + m_bonusStats.HealthModifier)
            * m_buff.GetHealthModifierFactor()).FloorNormal();

    public int ProjectileCount => Math.Max(m_buff.GetProjectileCount() + m_baseStats.ProjectileCount + m_bonusStats.ProjectileCount, 1);

    public float ProjectileRange => m_buff.GetProjectileRange() + m_baseStats.ProjectileRange;

    public float ProjectileSize => Math.Max(1, m_baseStats.ProjectileSize * (m_buff.GetProjectileSize() + m_bonusStats.ProjectileSize));

    public float ProjectileSpeedModifier => m_bonusStats.ProjectileSpeed + m_buff.GetProjectileSpeedModifier();

    public float SplashRange => m_buff.GetSplashRangeModifier() + (m_baseStats.AttackSplashRange + m_bonusStats.AttackSplashRange);

    public float SplashDamage => m_buff.GetSplashBasePercent(0) + (m_baseStats.AttackSplashDamage + m_bonusStats.AttackSplashDamage);

    public float AoeRangeBonus => m_buff.GetAoeRangeBonus();

    public float AoeDamageBonus => m_buff.GetAoeDamageBonusPercent();

    public int Level => m_baseStats.Level;

    /// <summary>Seconds between two of a tower's special actions.</summary>
    public float SpecialActionCoolDown => m_buff.GetSpecialActionCooldownFinal(m_baseStats.SpecialAcionCD);

    /// <summary>Cells per second; 0 while stunned. Several towers together may take more than all of it, but a tenth always stays.</summary>
    public float MoveSpeed
    {
        get
        {
            if (m_debuff.GetIsStun())
            {
                return 0;
            }
            var slow = m_debuff.GetMoveSpeed();
            if (slow > 1)
            {
                FightLog.TooSlow(this, slow);
            }
            var left = slow <= MaxMoveSpeedSlowPercent ? 1 - slow : 1 - MaxMoveSpeedSlowPercent;
            return left * ((m_buff.GetMoveSpeed() + 1) * m_baseStats.MoveSpeed * (m_bonusStats.MoveSpeed + 1));
        }
    }

    public float GetProjectileSpeed(float baseSpeed) =>
        Math.Max(baseSpeed, 0) * Math.Max(1 + ProjectileSpeedModifier, LowestProjectileSpeedFactor);

    public static float AttackIntervalToSpeed(float interval) => interval <= 0 ? 0 : 1 / interval;
}
