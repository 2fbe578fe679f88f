namespace Game;

// What buffs change about the shots of their owner.

public interface IAdditionalProjectileModifier
{
    int GetAdditionalProjectiles();
}

/// <summary>In cells.</summary>
public interface IProjectileRangeModifier
{
    float ModifyProjectileRange();
}

public interface IProjectileSizeModifier
{
    float ModifyProjectileVolume();
}

public interface IProjectileSpeedBoostModifier
{
    float GetProjectileSpeedModifier();
}

/// <summary>Seconds.</summary>
public interface IProjectileStayDurationModifier
{
    float GetProjectileStayDurationModifer();
}

public interface IAttackPierceChance
{
    /// <summary>Rolls the dice at each call.</summary>
    bool RollPierce();
}

/// <summary>For the lines between the towers of the electric grid.</summary>
public interface IConnectionCoefModifier
{
    float ModifyConnectionCoef();
}

/// <summary>In cells.</summary>
public interface IConnectionRangeModifier
{
    float ModifyConnectionRange();
}

public interface IAttackBoostModifierByProjectileDistance
{
    /// <param name="distance">How far the wave has come, in cells.</param>
    float GetAtkBoostByDistanceModifier(float distance);
}

/// <summary>Lets a shot that jumps on also send out side lines.</summary>
public interface IRicochetSecondaryLineModifier
{
    int GetSecondaryMaxTargetCount();

    float GetSecondaryDamageMultiplier();
}

/// <summary>How much weaker each jump is than the one before.</summary>
public interface IRicochetDamageDecayStepModifier
{
    float GetDamageDecayStep();
}

public interface IRicochetLineRuleModifier
{
    int GetAdditionalMainRicochetCount();

    int GetAdditionalSecondaryRicochetCount();

    bool DisableDamageDecay();

    float GetFixedDamageBaseMultiplier();

    float GetFixedSecondaryDamageMultiplier();
}

public interface IRicochetKillSplashModifier
{
    /// <summary>In cells.</summary>
    float GetKillSplashRange();

    float GetKillSplashDamageMultiplier();
}
