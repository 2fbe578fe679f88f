using System.Numerics;
using Game;
using Tables;

namespace Desktop.Bots;

/// <summary>Whom a tower reaches and how many it strikes, as players learn it from watching.</summary>
internal static class Reach
{
    private const float StripLength = 4;
    private const float FlameLength = 4.5f;

    /// <summary>For how many an attack counts, on the average of a battle.</summary>
    public static float Struck(CsvTower tower) => (TowerType)tower.TowerType switch
    {
        TowerType.Billow => 4,
        TowerType.CrystalBeam or TowerType.RotarySaw or TowerType.SnowMan => 3,
        TowerType.Cannon or TowerType.Crystal or TowerType.Sniper or TowerType.RocketLauncher or TowerType.Cake or TowerType.Ricochet => 2,
        TowerType.SpikeWall or TowerType.Flamethrowing => 1.25f,
        TowerType.Radiant or TowerType.SkeletonMage or TowerType.BowLing => 1.5f,
        TowerType.Warrior => 0.75f,
        TowerType.Snooker => 0.5f,
        _ => 1,
    };

    /// <param name="way">From the tower's middle to the point.</param>
    public static bool Has(CsvTower tower, Vector2 way)
    {
        var across = MathF.Abs(way.X);
        var (width, height) = (tower.Size.X / 2, tower.Size.Y / 2);
        return (TowerType)tower.TowerType switch
        {
            TowerType.SpikeWall => across < tower.AttackRange && MathF.Abs(way.Y) < height || across < width && MathF.Abs(way.Y) < tower.AttackRange,
            TowerType.Flamethrowing => across < FlameLength && MathF.Abs(way.Y) < height,
            TowerType.ElectrifiedWall => across < width && way.Y > height && way.Y < height + StripLength,
            TowerType.Billow => across < width && way.Y > 0 && way.Y < tower.AttackRange,
            _ => way.LengthSquared() < tower.AttackRange * tower.AttackRange,
        };
    }
}
