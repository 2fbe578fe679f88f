namespace Game;

// What buffs change about a hit.

/// <summary>More damage to elites and bosses.</summary>
public interface IDamageBossModifier
{
    float ModifyDamage();
}

/// <summary>More damage that the owner takes.</summary>
public interface IDamageModifier
{
    float ModifyDamage();
}

/// <summary>Beside <see cref="IDamageModifier"/>: it counts for some attackers only.</summary>
public interface ISourceRestrictedDamageModifier
{
    bool CanModifyDamage(UnitAttributes? attacker);
}

public interface IDamageReductionModifier
{
    float ModifyDamageReduction();
}

public interface IDamageIncreaseModifier
{
    float GetDamageIncreasePercent();
}

public interface IDodgeModifier
{
    float GetDodgeChance();

    /// <summary>Rolls the dice at each call.</summary>
    bool TryDodge();
}

/// <summary>In cells.</summary>
public interface ISplashRangeModifier
{
    float GetSplashRangeBonus();
}

/// <summary>Changes the share of the damage that splashes, as the buffs before it have made it.</summary>
public interface ISplashBasePercentModifier
{
    float ModifySplashBasePercent(float currentPercent);
}

public interface ISplashDamageBonusModifier
{
    float GetSplashDamageBonusPercent();
}

/// <summary>In cells.</summary>
public interface IAoeRangeModifier
{
    float GetAoeRangeBonus();
}

public interface IAoeDamageBonusModifier
{
    float GetAoeDamageBonusPercent();
}

public interface ISlowEffectModifier
{
    float GetSlowModifier();
}

/// <summary>Seconds.</summary>
public interface ISlowEffectDurationModifier
{
    float GetSlowDurationModifier();
}
