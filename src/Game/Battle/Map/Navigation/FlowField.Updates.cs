/*
 * Works in two steps: the Queue methods change the map and the costs at once and note the cells
 * concerned, then ProcessDynamicUpdates settles the distances. Increases spread from closed cells
 * through their neighbours until nothing grows; decreases start at opened cells and run through
 * Spread. Distances and directions are written together, so they agree. If the increases take too
 * many steps, both fields are built anew from the goal.
 */
using System.Numerics;

namespace Game;

// Towers come and go while monsters walk: only the cells whose distance changes are counted again.
public sealed partial class FlowField
{
    /// <summary>Closes a cell. The distances follow with <see cref="ProcessDynamicUpdates"/>.</summary>
    public void QueueObstacleAdd((int X, int Y) cell, GridType type)
    {
        if (m_gridMap?.IsInBounds(cell) != true)
        {
            return;
        }
        // Read before UpdateCell, which overwrites it. A cell closed already still takes the new
        // type, but no distance depends on it.
        var wasWalkable = m_gridMap.IsWalkable(cell);
        m_gridMap.UpdateCell(cell, type, walkable: false, float.PositiveInfinity);
        m_costField[IndexOf(cell)] = float.PositiveInfinity;
        if (!wasWalkable)
        {
            return;
        }
        // Comes before the queueing: EnqueueIncrease would otherwise turn cells away by outdated
        // reachability.
        ForgetWays();
        ForgetDistance(cell);
        EnqueueIncrease(cell);
        // The neighbours are queued here because the closed cell, whose distance is already
        // infinite, passes nothing on in TryIncrease.
        EnqueueNeighborsForIncrease(cell);
    }

    /// <summary>Opens a cell. The distances follow with <see cref="ProcessDynamicUpdates"/>.</summary>
    public void QueueObstacleRemove((int X, int Y) cell, GridType type, float baseCost)
    {
        if (m_gridMap?.IsInBounds(cell) != true)
        {
            return;
        }
        var wasWalkable = m_gridMap.IsWalkable(cell);
        if (!wasWalkable)
        {
            // Has to run while the cell is still closed; once it is open, the pocket behind it
            // would count as reachable and keep its old distances.
            ForgetPockets(m_gridMap);
        }
        // The same lower limit as in BuildCostField, so each step makes the way longer.
        var cost = Math.Max(baseCost, 1);
        m_gridMap.UpdateCell(cell, type, walkable: true, cost);
        m_costField[IndexOf(cell)] = cost;
        if (wasWalkable)
        {
            return;
        }
        ForgetWays();
        m_distanceDecreaseQueue.Enqueue(cell);
        // It also frees the diagonal steps between the four cells around it.
        for (var i = 0; i < 4; i++)
        {
            // Opening (2, 2), for example, allows the step from (1, 2) to (2, 3), which passes its
            // corner.
            m_distanceDecreaseQueue.Enqueue(Neighbor(cell, i));
        }
    }

    /// <returns>Whether any distance has changed.</returns>
    public bool ProcessDynamicUpdates()
    {
        if (m_gridMap == null)
        {
            return false;
        }
        // Increases go first, or a decrease could build on distances that a closed cell has made
        // too short.
        var changed = ProcessDistanceIncrease(m_gridMap);
        changed |= ProcessDistanceDecrease(m_gridMap);
        m_debugDirty |= changed;
        return changed;
    }

    private bool ProcessDistanceIncrease(GridMap map)
    {
        if (m_distanceIncreaseQueue.Count == 0)
        {
            return false;
        }
        // Lets TryIncrease drop cut-off cells at once. Otherwise the cells of a pocket would keep
        // raising each other until the budget is spent.
        RefreshReachableFromGoal();
        var changed = false;
        var longest = 0;
        // Eight turns for each cell: 800 on a map of 10 by 10.
        var budget = map.Width * map.Height * 8;
        for (var processed = 0; processed < budget; processed++)
        {
            longest = Math.Max(longest, m_distanceIncreaseQueue.Count);
            if (!m_distanceIncreaseQueue.TryDequeue(out var cell))
            {
                return changed;
            }
            m_increaseQueued[IndexOf(cell)] = false;
            changed |= TryIncrease(map, cell);
        }
        // The last permitted turn may just have emptied the queue; then no rebuild is needed.
        if (m_distanceIncreaseQueue.Count == 0)
        {
            return changed;
        }
        ZyLog.LogWarning(LogModule.Battle, $"[FlowField] ProcessDistanceIncrease budget exceeded, fallback to full rebuild: "
            + $"processed={budget}, maxQueue={longest}, grid={map.Width}x{map.Height}");
        // Nothing queued is lost, as the map and the costs already hold the changes. The flags
        // have to go with the queue, or their cells could not be queued again.
        m_distanceIncreaseQueue.Clear();
        m_distanceDecreaseQueue.Clear();
        Array.Clear(m_increaseQueued);
        BuildDistanceField(map);
        BuildDirectionField(map);
        return true;
    }

