namespace Game;

/// <summary>Why a monster is there. Summoned ones belong to no wave, so the battle can end without them.</summary>
public enum EnemySpawnSource
{
    Wave = 0,
    Summon = 1,
    Resurrection = 2,
}
