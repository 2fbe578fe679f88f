namespace Game;

// What buffs ask other buffs.

/// <summary>Makes the buffs that its holder hands out.</summary>
public interface IBuffFactory<out T> where T : BuffBase
{
    T Create(string explain, BuffTargetType targetType, float[] floats);
}

/// <summary>Adds to what another buff of the same controller hands out to others.</summary>
public interface IExtraAttributePercent
{
    /// <param name="towerIndex">The tower that asks, or -1.</param>
    float ExtraModifier(int towerIndex);
}

/// <summary>Decides in place of buffs of kind T whether they act.</summary>
public interface IConditionalModifier<T>
{
    /// <param name="value">The chance or the count that the asking buff would have decided by.</param>
    bool IsActive(float value);
}

public interface ICardCountModifier
{
    int GetCardCount();
}

public interface ICooperativeChanceModifier
{
    float GetCooperativeChanceBonus();
}

public interface IAtkModiferByProjectileDistanceRuleModifier
{
    float GetDistanceModifier();

    float GetDamageModifier();
}

/// <summary>Only flying monsters get it.</summary>
public interface IFlyingEnemyOnlyBuff;
