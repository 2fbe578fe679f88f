/*
 * Keeps the blow of one attack pending until the clip lets it go. TryPlayAttack stores the
 * callback and starts the clip; the animator's logic event then leads to FireHit, and its end
 * event to HandleAttackEnd, which fires what is still pending and resets. ResetAttackEffect by
 * itself drops the blow unlanded, as when the monster is hurt or disabled in mid-attack.
 */
using System.Numerics;

namespace Game;

/// <summary>Plays a clip for each attack. The blow lands at the clip's own moment, at its end, or at once where nothing can play.</summary>
public sealed class MonsterAttackEffectPlayer : Component, IMonsterAttackEffect
{
    [Authored] private SceneObject? m_effectRoot;
    [Authored] private Animator? m_animator;
    [Authored] private string m_attackStateName = "";
    [Authored] private bool m_hideEffectOnAttackEnd = true;

    private AnimatorEventComponent? m_animatorEvent;
    private Action? m_onHit;
    private bool m_isAttackAnimating;

    public bool TryPlayAttack(MonsterBase monster, Vector2 targetPosition, bool isRanged, Action? onHit)
    {
        if (m_isAttackAnimating)
        {
            return true;
        }
        m_onHit = onHit;
        m_effectRoot?.SetActive(true);
        // Without events or a playable state nothing would call back later, so the blow lands now.
        // The answer is still true, else a shooting monster would fire a second time by itself.
        if (m_animatorEvent == null || m_animator?.Play(m_attackStateName) != true)
        {
            HandleAttackEnd();
            return true;
        }
        m_isAttackAnimating = true;
        return true;
    }

    public void ResetAttackEffect()
    {
        m_onHit = null;
        m_isAttackAnimating = false;
        if (m_hideEffectOnAttackEnd)
        {
            m_effectRoot?.SetActive(false);
        }
    }

    protected override void Created()
    {
        m_animatorEvent = m_animator?.Get<AnimatorEventComponent>() ?? Object.GetBelow<AnimatorEventComponent>();
        if (m_animatorEvent != null)
        {
            m_animatorEvent.onAnimationLogic += FireHit;
            m_animatorEvent.onAnimationEnd += HandleAttackEnd;
        }
    }

    protected override void Disabled() => ResetAttackEffect();

    private void HandleAttackEnd()
    {
        FireHit();
        ResetAttackEffect();
    }

    private void FireHit()
    {
        // Cleared before the call, so that the end event after a logic event finds nothing left to
        // fire.
        var hit = m_onHit;
        m_onHit = null;
        hit?.Invoke();
    }
}
