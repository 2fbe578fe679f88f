namespace Game;

/// <summary>The counts that a unit keeps of its fights.</summary>
public enum UnitStatType
{
    TotalDamageDealt = 0,
    TotalDamageTaken = 1,
    CriticalHits = 2,
    AttacksMade = 3,
    KillNumber = 4,
}
