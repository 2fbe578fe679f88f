/*
 * Turns the colliders found around a tower into an ordered list of living monsters. The Select
 * methods clear the caller's list, gather with AddAlive, put the monsters in order and let Cut
 * shorten the list last, so that the limit keeps the best of all candidates and not just the first
 * ones found. Nothing is kept between calls; the caller owns the list.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// The rules by which towers choose among the monsters around them. Each fills the list anew with at most so many who are alive, the
/// first target first. Among equals the one found first goes first.
/// </summary>
public static class TargetSelector
{
    /// <summary>
    /// Stops at the first living monster and fills no list, which suits a check made while a tower
    /// waits.
    /// </summary>
    public static bool HasAnyAliveTarget(ReadOnlySpan<Collider> found)
    {
        foreach (var collider in found)
        {
            if (MonsterBase.AliveAt(collider) != null)
            {
                return true;
            }
        }
        return false;
    }

    public static void SelectNearest(ReadOnlySpan<Collider> found, Vector2 origin, int maxCount, List<MonsterBase> targets)
    {
        SelectAllAlive(found, int.MaxValue, targets);
        SortByDistance(targets, 0, origin);
        Cut(targets, maxCount);
    }

    public static void SelectFarthest(ReadOnlySpan<Collider> found, Vector2 origin, int maxCount, List<MonsterBase> targets)
    {
        SelectAllAlive(found, int.MaxValue, targets);
        SortByDistance(targets, 0, origin);
        targets.Reverse();
        Cut(targets, maxCount);
    }

    public static void SelectFlyingFirstNearest(ReadOnlySpan<Collider> found, Vector2 origin, int maxCount, List<MonsterBase> targets)
    {
        targets.Clear();
        AddAlive(found, isFlying: true, targets);
        // Marks where the flyers end. The second sort starts here, so a near walker cannot move
        // ahead of a far flyer: with two flyers and a limit of 3, one walker gets in.
        var flying = targets.Count;
        SortByDistance(targets, 0, origin);
        AddAlive(found, isFlying: false, targets);
        SortByDistance(targets, flying, origin);
        Cut(targets, maxCount);
    }

    public static void SelectRandom(ReadOnlySpan<Collider> found, int maxCount, List<MonsterBase> targets)
    {
        SelectAllAlive(found, int.MaxValue, targets);
        for (var i = targets.Count - 1; i > 0; i--)
        {
            // The bound is i + 1 so that an entry may also stay where it is.
            var other = Chance.Rules.Below(i + 1);
            (targets[i], targets[other]) = (targets[other], targets[i]);
        }
        Cut(targets, maxCount);
    }

    public static void SelectAllAlive(ReadOnlySpan<Collider> found, int maxCount, List<MonsterBase> targets)
    {
        targets.Clear();
        AddAlive(found, null, targets);
        Cut(targets, maxCount);
    }

    private static void AddAlive(ReadOnlySpan<Collider> found, bool? isFlying, List<MonsterBase> targets)
    {
        foreach (var collider in found)
        {
            // With null the monster's own value is put in, so the comparison holds for both sorts;
            // true or false lets only that sort through.
            if (MonsterBase.AliveAt(collider) is { } monster && (isFlying ?? monster.IsFlying) == monster.IsFlying)
            {
                targets.Add(monster);
            }
        }
    }

    // By insertion: there are few, and nothing has to be made for it.
    private static void SortByDistance(List<MonsterBase> targets, int first, Vector2 origin)
    {
        for (var i = first + 1; i < targets.Count; i++)
        {
            var monster = targets[i];
            // Squared distances give the same order as real ones and spare the square root.
            var distance = Vector2.DistanceSquared(monster.Object.WorldPosition, origin);
            var place = i;
            // Entries before first are not touched. Only greater distances move up, so equal ones
            // keep their order: 9, 4, 4 becomes 4, 4, 9 with the two fours as they were.
            for (; place > first && Vector2.DistanceSquared(targets[place - 1].Object.WorldPosition, origin) > distance; place--)
            {
                targets[place] = targets[place - 1];
            }
            targets[place] = monster;
        }
    }

    private static void Cut(List<MonsterBase> targets, int maxCount)
    {
        // A limit of int.MaxValue leaves the list whole, and 0 empties it.
        if (targets.Count > maxCount)
        {
            targets.RemoveRange(maxCount, targets.Count - maxCount);
        }
    }
}
