namespace Tables;

/// <summary>What a projectile strikes.</summary>
public enum BulletAttackShape
{
    Single = 0,
    Pierce = 1,
    Area = 2,
    Chain = 3,
}
