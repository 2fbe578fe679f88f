using System.Numerics;

namespace Game;

/// <summary>What one sees of a tower: a body for each level, and effects as it lands, grows and goes.</summary>
public sealed class TowerLooks : Component
{
    private const float FlashDuration = 0.5f;

    [Authored] private List<SceneObject> m_bodys = [];
    [Authored] private SceneObject? m_shadow;
    [Authored] private Animator? m_towerFall;
    [Authored] private Animator? m_towerLevelUp;
    [Authored] private Animator? m_towerDestroy;

    private BattleSpriteWhiteFlash m_whiteFlash = null!;
    private Animator? m_strike;

    /// <summary>The body that is shown.</summary>
    public SceneObject Body { get; private set; } = null!;

    /// <summary>The last body serves all higher levels.</summary>
    public void ShowLevel(int level)
    {
        Body = m_bodys[Math.Clamp(level - 1, 0, m_bodys.Count - 1)];
        m_bodys.ForEach(body => body.SetActive(body == Body));
        m_strike = (Object.Parent?.Find($"strike{level}") ?? Object.Parent?.Find("strike"))?.GetBelow<Animator>();
        m_whiteFlash = Body.GetOrAdd<BattleSpriteWhiteFlash>();
        m_whiteFlash.Init(FlashDuration, endVisible: true, startProgress: 0, endProgress: 1);
    }

    public void Flash()
    {
        // A flash shows its picture, and one that has vanished stays away.
        if (Body.ActiveSelf)
        {
            m_whiteFlash.Play();
        }
    }

    public void Land(Vector2 size) => ShowOnce(m_towerFall)?.Play($"AC_TowerFall_{size.X}_{size.Y}");

    public void Grow() => ShowOnce(m_towerLevelUp);

    /// <summary>What shines or splashes at the moment of an attack; few have something like that.</summary>
    public void ShowStrike() => ShowOnce(m_strike);

    /// <summary>The attack is over, and with it what would shine for ever.</summary>
    public void EndStrike()
    {
        if (m_strike is { State.Clip.Loops: true })
        {
            m_strike.Object.SetActive(false);
        }
    }

    /// <param name="onDrop">Told when it falls apart.</param>
    /// <param name="onEnd">Told at once where there is nothing to see.</param>
    public void Vanish(Action onDrop, Action onEnd)
    {
        m_bodys.ForEach(static body => body.SetActive(false));
        m_shadow?.SetActive(false);
        if (m_towerDestroy?.Get<AnimatorEventComponent>() is not { } events)
        {
            onEnd();
            return;
        }
        events.onAnimationLogic = onDrop;
        events.onAnimationEnd = onEnd;
        m_towerDestroy.Object.SetActive(true);
    }

    /// <summary>Effects play whenever they are shown, and hide themselves when they are over.</summary>
    private static Animator? ShowOnce(Animator? effect)
    {
        if (effect?.Get<AnimatorEventComponent>() is { } events)
        {
            events.onAnimationEnd ??= HidingOf(effect.Object);
            effect.Object.SetActive(false);
            effect.Object.SetActive(true);
        }
        return effect;
    }

    private static Action HidingOf(SceneObject effect) => () => effect.SetActive(false);
}
