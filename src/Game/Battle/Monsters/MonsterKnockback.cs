using System.Numerics;

namespace Game;

/// <summary>A push that a hit has asked for. It ends after its time, its distance, or at something that stands in the way.</summary>
public sealed class MonsterKnockback
{
    private const float Duration = 0.3f;

    private Vector2 m_pendingDirection;
    private float m_pendingDistance;
    private Vector2 m_direction;
    private float m_targetDistance;
    private float m_elapsed;
    private float m_travelled;

    public bool IsOver { get; private set; } = true;

    /// <summary>Whether the hit pushes at all.</summary>
    public bool TryRecord(in DamageStruct damage)
    {
        var pushes = damage is { ShouldKnockback: true, KnockbackDistance: > 0 } && damage.ImpactDirection.LengthSquared() >= 1e-4f;
        m_pendingDirection = pushes ? damage.ImpactDirection.Direction() : Vector2.Zero;
        m_pendingDistance = pushes ? damage.KnockbackDistance : 0;
        return pushes;
    }

    public void Start()
    {
        (m_direction, m_targetDistance) = (m_pendingDirection, m_pendingDistance);
        (m_pendingDirection, m_pendingDistance) = (Vector2.Zero, 0);
        (m_elapsed, m_travelled) = (0, 0);
        IsOver = m_direction == Vector2.Zero || m_targetDistance <= 0;
    }

    /// <summary>Where it is pushed to, or null when it stays.</summary>
    public Vector2? Step(Vector2 place, float seconds)
    {
        if (IsOver || seconds <= 0)
        {
            return null;
        }
        m_elapsed += seconds;
        var wanted = m_targetDistance * Math.Min(m_elapsed / Duration, 1);
        var next = place + m_direction * (wanted - m_travelled);
        if (!TileMapHelper.Instance.GetTileGridStruct(next).IsMove())
        {
            IsOver = true;
            return null;
        }
        m_travelled = wanted;
        IsOver = m_elapsed >= Duration;
        return next;
    }
}
