/*
 * Carries one chain of hits and draws its path. Begin takes over after the first hit and leaps
 * towards a next target; Update then moves the line's end there, and Arrive deals the damage and
 * leaps again, until the target count is used up or the shot finds nobody. The renderer's points
 * double as state: with none the line is over, and with points but no target it is in its hold
 * time.
 */
using System.Numerics;

namespace Game;

/// <summary>One of the lines that a <see cref="BulletRicochet"/> leaps along. It stays to be seen for a moment after its last hit.</summary>
internal sealed class RicochetLine(BulletRicochet shot, LineRenderer renderer, string name)
{
    /// <summary>Cells per second.</summary>
    private const float m_ricochetTravelSpeed = 20;
    private const float m_ricochetHoldTime = 0.15f;

    private RicochetLineProfile m_profile;
    private MonsterBase? m_currentTarget;
    private Vector2 m_segmentStart;
    private Vector2 m_segmentEnd;
    private float m_segmentTravelled;
    private float m_holdTimer;

    public string Name => name;

    public RicochetLineProfile Profile => m_profile;

    /// <summary>With the first one. Those who were gone when it came count too.</summary>
    public int ConsumedTargetCount { get; private set; }

    /// <summary>Hits since somebody was last beaten.</summary>
    public int DamageStepIndex { get; private set; }

    public float CurrentDamageBaseMultiplier { get; private set; }

    public bool IsOver => renderer.Points.Count == 0;

    public void Clear()
    {
        m_currentTarget = null;
        renderer.Points.Clear();
    }

    /// <param name="hasKilled">Whether the first hit has beaten its target.</param>
    /// <param name="damageStep">How much weaker it begins if not.</param>
    public void Begin(Vector2 start, RicochetLineProfile profile, bool hasKilled, int damageStep)
    {
        Clear();
        (m_profile, ConsumedTargetCount) = (profile, 1);
        DamageStepIndex = hasKilled ? 0 : damageStep;
        CurrentDamageBaseMultiplier = hasKilled ? profile.KillDamageBaseMultiplier : profile.DamageBaseMultiplier;
        renderer.Points.Add(start);
        shot.Log?.LineInit(this, start);
        Leap(start);
    }

    public void Update(float deltaTime)
    {
        if (IsOver)
        {
            return;
        }
        if (m_currentTarget is null)
        {
            m_holdTimer += deltaTime;
            if (m_holdTimer >= m_ricochetHoldTime)
            {
                Clear();
            }
            return;
        }
        m_segmentTravelled += deltaTime * m_ricochetTravelSpeed;
        var length = Vector2.Distance(m_segmentStart, m_segmentEnd);
        if (m_segmentTravelled < length)
        {
            // The segment's end was fixed when the leap began, so a target that walks on is met
            // only at arrival, where the point jumps to its present place.
            renderer.Points[^1] = Vector2.Lerp(m_segmentStart, m_segmentEnd, m_segmentTravelled / length);
        }
        else
        {
            Arrive(m_currentTarget);
        }
    }

    private void Arrive(MonsterBase target)
    {
        var isAlive = !target.IsDead();
        // A target that died on the way still uses up a count, but takes no damage and leaves step
        // and multiplier as they were; the line goes on from where the segment was aimed.
        var place = isAlive ? target.Object.WorldPosition : m_segmentEnd;
        renderer.Points[^1] = place;
        ConsumedTargetCount++;
        shot.Log?.Arrive(this, place, target, isAlive);
        if (isAlive)
        {
            shot.Object.WorldPosition = place;
            var hasKilled = shot.ApplyDamage(target, DamageStepIndex, CurrentDamageBaseMultiplier, m_profile.DamageDecayStep);
            DamageStepIndex = hasKilled ? 0 : DamageStepIndex + 1;
            CurrentDamageBaseMultiplier = hasKilled ? m_profile.KillDamageBaseMultiplier : CurrentDamageBaseMultiplier;
        }
        shot.Log?.Arrived(this, isAlive);
        // With a maximum of 3, Begin counts one and two arrivals follow; the second brings the
        // count to 3, so no leap comes after it.
        if (ConsumedTargetCount < m_profile.MaxTargetCount)
        {
            Leap(place);
        }
        else
        {
            shot.Log?.MaxCount(this);
            (m_currentTarget, m_holdTimer) = (null, 0);
        }
    }

    private void Leap(Vector2 from)
    {
        m_currentTarget = shot.TakeNextTarget(from);
        m_holdTimer = 0;
        if (m_currentTarget is null)
        {
            shot.Log?.NoNext(this, from);
            return;
        }
        (m_segmentStart, m_segmentEnd, m_segmentTravelled) = (from, m_currentTarget.Object.WorldPosition, 0);
        // Doubles the last point: the copy is the moving end that Update overwrites, while the one
        // before it stays as the corner.
        renderer.Points.Add(from);
        shot.Log?.SegmentStart(this, from, m_segmentEnd, m_currentTarget);
    }
}
