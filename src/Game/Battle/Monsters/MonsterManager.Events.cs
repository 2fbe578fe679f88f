/*
 * Applies stuns, damage and map changes to the living monsters of all pools. Init subscribes
 * OnMapChanged and OnRoleDie: the first moves walkers off blocked cells and renews paths, the
 * second turns flags into a stun or a hit on everyone. The working collections are fields that are
 * cleared before each use, so a search must not start inside another.
 */
using System.Numerics;

namespace Game;

// What befalls all monsters at once.
public sealed partial class MonsterManager
{
    /// <summary>
    /// The four sides come before the corners, so among direct neighbours a free side cell wins
    /// over a free diagonal one.
    /// </summary>
    private static readonly (int X, int Y)[] s_neighborOffsets =
        [(0, 1), (0, -1), (-1, 0), (1, 0), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private readonly List<MonsterBase> m_found = [];
    private readonly Queue<(int X, int Y)> m_searched = [];
    private readonly HashSet<(int X, int Y)> m_visited = [];

    public void StunAllMonsters(float stunDuration)
    {
        if (stunDuration > 0)
        {
            ForEachAliveMonster(monster => monster.GetDebuffController()?.TryApplyStun(
                stunDuration, 0, null, StunRuleConfig.FullScreenPriority, StunRuleConfig.DefaultImmunityDuration));
        }
    }

    public void DestroyAllMonsters() => ForEachAliveMonster(static monster =>
        monster.TakeDamage(null, new DamageStruct(monster.GetUnit().MaxHealthBig, false, UnitType.Hero, AbnormalState.None, Vector2.Zero)));

    /// <summary>Clears the way between the towers and the Dewstone.</summary>
    /// <returns>How many were hit.</returns>
    public int DestroyMonstersInGameRevivalRange(UnitAttributes attacker)
    {
        if (!TileMapHelper.Instance.TryGetGameRevivalWorldYRange(out var low, out var high))
        {
            return 0;
        }
        m_found.Clear();
        // Collecting comes first, so that the hits fall outside the walk over the pools.
        ForEachAliveMonster(monster =>
        {
            if (monster.Object.WorldPosition.Y >= low && monster.Object.WorldPosition.Y <= high)
            {
                m_found.Add(monster);
            }
        });
        // The predicate deals the damage as it counts, so it must run for each monster found; only
        // those that return true are counted.
        return m_found.Count(monster =>
            monster.TakeGameRevivalDamage(attacker, new DamageStruct(BigNumber.Zero, false, UnitType.Other, AbnormalState.None, Vector2.Zero)));
    }

    private void OnMapChanged(int towerId, Vector2 point, int towerIndex)
    {
        foreach (var (_, pool) in m_pool)
        {
            foreach (var monster in pool.All)
            {
                if (!monster.IsDead())
                {
                    // Must come before UpdatePath, so that the new path starts from the cell the
                    // monster was moved to.
                    FreeFromBlockedCell(monster);
                    monster.UpdatePath();
                }
            }
        }
    }

    private void OnRoleDie(EventRoleDieAction action, Dictionary<EventRoleDieAction, int> arguments)
    {
        // A flag works only with its entry in the dictionary: here the value is the stun's
        // seconds, while for Destroy_All the key is enough.
        if ((action & EventRoleDieAction.Stun_All) != 0 && arguments.TryGetValue(EventRoleDieAction.Stun_All, out var seconds))
        {
            StunAllMonsters(seconds);
        }
        if ((action & EventRoleDieAction.Destroy_All) != 0 && arguments.ContainsKey(EventRoleDieAction.Destroy_All))
        {
            DestroyAllMonsters();
        }
    }

    // A tower was built on top of it: it steps onto the nearest free cell.
    private void FreeFromBlockedCell(MonsterBase monster)
    {
        var map = TileMapHelper.Instance;
        var start = map.WorldPositionToTileMapIndex(monster.Object.WorldPosition);
        if (monster.IsFlying || map.GetTileGridStruct(start).IsMove())
        {
            return;
        }
        m_searched.Clear();
        m_visited.Clear();
        m_searched.Enqueue(start);
        m_visited.Add(start);
        // Breadth first, and blocked cells are passed through, so fewest steps win, a diagonal
        // counting as one. From a blocked (5, 5) it tries (5, 6), (5, 4), (4, 5), (6, 5), then the
        // corners, then the next ring. If no cell is free, the monster stays where it is.
        while (m_searched.TryDequeue(out var cell))
        {
            if (map.GetTileGridStruct(cell).IsMove())
            {
                monster.Object.WorldPosition = map.GridIndexToWorldCenter(cell);
                return;
            }
            foreach (var (x, y) in s_neighborOffsets)
            {
                var next = (X: cell.X + x, Y: cell.Y + y);
                if (next.X >= 0 && next.Y >= 0 && next.X < map.Width && next.Y < map.Height && m_visited.Add(next))
                {
                    m_searched.Enqueue(next);
                }
            }
        }
    }
}
