using System.Numerics;

namespace Game;

/// <summary>Pricks everybody close by in its rows and columns.</summary>
public sealed class TowerSpikeWall : TowerBase
{
    private const int MostTargets = 60;

    private static readonly Collider[] s_cross = new Collider[64];

    protected override void OnAttackLogic()
    {
        base.OnAttackLogic();
        foreach (var enemy in SelectTargets(MostTargets))
        {
            Attack(enemy);
        }
    }

    /// <summary>Two boxes as wide as the tower, one along the row and one along the column.</summary>
    protected override ReadOnlySpan<Collider> FindAround()
    {
        var place = Object.WorldPosition;
        var reach = new Vector2(2 * m_unit.AttackRange);
        var size = Vector2.Min(reach, m_towerData.Size);
        var mask = GameData.EnemyGroundAndAirMask;
        var count = World.Colliders.Find(Shape.Box(place, new Vector2(reach.X, size.Y)), mask, s_cross);
        foreach (var collider in FindEnemies(Shape.Box(place, new Vector2(size.X, reach.Y))))
        {
            if (count < s_cross.Length && !s_cross.AsSpan(0, count).Contains(collider))
            {
                s_cross[count++] = collider;
            }
        }
        return s_cross.AsSpan(0, count);
    }
}
