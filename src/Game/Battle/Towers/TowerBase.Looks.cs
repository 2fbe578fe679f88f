namespace Game;

// What one sees of it: a body for each level, which plays the attacks, and effects as it lands, grows and goes.
public partial class TowerBase
{
    private const string AttackClip = "OpenFire";
    private const float FlashDuration = 0.5f;
    private const float SecondsBeforeFirstFlash = 0.1f;

    /// <summary>However fast a tower is, its clip takes at least this part of its time.</summary>
    private const float m_miniAttackAnimationScale = 0.3f;

    [Authored] private List<SceneObject> m_bodys = [];
    [Authored] private SceneObject? m_shadow;
    [Authored] private Animator? m_towerFall;
    [Authored] private Animator? m_towerLevelUp;
    [Authored] private Animator? m_towerDestroy;

    /// <summary>That of its level. The last one serves all higher levels.</summary>
    protected SceneObject? m_body;

    private readonly AnimationMiddleware m_aniamtionMiddleware = new(null) { Default = AttackClip };
    private AnimatorEventComponent? m_animatorEventComponent;
    private BattleSpriteWhiteFlash? m_whiteFlash;
    private string m_attackSound = "";

    public SceneObject? GetBodyForLevel(int level) => m_bodys.Count == 0 ? null : m_bodys[Math.Clamp(level - 1, 0, m_bodys.Count - 1)];

    public void PlayWhiteFlash()
    {
        if (m_whiteFlash == null)
        {
            ZyLog.LogError(LogModule.Tower, "not find white flash");
            return;
        }
        m_whiteFlash.Play();
    }

    /// <summary>Lets it vanish. Told at once where there is nothing to see.</summary>
    public void PlayActiveDestroyAnimation(TowerDestroyReason reason, Action onComplete)
    {
        IsDestroying = true;
        m_bodys.ForEach(static body => body.SetActive(false));
        m_shadow?.SetActive(false);
        if (m_towerDestroy?.Get<AnimatorEventComponent>() is not { } events)
        {
            onComplete();
            return;
        }
        events.onAnimationLogic = () => OnTowerDestroyDrop(reason);
        events.onAnimationEnd = () =>
        {
            events.ClearEvent();
            onComplete();
        };
        m_towerDestroy.Object.SetActive(true);
    }

    /// <summary>The moment at which it falls apart.</summary>
    protected virtual void OnTowerDestroyDrop(TowerDestroyReason reason)
    {
    }

    /// <summary>Shows the body of its level and takes over its clips.</summary>
    protected virtual void BindBody()
    {
        m_attackSound = m_towerData.SoundName.Length > 0 ? "sound_atk_" + m_towerData.SoundName : "";
        m_animatorEventComponent?.ClearEvent();
        m_body = GetBodyForLevel(m_towerLevel);
        m_bodys.ForEach(body => body.SetActive(body == m_body));
        var clips = m_body?.GetBelow<Animator>();
        m_aniamtionMiddleware.Change(clips);
        m_animatorEventComponent = clips?.Get<AnimatorEventComponent>();
        if (m_animatorEventComponent != null)
        {
            m_animatorEventComponent.onTowerAttackLogic = OnAttackLogic;
            m_animatorEventComponent.onTowerAttackEnd = OnAttackEnd;
        }
        m_whiteFlash = m_body?.GetOrAdd<BattleSpriteWhiteFlash>();
        m_whiteFlash?.Init(FlashDuration, true, 0, 1);
    }

    protected void PlayAttackAnimation()
    {
        if (!IsDestroying && m_aniamtionMiddleware.IsValid)
        {
            RefreshAttackAnimationSpeed();
            m_aniamtionMiddleware.PlayDefault();
        }
    }

    /// <summary>A tower that buffs have made faster than its row also moves faster.</summary>
    private void RefreshAttackAnimationSpeed()
    {
        if (m_towerData.AttackInterval > 0)
        {
            m_aniamtionMiddleware.SetSpeed(Math.Min(m_unit.AttackSpeed * m_towerData.AttackInterval, 1 / m_miniAttackAnimationScale));
        }
    }

    private void Land()
    {
        EventManager.sendEvent(EventName.Battle_Board_Shake, BoardShake.ShakeTier.Impact);
        StartRoutine(FlashSoon());
        ShowOnce(m_towerFall)?.Play($"AC_TowerFall_{m_towerData.Size.X}_{m_towerData.Size.Y}");
    }

    private void Grow()
    {
        PlayWhiteFlash();
        ShowOnce(m_towerLevelUp);
    }

    private IEnumerator<Wait> FlashSoon()
    {
        yield return Wait.RealSeconds(SecondsBeforeFirstFlash);
        PlayWhiteFlash();
    }

    /// <summary>An effect plays whenever it is shown, and hides itself when it is over.</summary>
    private static Animator? ShowOnce(Animator? effect)
    {
        if (effect?.Get<AnimatorEventComponent>() is { } events)
        {
            events.onAnimationEnd = () => effect.Object.SetActive(false);
        }
        effect?.Object.SetActive(false);
        effect?.Object.SetActive(true);
        return effect;
    }
}