    /// <summary>Lets a cell go as far as its neighbours now make it, and asks those behind it.</summary>
    private bool TryIncrease(GridMap map, (int X, int Y) cell)
    {
        var index = IndexOf(cell);
        // A closed cell is not cut off in this sense; it fails in TryFindBestNeighbor instead.
        var isCutOff = map.IsWalkable(cell) && !m_reachable[index];
        if (!isCutOff && TryFindBestNeighbor(map, cell, out var distance, out var best))
        {
            // Only growth counts here. A cell at 3 whose best way is now 5 takes 5 and asks its
            // neighbours; one whose best way is 2 is left to the decreases.
            if (distance <= m_distanceField[index] + kDistanceEpsilon)
            {
                return false;
            }
            m_distanceField[index] = distance;
            m_directionField[index] = DirectionTo(cell, best);
        }
        else if (float.IsFinite(m_distanceField[index]))
        {
            ForgetDistance(cell);
        }
        else
        {
            return false;
        }
        // Cells one can step to from a cut-off cell are cut off as well, so asking them gains
        // nothing. Old distances left there are erased by ForgetPockets.
        if (!isCutOff)
        {
            EnqueueNeighborsForIncrease(cell);
        }
        return true;
    }

    private bool ProcessDistanceDecrease(GridMap map)
    {
        var changed = false;
        while (m_distanceDecreaseQueue.TryDequeue(out var cell))
        {
            // Drops closed cells, cells without a way, and gains too small to matter.
            if (!TryFindBestNeighbor(map, cell, out var distance, out var best) || distance >= m_distanceField[IndexOf(cell)] - kDistanceEpsilon)
            {
                continue;
            }
            changed = true;
            m_distanceField[IndexOf(cell)] = distance;
            m_directionField[IndexOf(cell)] = DirectionTo(cell, best);
            // Spread starts from this cell alone, so a cell queued later sees what this one has
            // already improved.
            m_priorityQueue.Clear();
            m_priorityQueue.Enqueue(IndexOf(cell), distance);
            Spread(map, kDistanceEpsilon);
        }
        return changed;
    }

    /// <summary>The neighbour over which the way to the goal is shortest, with the step to it counted.</summary>
    private bool TryFindBestNeighbor(GridMap map, (int X, int Y) cell, out float distance, out (int X, int Y) best)
    {
        distance = float.PositiveInfinity;
        best = cell;
        if (!map.IsWalkable(cell))
        {
            return false;
        }
        for (var i = 0; i < NeighborCount; i++)
        {
            var next = Neighbor(cell, i);
            // The cost is that of the cell being left, as in Spread. With cost 2 and a diagonal
            // neighbour at 3 the way is 3 + 2 * 1.414, about 5.83. On a tie the earlier neighbour
            // stays.
            if (CanStep(map, cell, next) && m_distanceField[IndexOf(next)] + m_costField[IndexOf(cell)] * s_neighborCosts[i] < distance)
            {
                distance = m_distanceField[IndexOf(next)] + m_costField[IndexOf(cell)] * s_neighborCosts[i];
                best = next;
            }
        }
        return best != cell;
    }

    private void EnqueueNeighborsForIncrease((int X, int Y) cell)
    {
        for (var i = 0; i < NeighborCount; i++)
        {
            EnqueueIncrease(Neighbor(cell, i));
        }
    }

    private void EnqueueIncrease((int X, int Y) cell)
    {
        // The goal is nowhere behind its neighbours.
        if (cell == m_goalCell || !m_gridMap!.IsInBounds(cell) || m_increaseQueued[IndexOf(cell)]
            || m_reachableValid && m_gridMap.IsWalkable(cell) && !m_reachable[IndexOf(cell)])
        {
            return;
        }
        // Keeps a cell from waiting twice. It is reset when the cell is taken out, so the cell can
        // come back if a neighbour grows later.
        m_increaseQueued[IndexOf(cell)] = true;
        m_distanceIncreaseQueue.Enqueue(cell);
    }

    /// <summary>
    /// Cells that towers had cut off still know how far it was before. Once a tower opens their pocket again, that would draw all
    /// monsters into its dead end.
    /// </summary>
    private void ForgetPockets(GridMap map)
    {
        RefreshReachableFromGoal();
        for (var y = 0; y < map.Height; y++)
        {
            for (var x = 0; x < map.Width; x++)
            {
                if (map.IsWalkable((x, y)) && !m_reachable[IndexOf((x, y))])
                {
                    ForgetDistance((x, y));
                }
            }
        }
    }

    /// <summary>
    /// Clears both together, so no direction remains where the distance is infinite.
    /// </summary>
    private void ForgetDistance((int X, int Y) cell)
    {
        m_distanceField[IndexOf(cell)] = float.PositiveInfinity;
        m_directionField[IndexOf(cell)] = Vector2.Zero;
    }
}
