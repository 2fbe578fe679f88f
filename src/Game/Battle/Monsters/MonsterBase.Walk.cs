using System.Numerics;

namespace Game;

// How it finds its way: those on foot from waypoint to waypoint around the towers, those that fly straight ahead.
public partial class MonsterBase
{
    private const float ReachedSquared = 0.05f;
    private const float ReachedCentre = 0.05f;

    /// <summary>Farther than this from its new way it asks for one from where it stands.</summary>
    private const float NearWaySquared = 1;

    [Authored] private float SpeedRandom;

    // Belongs to the map and to all who came in at the same place.
    private List<Vector2>? m_path;
    private int m_pathIndex;
    private Vector2 m_startPos;

    // The waypoint it walks to.
    private Vector2 m_dirction;

    /// <summary>The map has changed.</summary>
    public void UpdatePath()
    {
        if (IsFlying || !IsActing)
        {
            return;
        }
        var path = TileMapHelper.Instance.GetMovePath(m_startPos);
        if (path.Count == 0)
        {
            return;
        }
        var index = FindNextForwardPathIndex(path, out var distance);
        if (distance < 0)
        {
            // On the last one it stays, and arrives with its next step.
            index = Math.Min(index + 1, path.Count - 1);
        }
        else if (distance > NearWaySquared)
        {
            path = TileMapHelper.Instance.GetMovePath(Object.WorldPosition);
            if (path.Count == 0)
            {
                return;
            }
            index = FirstAhead(path);
        }
        (m_path, m_pathIndex, m_dirction) = (path, index, path[index]);
        ForceFacing(m_dirction - Object.Position);
    }

    private void ForgetWay(Vector2 startPos)
    {
        (m_startPos, m_path, m_pathIndex, m_dirction) = (startPos, null, 0, Vector2.Zero);
        ForgetFacing();
    }

    // The first point is where it stands.
    private static int FirstAhead(List<Vector2> path) => path.Count > 1 ? 1 : 0;

    private void EnterWalking()
    {
        if (IsFlying)
        {
            ForceFacing(TileMapHelper.Instance.GetEndPointWorldCenter() - Object.WorldPosition);
            return;
        }
        // Coming back from a fight it goes on where it was.
        if (m_path != null)
        {
            return;
        }
        var path = TileMapHelper.Instance.GetMovePath(m_startPos);
        if (path.Count > 0)
        {
            (m_path, m_pathIndex) = (path, FirstAhead(path));
            m_dirction = path[m_pathIndex];
            SetRoleDirection(GetDirectionIndex(m_dirction - Object.Position));
        }
    }

    private void Walk()
    {
        if (Clock.Step <= 0)
        {
            return;
        }
        if (IsFlying)
        {
            Fly();
        }
        else if (m_path is { Count: > 0 } path && Speed is > 0 and var speed)
        {
            WalkAlong(path, speed);
        }
    }

    private float Speed
    {
        get
        {
            var speed = m_unit.MoveSpeed;
            return speed <= 0 ? 0 : speed + SpeedRandom;
        }
    }

    private void WalkAlong(List<Vector2> path, float speed)
    {
        var way = m_dirction - Object.Position;
        if (way.LengthSquared() < ReachedSquared)
        {
            m_pathIndex++;
            if (m_pathIndex >= path.Count)
            {
                ArriveIfAtEnd();
                ClimbOutOfEnclosure();
                return;
            }
            m_dirction = path[m_pathIndex];
            way = m_dirction - Object.Position;
            SetRoleDirection(GetDirectionIndex(way));
        }
        Move(way.Direction() * (speed * Clock.Step));
    }

    private void Fly()
    {
        var way = TileMapHelper.Instance.GetEndPointWorldCenter() - Object.WorldPosition;
        var length = way.Length();
        var reach = m_unit.MoveSpeed * Clock.Step;
        if (length <= ReachedCentre || length <= reach)
        {
            Object.Position += way;
            ArriveIfAtEnd();
            return;
        }
        Move(way / length * reach);
    }

    private void Move(Vector2 step)
    {
        Object.Position += step;
        UpdateFacing(step);
    }

    private void ArriveIfAtEnd()
    {
        if (IsActing && TileMapHelper.Instance.IsEndPoint(Object.WorldPosition))
        {
            IsActing = false;
            EventManager.sendEvent(EventName.Game_Enemy_Move_End_Point);
        }
    }

    // Towers all around it have cut off its way. If it waited there, the battle might never end.
    private void ClimbOutOfEnclosure()
    {
        var map = TileMapHelper.Instance;
        if (IsActing && !map.CanReachEndPoint(Object.WorldPosition) && map.TryFindNearestReachableWorldPos(Object.WorldPosition, out var free))
        {
            Object.WorldPosition = free;
            UpdatePath();
        }
    }

    /// <summary>The nearest waypoint that lies ahead, else the nearest of all.</summary>
    /// <param name="distance">Its squared distance; below 0 when it stands on it.</param>
    private int FindNextForwardPathIndex(List<Vector2> path, out float distance)
    {
        var place = Object.Position;
        var heading = m_dirction - place;
        var hasHeading = heading.LengthSquared() > 0.01f;
        var (nearest, nearestDistance) = (0, 999f);
        var (forward, forwardDistance) = (-1, float.MaxValue);
        for (var i = 0; i < path.Count; i++)
        {
            var way = path[i] - place;
            var square = way.LengthSquared();
            if (square < ReachedSquared)
            {
                distance = -1;
                return i;
            }
            if (square <= nearestDistance)
            {
                (nearest, nearestDistance) = (i, square);
            }
            if (hasHeading && square < forwardDistance && Vector2.Dot(heading, way) > 0)
            {
                (forward, forwardDistance) = (i, square);
            }
        }
        distance = forward >= 0 ? forwardDistance : nearestDistance;
        return forward >= 0 ? forward : nearest;
    }
}
