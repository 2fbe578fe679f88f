using System.Numerics;

namespace Game;

/// <summary>
/// The thread between two towers. It charges for a moment and then strikes everybody on it, as hard and as often as its towers do on
/// average, until one of them lets go of it or is gone.
/// </summary>
public sealed class BulletElectricGrid : BulletBase
{
    private const float kEffectHoldTime = 0.12f;

    [Authored] private LineRenderer m_thread;

    /// <summary>Runs along it while it strikes.</summary>
    [Authored] private LineRenderer m_strikes;

    /// <summary>From the ground to where the towers hold it.</summary>
    [Authored] private Vector2 m_offset;

    private readonly Dictionary<int, double> m_nextHitTime = [];
    private readonly HashSet<int> m_seen = [];
    private readonly List<MonsterBase> m_dueTargets = [];
    private readonly DamageCalcContext m_context = new();

    private TowerElectricGrid? m_ownerTower;
    private TowerElectricGrid? m_partnerTower;
    private float m_damageCoef;
    private float m_bandWidth;
    private float m_chargeTime;
    private double m_effectHoldUntil;

    /// <param name="floats">Factor on the damage, a width that nobody needs, width of the band in cells, seconds to charge.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        (m_damageCoef, m_bandWidth, m_chargeTime) = floats is [var factor, _, var width, var seconds] ? (factor, width, seconds) : (0.6f, 2, 0.5f);
        m_timeLife = float.PositiveInfinity;
        m_autoDestroy = false;
        m_nextHitTime.Clear();
        (m_ownerTower, m_partnerTower) = (null, null);
        m_thread.SwitchedOn = m_strikes.SwitchedOn = false;
    }

    public void SetupGrid(TowerElectricGrid ownerTower, TowerElectricGrid partnerTower)
    {
        (m_ownerTower, m_partnerTower, m_unit) = (ownerTower, partnerTower, ownerTower.m_unit);
        var (from, to) = (ownerTower.Object.WorldPosition, partnerTower.Object.WorldPosition);
        var way = Vector2.Abs(to - from);
        var length = Vector2.Distance(from, to);
        Object.WorldPosition = (from + to) / 2;
        Object.Rotation = way.Y > way.X ? 90 : 0;
        ((BoxCollider)m_collider!).Size = new Vector2(length, m_bandWidth);
        foreach (var line in (ReadOnlySpan<LineRenderer>)[m_thread, m_strikes])
        {
            line.Points.Clear();
            line.Points.Add(from + m_offset);
            line.Points.Add(to + m_offset);
        }
    }

    public void ReleaseLine() => OnDead();

    protected override void SetScale(float size)
    {
    }

    protected override void BulletDotMove()
    {
        if (!m_ownerTower.IsAlive() || !m_partnerTower.IsAlive())
        {
            OnDead();
            return;
        }
        if (m_time < m_chargeTime)
        {
            return;
        }
        if (!m_thread.SwitchedOn)
        {
            m_thread.SwitchedOn = true;
        }
        if (ProcessDamageBand())
        {
            ShowEffect(true);
            m_effectHoldUntil = Clock.Time + kEffectHoldTime;
        }
        else if (Clock.Time >= m_effectHoldUntil)
        {
            ShowEffect(false);
        }
    }

    protected override void BulletMove() => BulletDotMove();

    protected override void OnDead()
    {
        ShowEffect(false);
        base.OnDead();
    }

    protected override void StrikeInArea(MonsterBase monster, UnitAttributes defender) => Strike(monster, defender, m_context);

    /// <summary>Who stays on it is struck in its rhythm; who comes back is struck at once.</summary>
    private bool ProcessDamageBand()
    {
        var interval = ComputeInterval();
        m_seen.Clear();
        m_dueTargets.Clear();
        foreach (var monster in OverlapCircle())
        {
            var id = monster.RuntimeID;
            m_seen.Add(id);
            var isKnown = m_nextHitTime.TryGetValue(id, out var due);
            if (isKnown && Clock.Time < due)
            {
                continue;
            }
            m_nextHitTime[id] = isKnown && Clock.Time < due + interval ? due + interval : Clock.Time + interval;
            m_dueTargets.Add(monster);
        }
        foreach (var id in m_nextHitTime.Keys)
        {
            if (!m_seen.Contains(id))
            {
                m_nextHitTime.Remove(id);
            }
        }
        if (m_dueTargets.Count == 0)
        {
            return false;
        }
        ReckonHit();
        AttackAoe(m_dueTargets);
        return true;
    }

    /// <summary>Both attack speeds count half. One who never attacks leaves it to the other.</summary>
    private float ComputeInterval()
    {
        var own = RateOf(m_unit);
        var partner = RateOf(m_partnerTower!.m_unit);
        var rate = ((own > 0 ? own : partner) + (partner > 0 ? partner : own)) / 2;
        return rate > 0 ? 1 / rate : 1;
    }

    private static float RateOf(UnitAttributes unit) => unit.AttackInterval is > 0 and var interval ? 1 / interval : 0;

    /// <summary>The owner strikes, but with the mean attack of both and the better luck of the two.</summary>
    private void ReckonHit()
    {
        var partner = m_partnerTower!.m_unit;
        var own = m_unit.Attack.ToDoubleClamped();
        var mean = (own + partner.Attack.ToDoubleClamped()) / 2;
        var factor = m_damageCoef + m_unit.GetBuffController().GetConnectionCoefBonus();
        m_context.DamageMultiplier = own > 0 ? Math.Max(0, (float)(mean / own) * factor * (1 + m_aoeDamageBonus)) : 0;
        m_context.CritChanceBonus = Math.Max(0, partner.CritRate - m_unit.CritRate);
        m_context.CritDamageBonus = Math.Max(0, partner.CritDamage - m_unit.CritDamage);
    }

    private void ShowEffect(bool isVisible)
    {
        if (m_strikes.SwitchedOn != isVisible)
        {
            m_strikes.SwitchedOn = isVisible;
            m_ownerTower?.SetGridEffect(this, isVisible);
            m_partnerTower?.SetGridEffect(this, isVisible);
        }
    }
}
