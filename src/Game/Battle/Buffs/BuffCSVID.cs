namespace Game;

/// <summary>The id of a buff's row. Any row may stand here; a few have names, which also name their pictures.</summary>
public enum BuffCSVID
{
    AddTower = 1,
    AddSomeTypeTowerAttack = 2,
    AddSomeTypeTowerAttackSpeed = 3,
    AddRoleAttack = 4,
    AddRoleHealht = 5,
    AddRoleAttackBase = 6,
    AddSplashDamage = 7,
    AddTowerSpecificBuff = 99,
    IncreaseAttackRange = 10064,
    IncreaseProjectileRange = 10090,
    AddExtraTowerOnBuild = 10091,
    AddEnemyHealth = 20010,
    AddEnemyMoveSpeed = 20011,
}
