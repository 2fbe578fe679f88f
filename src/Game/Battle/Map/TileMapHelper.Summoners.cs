/*
 * Chooses places for towers that nobody builds by hand and puts them up through the Tower_Remove
 * and Tower_Build events. At the start of a battle the kind of stage decides between a routine
 * that places several summoners and a direct swap of one obstacle for another tower. The routine
 * picks each place anew, either a standing obstacle or free ground, because every placement
 * changes the grid and m_obstacles. Free ground counts only if the flow field still leads from the
 * walkable spawn points to the end point.
 */
using System.Numerics;

namespace Game;

// Towers that the map places by itself when a battle begins: summoners on gold and experience stages, one of the monsters' side on others.
public sealed partial class TileMapHelper
{
    private const int GoldSummonerTowerConfigId = 1101;
    /// <summary>
    /// An upper limit, like the count for experience stages: CreateSummoners stops early when no
    /// place is left.
    /// </summary>
    private const int GoldStageGoldSummonerCount = 4;
    private const int ExpSummonerTowerConfigId = 1201;
    private const int ExpStageExpSummonerCount = 2;

    /// <summary>Summoners keep below this row of the tile map, or monsters would come in on top of them.</summary>
    private const int SummonerMaxCellY = 19;

    public void CreateGoldSummonerByBuff() => StartRoutine(CreateSummoners(1, GoldSummonerTowerConfigId));

    private void OnGoldSummonerAdded()
    {
        if (GameData.IsGoldResourceStage(m_curStage))
        {
            CreateGoldSummonerByBuff();
        }
    }

    // Maps without any obstacle are left as they are.
    private void ReplaceObstacleWithNerfTowerOnGameStart()
    {
        if (m_obstacles.Count == 0)
        {
            return;
        }
        if (GameData.IsGoldResourceStage(m_curStage))
        {
            TowerGoldSummoner.ResetGlobalState();
            StartRoutine(CreateSummoners(GoldStageGoldSummonerCount, GoldSummonerTowerConfigId));
        }
        else if (GameData.IsExpResourceStage(m_curStage))
        {
            StartRoutine(CreateSummoners(ExpStageExpSummonerCount, ExpSummonerTowerConfigId));
        }
        else if (CsvConfigManager.GetConfig<CsvGameStage>(m_curStage)?.NerfTower is [> 0 and var towerId, ..]
            && TryPopRandomValidObstacle(out var obstacle))
        {
            // TryPopRandomValidObstacle has already taken the obstacle off the list, and only
            // after a tower id above 0 was found, so a stage without such a tower keeps its
            // obstacles. The old tower has to go first because the new one takes the same cell.
            EventManager.sendEvent(EventName.Tower_Remove, CellToWorld(obstacle.idx));
            EventManager.sendEvent(EventName.Tower_Build, CellToWorld(obstacle.idx), towerId);
        }
    }

    private IEnumerator<Wait> CreateSummoners(int count, int towerId)
    {
        for (; count > 0 && TryGetRandomSummonerSpawnCandidate(towerId, out var place); count--)
        {
            if (place.RequiresObstacleRemoval)
            {
                // The index holds only because nothing yields between the search and this line.
                // After a wait, other removals could have shifted the list and a different
                // obstacle would be dropped.
                m_obstacles.RemoveAt(place.obstacleIndex);
                EventManager.sendEvent(EventName.Tower_Remove, CellToWorld(place.cell));
                yield return Wait.Frame;
            }
            EventManager.sendEvent(EventName.Tower_Build, CellToWorld(place.cell), towerId);
            yield return Wait.Frame;
        }
    }

    private bool TryGetRandomSummonerSpawnCandidate(int towerId, out SummonerSpawnCandidate candidate)
    {
        var size = SizeOf(towerId);
        // A coin toss decides which kind of place is tried first; the other is the fallback, so
        // this fails only when neither kind has a place.
        return Chance.Rules.Below(2) == 1
            ? TryGetRandomPathSafeBuildCandidate(size, out candidate) || TryGetRandomObstacleCandidate(size, out candidate)
            : TryGetRandomObstacleCandidate(size, out candidate) || TryGetRandomPathSafeBuildCandidate(size, out candidate);
    }

    private bool TryGetRandomObstacleCandidate((int X, int Y) size, out SummonerSpawnCandidate candidate)
    {
        List<SummonerSpawnCandidate> candidates = [];
        for (var i = 0; i < m_obstacles.Count; i++)
        {
            if (IsRoomForSummoner(ToGrid(m_obstacles[i].idx), size) && IsValidObstacleCandidate(m_obstacles[i]))
            {
                // The list index goes along so that CreateSummoners can remove the entry without
                // searching for it.
                candidates.Add(new SummonerSpawnCandidate(m_obstacles[i].idx, i));
            }
        }
        candidate = candidates.Count > 0 ? Chance.Rules.OneOf(candidates) : default;
        return candidates.Count > 0;
    }

