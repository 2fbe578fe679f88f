/*
 * Charges a timer and lets the tower summon once it is full, with a bar and a pulsing glow to show
 * for it. Work fills the timer, CheckTransitionToAttacking holds it against the interval set in
 * TowerInit, and ExitAttack empties it for the next round.
 */
namespace Game;

/// <summary>Lures monsters full of experience, twice as fast while the hero stands beside it.</summary>
public sealed class TowerExpSummoner : TowerSummoner
{
    private const float MinSummonInterval = 0.1f;
    private const float UsualSummonInterval = 6;
    private const float WeakestGlow = 0.25f;
    private const float HeroRangeFallback = 3.5f;

    [Authored] private SpriteRenderer m_effect;

    private float m_summonInterval;
    private float m_summonTimer;
    private float m_glowTime;
    private CDProgress m_cdProgress = null!;

    private float HeroRange => m_unit.AttackRange > 0 ? m_unit.AttackRange : HeroRangeFallback;

    protected override void TowerInit()
    {
        // Takes the first ExplainParam value, or 6 if there is none; a value of 0.02 would be
        // raised to 0.1.
        m_summonInterval = Math.Max(m_towerData.ExplainParam is [var interval, ..] ? interval : UsualSummonInterval, MinSummonInterval);
        m_cdProgress = CDProgressManager.Instance.CreateCDPrefab();
        m_cdProgress.Init(m_summonInterval, 0);
        m_cdProgress.SetVisible(true);
    }

    protected override bool CheckTransitionToAttacking() => CanSummonEnemyFromTower() && m_summonTimer >= m_summonInterval;

    protected override void ExitAttack()
    {
        base.ExitAttack();
        m_summonTimer = 0;
    }

    protected override void Work(float seconds)
    {
        // Charge and glow stand still while it cannot summon. With an interval of 6, a hero who
        // stays near brings the wait down to 3 seconds.
        var passed = !CanSummonEnemyFromTower() ? 0 : IsHeroNear(HeroRange) ? 2 * seconds : seconds;
        m_summonTimer += passed;
        m_glowTime += passed;
        base.Work(seconds);
        m_cdProgress.UpdatePosition(Object.WorldPosition);
        m_cdProgress.UpdateProgress(Math.Min(m_summonTimer, m_summonInterval));
        // Swings from 0 to 1 and back in 2 glow seconds, so the alpha goes from 0.25 to 1 and
        // back.
        var glow = (1 - MathF.Cos(m_glowTime * MathF.PI)) / 2;
        m_effect.Colour = m_effect.Colour.WithAlpha(WeakestGlow + (1 - WeakestGlow) * glow);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        CDProgressManager.Peek?.Reuse(m_cdProgress);
    }
}
