using System.Numerics;

namespace Game;

// Buffs that act on what happens in the battle. Controllers that listen pass the events on.

public interface IWaveStartTrigger
{
    /// <param name="unit">The buff's owner; none for buffs that the battle holds.</param>
    void OnWaveStart(int currentWave, int maxWave, UnitAttributes? unit);
}

public interface IWaveEndTrigger
{
    /// <param name="unit">The buff's owner; none for buffs that the battle holds.</param>
    void OnWaveEnd(int currentWave, UnitAttributes? unit);
}

public interface IRoleDieTrigger
{
    void OnRoleDie();
}

public interface IRoleResurrectionTrigger
{
    void OnRoleResurrection();
}

public interface IRoleInjuredTrigger
{
    void OnRoleInjured();
}

/// <summary>The player has got a pickaxe and holds it already.</summary>
public interface IGetActivePickaxeItem
{
    void OnGetPickaxe();
}

/// <summary>The player has built a tower.</summary>
public interface ITowerBuildComplete
{
    void OnBuild(int towerID, Vector2 worldPos, int towerIndex);
}

/// <summary>A tower or obstacle goes. It still stands.</summary>
public interface ITowerDestroyComplete
{
    void OnDestroy(int towerID, Vector2 worldPos, int towerIndex, int sourceId);
}

public interface ITowerDestroyAfterComplete
{
    void OnDestroyAfter(int towerID, Vector2 worldPos, int towerIndex, int sourceId);
}

public interface ITowerUpgradeComplete
{
    /// <param name="towerID">The kind of the tower.</param>
    void OnTowerUpgrade(int towerIndex, int towerID, int tileID, int previousLevel, int newLevel);
}

/// <summary>Hears of each picked or granted buff after all units have got theirs.</summary>
public interface IGameSelectBuffComplete
{
    void OnGameSelectBuffComplete(BuffBase buff);
}

/// <summary>Hears of each picked or granted buff first.</summary>
public interface IAnyGameBuffActivated
{
    void OnAnyGameBuffActivated(BuffBase buff);
}

/// <summary>Brings an item into the hand with values of its own, which the content build compares with the item's row.</summary>
public interface IItemBringer
{
    ActiveItemID Item { get; }

    float[] ItemValues { get; }
}
