namespace Tables;

/// <summary>How a projectile's damage spreads over what it strikes.</summary>
public enum BulletDamageDistribution
{
    DirectOnly = 0,
    UniformAOE = 1,
    ChainDamage = 2,
}
