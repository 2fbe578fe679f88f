namespace Game;

// What buffs add to the numbers of their owner. The controller combines them, see BuffController.Values.
// Modifiers are fractions: 0.1 is a tenth more.

public interface IAttackModifier
{
    float ModifyAttack();
}

/// <summary>Attack points, added before all factors.</summary>
public interface IAttackBaseStat
{
    float AttackBase();
}

public interface IAttackFactorStat
{
    float AttackFactor();
}

/// <summary>Health points.</summary>
public interface IHealthBaseStat
{
    int HealthBase();
}

public interface IHealthModifier
{
    float ModifyMaxHealth();
}

public interface IHealthRecoveryModifier
{
    float ModifyHealthRecovery();
}

public interface IAttackSpeedModifier
{
    float ModifyAttackSpeed();
}

/// <summary>The part of the wait between two attacks that falls away.</summary>
public interface IAttackIntervalCooldownModifier
{
    float ModifyAttackIntervalCooldown();
}

public interface IAttackCountModifier
{
    int ModifyAttackCount();
}

public interface ICriticalModifier
{
    float ModifyCrit();
}

public interface ICriticalDamageModifier
{
    float ModifyCritDamage();
}

/// <summary>Changes the range that the buffs before it have made.</summary>
public interface IRangeModifier
{
    float ModifyRange(float range);
}

/// <summary>Helps towers near the hero.</summary>
public interface ITowerAura
{
    /// <summary>In cells.</summary>
    float Radius { get; }
}

/// <summary>On a buff it makes faster, on a debuff slower.</summary>
public interface IMoveSpeedModifier
{
    float ModifyMoveSpeed();
}

/// <summary>Changes the wait before a tower's special action that the buffs before it have left.</summary>
public interface ICooldownModifier
{
    float ModifyCooldown(float cooldown);
}

public interface IStunEffect
{
    bool IsStunned();
}

public interface IStunImmunityEffect
{
    /// <summary>Stuns up to this priority don't work.</summary>
    int ImmunityPriority { get; }

    bool IsStunImmune();
}