    /// <summary>Free ground where everybody who comes in still finds his way round it.</summary>
    private bool TryGetRandomPathSafeBuildCandidate((int X, int Y) size, out SummonerSpawnCandidate candidate)
    {
        candidate = default;
        var starts = GetWalkableEnemyGroundSpawnGridStarts();
        if (starts.Length == 0)
        {
            return false;
        }
        var candidates = FindFreeGround(size);
        // Worked out once for all candidates: a footprint that touches none of these cells leaves
        // the present ways whole and needs no search through the flow field.
        var ways = GetExistingEnemyPathCells(starts);
        while (candidates.Count > 0)
        {
            var index = Chance.Rules.Below(candidates.Count);
            var corner = candidates[index];
            if (DoesSummonerPlacementPreservePath(GetFootprint(corner, size), starts, ways))
            {
                candidate = new SummonerSpawnCandidate(ToCell(corner), -1);
                return true;
            }
            // Draws without putting back: the last candidate fills the gap, which is cheap and
            // harmless as order doesn't matter. With five candidates and a failure at index 1, the
            // fifth moves to index 1 and four remain.
            candidates[index] = candidates[^1];
            candidates.RemoveAt(candidates.Count - 1);
        }
        return false;
    }

    private List<(int X, int Y)> FindFreeGround((int X, int Y) size)
    {
        List<(int X, int Y)> corners = [];
        for (var x = 0; x < Width; x++)
        {
            for (var y = 0; y < Height; y++)
            {
                // The room check comes first to keep the footprint inside the map. It also refuses
                // the size 0 that SizeOf gives for an unknown tower, whose empty footprint would
                // pass TrueForAll.
                if (IsRoomForSummoner((x, y), size) && Array.TrueForAll(GetFootprint((x, y), size), cell => GetTileGridStruct(cell).IsBuild()))
                {
                    corners.Add((x, y));
                }
            }
        }
        return corners;
    }

    /// <summary>
    /// The row limit is measured in tile map cells, the map's edges in grid indexes. A tower two
    /// cells high may start in row 18 at most, as 18 + 2 - 1 = 19.
    /// </summary>
    private bool IsRoomForSummoner((int X, int Y) corner, (int X, int Y) size) =>
        size.X > 0 && size.Y > 0 && corner.X + size.X <= Width && corner.Y + size.Y <= Height && ToCell(corner).Y + size.Y - 1 <= SummonerMaxCellY;

    /// <param name="ways">The cells that monsters walk over now; null when somebody has no way.</param>
    private bool DoesSummonerPlacementPreservePath((int X, int Y)[] footprint, Vector2[] starts, HashSet<(int X, int Y)>? ways) =>
        ways != null && !ways.Overlaps(footprint)
        || m_flowField!.IsRemainingAreaConnected(Array.ConvertAll(footprint, ToFlowField), starts, ToFlowField(m_endPoint));

    /// <summary>
    /// Spawn points on cells that can't be walked on are left out, so they neither block a
    /// placement nor count as a lost way.
    /// </summary>
    private Vector2[] GetWalkableEnemyGroundSpawnGridStarts() =>
        [.. GameData.GetEnemyGroundSwapPoints(m_curStage).Select(GetTileGridStruct).Where(record => record.IsMove()).Select(record => ToFlowField(record.GridIdx))];

    private HashSet<(int X, int Y)>? GetExistingEnemyPathCells(Vector2[] starts)
    {
        HashSet<(int X, int Y)> cells = [];
        foreach (var start in starts)
        {
            var path = m_flowField!.GetPath(start);
            // One start without a way to the goal makes the whole set useless as a shortcut; null
            // sends every candidate to the full connectivity check.
            if (m_flowField.WorldToCell(path[^1]) != m_endPoint)
            {
                return null;
            }
            var last = m_flowField.WorldToCell(path[0]);
            foreach (var point in path)
            {
                // A diagonal step also needs the cells beside it.
                var cell = m_flowField.WorldToCell(point);
                cells.Add(cell);
                // A step from (3, 7) to (4, 6) adds (3, 6) and (4, 7) as well. On a straight step
                // both are cells of the path itself, which the set ignores as duplicates.
                cells.Add((last.X, cell.Y));
                cells.Add((cell.X, last.Y));
                last = cell;
            }
        }
        return cells;
    }
}
