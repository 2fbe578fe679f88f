/*
 * Tells whether a point lies in the area a tower strikes, from its row and the offset between
 * them; Lanes counts the points of a way with it. Five types have boxes of their own, the others a
 * circle.
 */
using System.Numerics;
using Tables;

namespace Desktop.Bots;

/// <summary>Whom a tower reaches, as players learn it from watching.</summary>
internal static class Reach
{
    /// <summary>Between two spools, at most.</summary>
    public const float ThreadLength = 10;

    private const float StripLength = 4;
    private const float FlameLength = 4.5f;

    /// <param name="way">From the tower's middle to the point.</param>
    public static bool Has(CsvTower tower, Vector2 way)
    {
        var across = MathF.Abs(way.X);
        var (width, height) = (tower.Size.X / 2, tower.Size.Y / 2);
        // Edges are outside. A spike wall of size 2 by 2 with range 3 covers a cross: (2, 0.5) is
        // in, (2, 2) is not. Where Y keeps its sign, only the positive side counts.
        return (TowerType)tower.TowerType switch
        {
            TowerType.SpikeWall => across < tower.AttackRange && MathF.Abs(way.Y) < height || across < width && MathF.Abs(way.Y) < tower.AttackRange,
            TowerType.Flamethrowing => across < FlameLength && MathF.Abs(way.Y) < height,
            TowerType.ElectrifiedWall => across < width && way.Y > height && way.Y < height + StripLength,
            TowerType.Billow => across < width && way.Y > 0 && way.Y < tower.AttackRange,
            TowerType.ElectricGrid => across < 1 && MathF.Abs(way.Y) < ThreadLength / 2,
            _ => way.LengthSquared() < tower.AttackRange * tower.AttackRange,
        };
    }
}
