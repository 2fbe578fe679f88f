/*
 * Lets a goose shoot at monsters near it until its time is up. Update counts the time and asks for
 * an attack at each interval; the animation then calls Shoot at its firing moment and reports its
 * end, which frees the way for the next attack. Init has to run first, because it brings the hero
 * whose values are used and picks the animator. When the goose goes, it ends its boost and frees
 * its cell.
 */
using System.Numerics;

namespace Game;

/// <summary>A goose that stands on a cell for a while and shoots what the hero shoots, in his name.</summary>
public sealed class ActiveItemThugs : Component
{
    private const string ThugsAttackStateName = "Thugs_Fire";

    /// <summary>One for each card that calls a goose.</summary>
    [Authored] private List<SceneObject> m_looks = [];

    [Authored] private SceneObject firePosition;
    [Authored] private SceneObject m_progressBar;

    private readonly List<MonsterBase> m_targets = [];
    private UnitAttributes m_heroUnit = null!;
    private Animator m_animator = null!;
    private int m_bulletID;
    private float m_durationSeconds;
    private float m_attackInterval;
    private float m_elapsed;
    /// <summary>
    /// Seconds since the last look for targets, whether or not it led to a shot. It starts at 0, so
    /// the first attack waits a full interval.
    /// </summary>
    private float m_lastAttackTime;
    /// <summary>
    /// Holds one attack that is due while the animation still runs. Several of them melt into one.
    /// </summary>
    private bool m_pendingAttack;
    private bool m_isAttackAnimating;

    /// <summary>What it does for others, if it does; it ends with it.</summary>
    public Thugs3Boost? Boost { get; set; }

    public void Init(UnitAttributes heroUnit, int bulletID, float durationSeconds, float attackInterval, int look)
    {
        (m_heroUnit, m_bulletID, m_durationSeconds, m_attackInterval) = (heroUnit, bulletID, durationSeconds, attackInterval);
        var shown = m_looks[look];
        // Only the chosen look is switched on and none is switched off, so the template has to
        // keep them all hidden.
        shown.SetActive(true);
        m_animator = shown.GetBelow<Animator>()!;
        var events = m_animator.Get<AnimatorEventComponent>()!;
        events.onTowerAttackLogic = Shoot;
        events.onTowerAttackEnd = () =>
        {
            m_isAttackAnimating = false;
            TryPlayAttack();
        };
    }

    protected override void Update()
    {
        // Tested before the bar is drawn, so a duration of 0 ends here and is never divided by.
        if (m_elapsed >= m_durationSeconds)
        {
            Object.Destroy();
            return;
        }
        m_elapsed += Clock.Step;
        m_lastAttackTime += Clock.Step;
        m_progressBar.Scale = m_progressBar.Scale with { X = Math.Max(1 - m_elapsed / m_durationSeconds, 0) };
        if (m_lastAttackTime >= m_attackInterval)
        {
            m_lastAttackTime = 0;
            FindTargets();
            m_pendingAttack |= m_targets.Count > 0;
            TryPlayAttack();
        }
    }

    protected override void OnDestroyed()
    {
        Boost?.End();
        // The cell is found by where the goose stands, so it must not be moved from the place it
        // was given.
        TileMapHelper.Peek?.ReleaseActiveItemBuildGrid(Object.WorldPosition);
    }

    private void TryPlayAttack()
    {
        if (m_pendingAttack && !m_isAttackAnimating)
        {
            m_pendingAttack = false;
            m_isAttackAnimating = true;
            m_animator.Play(ThugsAttackStateName);
        }
    }

    private void Shoot()
    {
        // Looked for again, since monsters may have died or moved since the animation began. If
        // none is left, the hero's attack buffs are not set off.
        FindTargets();
        if (m_targets.Count == 0)
        {
            return;
        }
        m_heroUnit.OnAttack(m_heroUnit);
        Boost?.Aim(m_targets);
        var volleys = m_heroUnit.GetBuffController().GetAttackCount() + 1;
        var shots = Math.Min(m_heroUnit.ProjectileCount, m_targets.Count) * volleys;
        for (var i = 0; i < shots; i++)
        {
            // Whole-number division gives each target its volleys in a row. With 2 projectiles, 3
            // monsters and 3 volleys there are 6 shots: 0 to 2 go to the first monster, 3 to 5 to
            // the second.
            var target = m_targets[i / volleys].Object;
            BulletManager.Instance.OpenFire(firePosition.WorldPosition, target.WorldPosition, m_bulletID, m_heroUnit, target);
        }
        ZyLog.Log(LogModule.Tmp2, $"<color=green>Thugs Fire: {shots} bullets, enemies={m_targets.Count}, attackCount={volleys}, "
            + $"extraProjectiles={m_heroUnit.ProjectileCount}</color>");
    }

    /// <summary>
    /// Both ranges are the hero's but are measured from the goose, and the shorter one decides.
    /// </summary>
    private void FindTargets()
    {
        var from = firePosition.WorldPosition;
        MonsterManager.Instance.FindAlive(from, m_heroUnit.AttackRange, m_targets);
        m_targets.RemoveAll(monster => Vector2.Distance(from, monster.Object.WorldPosition) > m_heroUnit.ProjectileRange);
    }
}
