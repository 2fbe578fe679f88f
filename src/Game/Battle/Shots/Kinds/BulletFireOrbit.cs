/*
 * Carries a ring of fires along with a living target and burns whom each fire touches. Created
 * builds one collider and one table of times for each body, all under the same index. Each step
 * moves and turns the ring, then drops the monsters still on cooldown for that fire before it
 * strikes. When the target is gone the ring fades out, and Reset follows only after the fade.
 */
using System.Numerics;

namespace Game;

/// <summary>Fires that circle round the hero. Each of them leaves a monster alone for a while after it has burned it.</summary>
public sealed class BulletFireOrbit : BulletBase
{
    private const float DefaultLife = 3;
    private const float DefaultHitCooldown = 3;
    private const float OrbitRotateDuration = 3;
    private const float FadeInDuration = 0.3f;
    private const float FadeOutDuration = 0.3f;

    /// <summary>Each with its collider. They stay upright while what they hang on turns.</summary>
    [Authored] private List<SceneObject> m_bodyArr = [];

    // For each fire: when it may burn a monster again.
    private Dictionary<int, double>[] m_nextHitTimeByBody = [];
    private Collider[] m_areas = [];
    private SpriteGroupAlpha m_alphaGroup = null!;
    private float m_damageMultiplier;

    /// <param name="floats">A factor on the damage, and how long they burn.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_damageMultiplier = floats is [var factor, ..] ? factor : 1;
        // Zero or negative seconds fall back to the default life.
        m_timeLife = floats is [_, > 0 and var seconds, ..] ? seconds : DefaultLife;
        m_autoDestroy = false;
        // The tables outlive a single shot, so times left from the last use must go, or monsters
        // would be spared at the start.
        foreach (var times in m_nextHitTimeByBody)
        {
            times.Clear();
        }
        m_body!.Rotation = 0;
        m_alphaGroup.FadeIn(FadeInDuration);
    }

    protected override void Created()
    {
        base.Created();
        m_alphaGroup = Object.GetOrAdd<SpriteGroupAlpha>();
        m_areas = [.. m_bodyArr.Select(static body => body.Get<Collider>()!)];
        m_nextHitTimeByBody = [.. m_bodyArr.Select(static _ => new Dictionary<int, double>())];
    }

    protected override void SetScale(float size)
    {
    }

    protected override void BulletDotMove()
    {
        if (!m_target.IsAlive())
        {
            OnDead();
            return;
        }
        Object.WorldPosition = m_target!.WorldPosition;
        // 360 / 3 gives 120 degrees a second.
        m_body!.Rotation += 360 / OrbitRotateDuration * Clock.Step;
        for (var i = 0; i < m_bodyArr.Count; i++)
        {
            m_bodyArr[i].Rotation = -m_body.Rotation;
            // Each fire asks only its own table, so two fires can burn the same monster in one
            // step.
            AttackAoe(FilterTargetsByBodyCooldown(m_nextHitTimeByBody[i], FindMonsters(m_areas[i].Shape)));
        }
    }

    protected override void BulletMove() => BulletDotMove();

    protected override void StrikeInArea(MonsterBase monster, UnitAttributes defender) =>
        Strike(monster, defender, BuildAoeDamageContext(m_damageMultiplier));

    protected override void OnDead()
    {
        // Set before the fade, so the shot already counts as dead while it is still seen.
        IsDead = true;
        m_alphaGroup.FadeOut(FadeOutDuration, Reset);
    }

    private List<MonsterBase> FilterTargetsByBodyCooldown(Dictionary<int, double> nextHitTimes, List<MonsterBase> touched)
    {
        // Backwards, because RemoveAt shifts the later entries.
        for (var i = touched.Count - 1; i >= 0; i--)
        {
            var id = touched[i].RuntimeID;
            // An unknown monster reads as 0 and passes. One burned at time 10 is dropped until 13,
            // then passes again.
            if (nextHitTimes.GetValueOrDefault(id) > Clock.Time)
            {
                touched.RemoveAt(i);
            }
            else
            {
                nextHitTimes[id] = Clock.Time + DefaultHitCooldown;
            }
        }
        return touched;
    }
}
