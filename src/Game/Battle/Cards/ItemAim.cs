using System.Numerics;

namespace Game;

/// <summary>Where an item card would do its work, and whether it can there.</summary>
public sealed class ItemAim(ActiveItemID item)
{
    /// <summary>So near, in cells, the card jumps onto a tower that it can take away.</summary>
    private const float TowerSnapDistance = 1.2f;

    /// <summary>The cells around the card in which towers are looked for.</summary>
    private static readonly int s_search = (int)MathF.Ceiling(TowerSnapDistance) + 1;

    public Vector2 Point { get; private set; }

    /// <summary>The tower that the card would take away; null also where it would take away none.</summary>
    public TowerBase? Tower { get; private set; }

    /// <summary>A helper takes a place of its own on the field.</summary>
    public bool NeedsCell { get; } = item is ActiveItemID.Thugs or ActiveItemID.Thugs2 or ActiveItemID.Thugs3 or ActiveItemID.Thugs4;

    private bool TakesTower => item is ActiveItemID.Shovel or ActiveItemID.Pickaxe;

    public void MoveTo(Vector2 point)
    {
        var map = TileMapHelper.Instance;
        Tower = TakesTower ? FindTower(point) : null;
        Point = NeedsCell ? map.GetCellCenterWorld(map.WorldToCell(point)) : Tower?.Object.WorldPosition ?? point;
    }

    public bool Accepts() => item switch
    {
        _ when NeedsCell => TileMapHelper.Instance.IsBuild(Point),
        _ when TakesTower => TileMapHelper.Instance.GetTileGridStruct(Point) is { GridType: GridType.Tower or GridType.Obstacles } cell
            && TowerManager.Instance.CanActiveItemDestroyTower(cell.TowerIndex),
        ActiveItemID.ResurrectionEliteDebuffCard => GameStateManager.Instance.TryGetLastDefeatedLeaderWave(out _),
        ActiveItemID.DestroyTowerDebuffCard => TowerManager.Instance.HasDestroyTowerDebuffCardTarget(),
        ActiveItemID.Bomb or ActiveItemID.FireBall or ActiveItemID.FireBall2 or ActiveItemID.MadnessPotion
            or ActiveItemID.TowerDemotionDebuffCard or ActiveItemID.MonsterSpeedDebuffCard or ActiveItemID.ThornsDebuffCard
            or ActiveItemID.CopyCurseDebuffCard => true,
        _ => false,
    };

    private static TowerBase? FindTower(Vector2 point)
    {
        var map = TileMapHelper.Instance;
        var (x, y) = map.WorldPositionToGridIndex(point);
        TowerBase? nearest = null;
        var shortest = TowerSnapDistance;
        for (var i = x - s_search; i <= x + s_search; i++)
        {
            for (var j = y - s_search; j <= y + s_search; j++)
            {
                if (TowerManager.Instance.GetTowerByIndex(map.GetTileGridStruct((i, j)).TowerIndex) is { IsDestroying: false } tower
                    && Vector2.Distance(point, tower.Object.WorldPosition) is var distance
                    && (distance < shortest || nearest == null && distance == shortest))
                {
                    (nearest, shortest) = (tower, distance);
                }
            }
        }
        return nearest;
    }
}
