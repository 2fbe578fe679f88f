using System.Numerics;

namespace Game;

/// <summary>
/// The place over which a tower card is held. It keeps to whole cells, and jumps onto a tower that the card would make stronger.
/// </summary>
public sealed class TowerPlace(TowerType type, (int X, int Y) size)
{
    /// <summary>The part of the card that must lie over a tower for the jump.</summary>
    private const float UpgradeSnapEnterOverlapRatio = 0.2f;

    private const float Epsilon = 1e-6f;

    private readonly DropResult[] m_cells = new DropResult[size.X * size.Y];
    private readonly List<int> m_nearby = [];

    /// <summary>The middle of the lower left cell.</summary>
    public Vector2 BuildPoint { get; private set; }

    /// <summary>The middle of all cells.</summary>
    public Vector2 Centre => BuildPoint + ToCentre;

    /// <summary>Where a lesson asks for a new tower. The card jumps onto these cells as soon as it touches them. Null lets it stand anywhere.</summary>
    public Rect? Asked { get; set; }

    public DropResult Result { get; private set; }

    /// <summary>What each cell says, row by row from the lower left one on: build, upgrade or anything else for no.</summary>
    public ReadOnlySpan<DropResult> Cells => m_cells;

    public bool Accepts => Result is DropResult.Build or DropResult.Upgrade;

    private Vector2 ToCentre => new Vector2(size.X - 1, size.Y - 1) / 2;

    /// <param name="centre">Where the middle of the card is held over the field.</param>
    public void MoveTo(Vector2 centre)
    {
        var map = TileMapHelper.Instance;
        var point = Approach(centre - ToCentre);
        BuildPoint = TryFindUpgrade(point, out var corner) ? map.GridIndexToWorldCenter(corner) : map.GetCellCenterWorld(map.WorldToCell(point));
        Judge();
    }

    /// <summary>Looks again what stands there. The field changes while a card is held.</summary>
    public void Judge()
    {
        var map = TileMapHelper.Instance;
        Span<Vector2> points = stackalloc Vector2[m_cells.Length];
        for (var i = 0; i < points.Length; i++)
        {
            points[i] = BuildPoint + new Vector2(i % size.X, i / size.X);
        }
        var below = map.GetTileGridStruct(BuildPoint).TowerIndex;
        var isUpgrade = CanUpgrade(below) && Covers(below, points);
        var keepsWay = map.IsRemainingAreaConnected(points);
        var (free, asked, taken, isHighest) = (0, 0, 0, false);
        for (var i = 0; i < points.Length; i++)
        {
            var cell = map.GetTileGridStruct(points[i]);
            var isAsked = Asked?.Contains(points[i]) != false;
            free += cell.IsBuild() ? 1 : 0;
            asked += isAsked ? 1 : 0;
            taken += cell.TowerIndex > 0 ? 1 : 0;
            isHighest |= TowerManager.Instance.GetTowerByIndex(cell.TowerIndex) is { } tower && tower.m_towerType == type && tower.IsLevelMax();
            m_cells[i] = cell.IsBuild() && keepsWay && isAsked ? DropResult.Build : isUpgrade ? DropResult.Upgrade : DropResult.Occupied;
        }
        Result = isUpgrade ? DropResult.Upgrade
            : free == points.Length ? !keepsWay ? DropResult.BlocksWay : asked == points.Length ? DropResult.Build : DropResult.Unasked
            : isHighest ? DropResult.Highest
            : free + taken > 0 ? DropResult.Occupied
            : DropResult.Outside;
    }

    private Vector2 Approach(Vector2 point)
    {
        if (Asked is not { } area || area.Cut(CardAt(point)) is not { Width: > 0, Height: > 0 })
        {
            return point;
        }
        var half = new Vector2(0.5f);
        return Vector2.Clamp(point, area.Min + half, area.Max + half - new Vector2(size.X, size.Y));
    }

    private Rect CardAt(Vector2 point) => new(point.X - 0.5f, point.Y - 0.5f, size.X, size.Y);

    /// <summary>The tower of the same kind over which most of the card lies. Two with equal parts leave the choice to the player.</summary>
    private bool TryFindUpgrade(Vector2 point, out (int X, int Y) corner)
    {
        CollectNearbyTowers(point);
        var card = CardAt(point);
        var (best, ties) = (0f, 0);
        corner = default;
        foreach (var index in m_nearby)
        {
            var ratio = CanUpgrade(index) ? GetOverlap(card, index) : 0;
            if (ratio < UpgradeSnapEnterOverlapRatio - Epsilon)
            {
                continue;
            }
            if (MathF.Abs(ratio - best) < Epsilon)
            {
                ties++;
            }
            else if (ratio > best)
            {
                (best, ties) = (ratio, 1);
                corner = TileMapHelper.Instance.GetTowerCells(index)[0];
            }
        }
        return ties == 1;
    }

    private void CollectNearbyTowers(Vector2 point)
    {
        var map = TileMapHelper.Instance;
        var (x, y) = map.WorldPositionToGridIndex(point);
        m_nearby.Clear();
        for (var i = -1; i <= size.X; i++)
        {
            for (var j = -1; j <= size.Y; j++)
            {
                var index = map.GetTileGridStruct((x + i, y + j)).TowerIndex;
                if (index > 0 && !m_nearby.Contains(index))
                {
                    m_nearby.Add(index);
                }
            }
        }
    }

    private bool CanUpgrade(int towerIndex) => type != TowerType.Obstacles
        && TowerManager.Instance.GetTowerByIndex(towerIndex) is { IsDestroying: false } tower && tower.m_towerType == type && !tower.IsLevelMax()
        && TileMapHelper.Instance.GetTowerCells(towerIndex).Length == m_cells.Length;

    private static bool Covers(int towerIndex, ReadOnlySpan<Vector2> points)
    {
        foreach (var point in points)
        {
            if (TileMapHelper.Instance.GetTileGridStruct(point).TowerIndex != towerIndex)
            {
                return false;
            }
        }
        return true;
    }

    private static float GetOverlap(Rect card, int towerIndex)
    {
        var map = TileMapHelper.Instance;
        var cells = map.GetTowerCells(towerIndex);
        var tower = Rect.FromCorners(map.GridIndexToWorldPosition(cells[0]), map.GridIndexToWorldPosition(cells[^1]) + Vector2.One);
        var shared = card.Cut(tower);
        return shared is { Width: > 0, Height: > 0 } ? shared.Width * shared.Height / (card.Width * card.Height) : 0;
    }
}
