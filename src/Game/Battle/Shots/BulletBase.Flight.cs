using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Game;

// How it flies, or appears where it strikes.
public partial class BulletBase
{
    /// <summary>The direction into which a shot is drawn.</summary>
    public enum EightDirection
    {
        Right = 0,
        RightUp = 1,
        Up = 2,
        LeftUp = 3,
        Left = 4,
        LeftDown = 5,
        Down = 6,
        RightDown = 7,
    }

    /// <summary>How near is there.</summary>
    protected const float m_hitDistance = 0.2f;

    private const float DegreesPerFacing = 45;

    [Authored] private EightDirection m_defaultFacing = EightDirection.Up;

    /// <summary>Whether it turns to where it goes.</summary>
    [Authored] private bool m_turns = true;

    /// <summary>How high it is thrown, in cells for each cell of its way. Only the eye sees it.</summary>
    [Authored] private float m_arc;

    /// <summary>What it was aimed at.</summary>
    protected SceneObject? m_target;
    protected MonsterBase? m_targetMonster;

    /// <summary>Of length one, or zero.</summary>
    protected Vector2 m_direction;

    /// <summary>Cells per second; those with 0 appear where they strike.</summary>
    protected float m_moveSpeed;
    protected float m_movedDistance;

    /// <summary>Cells that it may fly; 0 is without end.</summary>
    protected float m_projectileRange;

    // Another monster may come out of the same copy.
    private int m_targetID;

    // Where it was aimed at, or where the target was last seen.
    private Vector2 m_targetPos;

    /// <summary>Sends it to an object, or to a point when there is none.</summary>
    public virtual void SetTarget(SceneObject? target, Vector2 targetPos)
    {
        Aim(target, targetPos);
        if (m_moveSpeed <= 0)
        {
            Object.WorldPosition = m_targetPos;
        }
    }

    protected void Aim(SceneObject? target, Vector2 targetPos)
    {
        m_target = target;
        m_targetMonster = target?.Get<MonsterBase>();
        m_targetID = m_targetMonster?.RuntimeID ?? -1;
        m_targetPos = target?.WorldPosition ?? targetPos;
        m_direction = (m_targetPos - Object.WorldPosition).Direction();
        SetLookDirection(m_direction);
    }

    /// <summary>Whether it is still the monster that was aimed at, and alive.</summary>
    protected bool CheckTarget([NotNullWhen(true)] MonsterBase? monster) => monster is not null && !monster.IsDead() && monster.RuntimeID == m_targetID;

    /// <summary>A frame of a shot that does not fly.</summary>
    protected virtual void BulletDotMove()
    {
        if (CheckTarget(m_targetMonster))
        {
            Attack(m_targetMonster);
        }
        else
        {
            OnDead();
        }
    }

    /// <summary>A frame of a shot that flies.</summary>
    protected virtual void BulletMove()
    {
        if (CheckTarget(m_targetMonster) && !IsProjectileTargetResolved(m_targetMonster))
        {
            if (FlyTo(m_targetMonster.Object.WorldPosition))
            {
                Attack(m_targetMonster);
            }
        }
        else if (TryAcquireTarget() is { } near)
        {
            Attack(near);
        }
        else
        {
            MoveForward();
        }
    }

    /// <summary>Flies after its target, or to where that was last seen.</summary>
    /// <returns>Whether it is there.</returns>
    protected bool FlyToLastPlace()
    {
        if (CheckTarget(m_targetMonster))
        {
            m_targetPos = m_targetMonster.Object.WorldPosition;
        }
        return FlyTo(m_targetPos);
    }

    /// <returns>Whether it is there. Its range may end on the way.</returns>
    protected bool FlyTo(Vector2 point)
    {
        var way = point - Object.WorldPosition;
        var distance = way.Length();
        var step = m_moveSpeed * Clock.Step;
        if (distance <= step || distance <= m_hitDistance)
        {
            Lift(0);
            return Go(way, distance);
        }
        m_direction = way.Direction();
        SetLookDirection(m_direction);
        Go(m_direction * step, step);
        Lift(distance - step);
        return false;
    }

    protected void MoveForward()
    {
        var step = m_moveSpeed * Clock.Step;
        Go(m_direction * step, m_direction == Vector2.Zero ? 0 : step);
    }

    protected void SetLookDirection(Vector2 direction)
    {
        if (m_turns && direction != Vector2.Zero)
        {
            Object.Rotation = MathF.Atan2(direction.Y, direction.X) * (180 / MathF.PI) - DegreesPerFacing * (int)m_defaultFacing;
        }
    }

    /// <summary>Somebody else whom it touches.</summary>
    private MonsterBase? TryAcquireTarget()
    {
        foreach (var monster in OverlapCircle())
        {
            if (!IsProjectileTargetResolved(monster))
            {
                return monster;
            }
        }
        return null;
    }

    // Highest half-way.
    private void Lift(float distanceLeft)
    {
        if (m_arc > 0)
        {
            var height = 4 * m_arc * m_movedDistance * distanceLeft / (m_movedDistance + distanceLeft);
            m_body!.WorldPosition = Object.WorldPosition + new Vector2(0, height);
        }
    }

    /// <returns>False when that was farther than its range, which ends it where it is.</returns>
    private bool Go(Vector2 way, float distance)
    {
        m_movedDistance += distance;
        if (m_projectileRange > 0 && distance > 0 && m_movedDistance >= m_projectileRange)
        {
            OnDead();
            ZyLog.Log(LogModule.Tmp, "<color=orange>子弹死亡原因</color>：ConsumeRange");
            return false;
        }
        Object.WorldPosition += way;
        return true;
    }
}
