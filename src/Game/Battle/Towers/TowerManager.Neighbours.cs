using System.Numerics;

namespace Game;

// Who stands beside whom. Lists are in the order in which the towers were built, unless told otherwise.
public sealed partial class TowerManager
{
    private static readonly (int X, int Y)[] s_sides = [(0, 1), (0, -1), (1, 0), (-1, 0)];

    /// <summary>The cells from the lower left to the upper right one of a tower.</summary>
    private readonly record struct GridRange(int MinX, int MaxX, int MinY, int MaxY)
    {
        public bool SharesRow(in GridRange other) => MaxY >= other.MinY && other.MaxY >= MinY;

        public bool SharesColumn(in GridRange other) => MaxX >= other.MinX && other.MaxX >= MinX;
    }

    /// <summary>Only those that the player has built.</summary>
    public List<TowerBase> GetTowerListWithinRange(Vector2 centre, float radius) =>
        [.. m_dicTower.Values.Where(tower => IsWithin(tower, centre, radius))];

    /// <summary>Only those that the player has built.</summary>
    public int CountTowers() => CountTowers(Vector2.Zero, float.PositiveInfinity);

    /// <summary>Only those that the player has built.</summary>
    public int CountTowers(Vector2 centre, float radius)
    {
        var count = 0;
        foreach (var tower in m_dicTower.Values)
        {
            count += IsWithin(tower, centre, radius) ? 1 : 0;
        }
        return count;
    }

    public bool IsNearby(int a, int b, float radius) => GetTowerByIndex(a) is { } one && GetTowerByIndex(b) is { } other
        && Vector2.Distance(one.Object.WorldPosition, other.Object.WorldPosition) < radius;

    /// <summary>Those that share a side with a tower, in the order in which one meets them around its cells.</summary>
    public List<TowerBase> GetAdjacentTowers(int index)
    {
        List<TowerBase> found = [];
        CollectAdjacent(index, found);
        ZyLog.Log(LogModule.Tmp, $"相邻塔数量：{found.Count}");
        return found;
    }

    public bool IsAdjacent(int a, int b) => a != b && GetAdjacentTowers(a).Exists(tower => tower.m_towerIndex == b);

    /// <summary>How many towers of the same kind hang together with this one, itself included.</summary>
    public int GetLinkedTowerCount(int index)
    {
        if (GetTowerByIndex(index) is not { } first || TileMapHelper.Instance.GetTowerGridStructs(index) == null)
        {
            return 0;
        }
        List<TowerBase> group = [first];
        List<TowerBase> beside = [];
        for (var i = 0; i < group.Count; i++)
        {
            beside.Clear();
            CollectAdjacent(group[i].m_towerIndex, beside);
            group.AddRange(beside.Where(tower => tower.m_towerType == first.m_towerType && !group.Contains(tower)));
        }
        return group.Count;
    }

    /// <summary>The others in its rows.</summary>
    public List<TowerBase> GetHorizontalTowers(int index) => GetTowersInSameGridRange(index, includeHorizontal: true, includeVertical: false);

    /// <summary>The others in its columns.</summary>
    public List<TowerBase> GetVerticalTowers(int index) => GetTowersInSameGridRange(index, includeHorizontal: false, includeVertical: true);

    /// <summary>The others in its rows and columns.</summary>
    public List<TowerBase> GetCrossTowers(int index) => GetTowersInSameGridRange(index, includeHorizontal: true, includeVertical: true);

    public List<TowerBase> GetTowersInSameGridRange(int index, bool includeHorizontal, bool includeVertical) =>
        [.. m_dicTower.Values.Where(tower => IsTowerInSameGridRange(index, tower.m_towerIndex, includeHorizontal, includeVertical))];

    public bool IsInSameHorizontalRange(int a, int b) => IsTowerInSameGridRange(a, b, includeHorizontal: true, includeVertical: false);

    public bool IsInSameVerticalRange(int a, int b) => IsTowerInSameGridRange(a, b, includeHorizontal: false, includeVertical: true);

    public bool IsInSameCrossRange(int a, int b) => IsTowerInSameGridRange(a, b, includeHorizontal: true, includeVertical: true);

    public bool IsTowerInSameGridRange(int a, int b, bool includeHorizontal, bool includeVertical) =>
        a != b && FindGridRange(a) is { } one && FindGridRange(b) is { } other
        && (includeHorizontal && one.SharesRow(other) || includeVertical && one.SharesColumn(other));

    private static bool IsWithin(TowerBase tower, Vector2 centre, float radius) =>
        tower.m_towerType.IsBuiltByPlayer() && Vector2.Distance(tower.Object.WorldPosition, centre) <= radius;

    private void CollectAdjacent(int index, List<TowerBase> found)
    {
        var map = TileMapHelper.Instance;
        foreach (var cell in map.GetTowerGridStructs(index) ?? [])
        {
            foreach (var (x, y) in s_sides)
            {
                var beside = map.GetTileGridStruct((cell.GridIdx.X + x, cell.GridIdx.Y + y)).TowerIndex;
                if (beside != index && GetTowerByIndex(beside) is { } tower && !found.Contains(tower))
                {
                    found.Add(tower);
                }
            }
        }
    }

    private GridRange? FindGridRange(int index)
    {
        if (GetTowerByIndex(index) == null || TileMapHelper.Instance.GetTowerGridStructs(index) is not [var first, ..] cells)
        {
            return null;
        }
        // Column by column from the lower left one on.
        return new GridRange(first.GridIdx.X, cells[^1].GridIdx.X, first.GridIdx.Y, cells[^1].GridIdx.Y);
    }
}
