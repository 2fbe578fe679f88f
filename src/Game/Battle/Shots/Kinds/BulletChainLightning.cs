/*
 * Picks its whole chain in Init, where Join is called for each living monster, and then only works
 * through that list. BulletDotMove strikes one link per interval and draws the line on to it. Its
 * life is endless until the last link has had its turn, which sets the end shortly after.
 */
using System.Numerics;

namespace Game;

/// <summary>A bolt that goes from head to head. Whom it strikes is decided when it is fired.</summary>
public sealed class BulletChainLightning : BulletBase
{
    private const float m_interval = 0.05f;
    private const float Afterglow = 0.15f;
    private const int m_maxCount = 10;

    [Authored] private LineRenderer m_line;

    private readonly List<MonsterBase> m_targetList = [];
    private readonly DamageCalcContext m_context = new();
    private readonly Action<MonsterBase> m_join;
    private float m_chance;
    private bool m_isComplete;
    private int m_progress;
    private float m_timeInterval;

    public BulletChainLightning() => m_join = Join;

    /// <param name="floats">A factor on the damage, and the chance of each further link.</param>
    public override void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        base.Init(bulletID, attacker, startPos, floats);
        m_autoDestroy = false;
        (m_context.DamageMultiplier, m_chance) = floats is [var factor, var chance, ..] ? (factor == 0 ? 1 : factor, chance) : (1, 0);
        m_line.Points.Clear();
        m_line.Points.Add(startPos);
        m_targetList.Clear();
        (m_progress, m_timeInterval, m_isComplete) = (0, 0, false);
        MonsterManager.Instance.ForEachAliveMonster(m_join);
        m_timeLife = float.PositiveInfinity;
        if (m_targetList.Count == 0)
        {
            OnDead();
        }
    }

    /// <summary>
    /// The chain already stands when this is called, so an aim would change nothing.
    /// </summary>
    public override void SetTarget(SceneObject? target, Vector2 targetPos)
    {
    }

    public override void Attack(IDamageable target) => Strike(target, target.GetUnit(), m_context, withTriggers: false);

    protected override void SetScale(float size)
    {
    }

    protected override void BulletDotMove()
    {
        // The first link is due at zero, so it would be struck even while time stands still.
        if (Clock.Step == 0)
        {
            return;
        }
        // A long frame brings all strikes that were due in it.
        for (m_timeInterval -= Clock.Step; m_timeInterval <= 0 && m_progress < m_targetList.Count; m_timeInterval += m_interval)
        {
            // A step of 0.12 at the start strikes three links: the timer goes from -0.12 to -0.07,
            // -0.02 and 0.03.
            var link = m_targetList[m_progress++];
            // One that died since it was picked uses up its turn, but gets neither a strike nor a
            // point.
            if (!link.IsDead())
            {
                m_line.Points.Add(link.Object.WorldPosition);
                Attack(link);
            }
            if (m_progress == m_targetList.Count)
            {
                m_timeLife = m_time + Afterglow;
            }
        }
    }

    protected override void BulletMove() => BulletDotMove();

    private void Join(MonsterBase monster)
    {
        // The first joins without a roll. One failed roll closes the chain for all that follow, so
        // at a chance of 0.5 a third link comes in a quarter of cases.
        m_isComplete = m_isComplete || m_targetList.Count == m_maxCount || (m_targetList.Count > 0 && !Chance.Rules.Happens(m_chance));
        if (!m_isComplete)
        {
            m_targetList.Add(monster);
        }
    }
}
