/*
 * Plays the opening as one sequence: two panels slide in over a darkening mask, stay, and leave,
 * and then a title pops up. The setters fill in the texts and the head, and PlayOpeningAnimation
 * resets everything to its start before it runs. Hide ends the show from outside and is also its
 * last step, just before the caller's action.
 */
using System.Numerics;

namespace Game;

/// <summary>Says before the first wave where the player is, who he is, and what to do.</summary>
public sealed class GameOpeningAniamtionControll : Component
{
    private const float PanelMoveDuration = 0.3f;
    private const float WaitDuration = 1.5f;
    private const float MaskFadeDuration = 0.2f;
    private const float MaskAlpha = 0.7f;

    /// <summary>
    /// The first panel waits above and the second below, and both come to rest near the middle.
    /// </summary>
    private static readonly Vector2 s_fixedStartAnchoredPos = new(0, 870);
    private static readonly Vector2 s_fixedStartAnchoredPos2 = new(0, -945);
    private static readonly Vector2 s_fixedEndAnchoredPos = new(0, -30);
    private static readonly Vector2 s_fixedEndAnchoredPos2 = new(0, -45);

    [Authored] private Label m_stageText;
    [Authored] private Image m_roleHead;
    [Authored] private Label m_roleName;
    [Authored] private Image m_mask;
    [Authored] private SceneObject m_panel;
    [Authored] private SceneObject m_panel2;
    [Authored] private SceneObject m_titleRoot;
    [Authored] private SceneObject m_titleText;
    [Authored] private Image m_titleBg;

    private Sequence? m_sequence;

    public void SetRoleHead() => m_roleHead.Sprite = RoleManager.Instance.GetRoleIcon();

    public void SetRoleName(string name) => m_roleName.Text = name;

    public void SetStageInfo(string info) => m_stageText.Text = info;

    public void PlayOpeningAnimation(Action? action)
    {
        // Ends a run still going, so that two sequences never move the same panels. It also
        // switches the object off, so it has to come before SetActive.
        Hide();
        Object.SetActive(true);
        m_titleRoot.SetActive(true);
        // The title root is already active, so the background starts transparent and the text at
        // scale zero to stay unseen until their turn.
        m_titleBg.Colour = Colour.White.WithAlpha(0);
        m_titleText.Scale = Vector2.Zero;
        m_mask.Colour = m_mask.Colour.WithAlpha(0);
        m_panel.Box!.Offset = s_fixedStartAnchoredPos;
        m_panel2.Box!.Offset = s_fixedStartAnchoredPos2;
        // The panels are in at 0.3 seconds, start to leave at 1.8 and are gone at 2.1. The title
        // background appears from 2.2 to 2.4, the text pops up from 2.9 to 3.05, and the end comes
        // at 3.35. A joined step runs beside the one appended before it.
        m_sequence = World.Tweens.Sequence()
            .Append(m_panel.TweenOffset(s_fixedEndAnchoredPos, PanelMoveDuration).With(Ease.InCirc))
            .Join(m_panel2.TweenOffset(s_fixedEndAnchoredPos2, PanelMoveDuration).With(Ease.InCirc))
            .Join(m_mask.TweenAlpha(MaskAlpha, PanelMoveDuration))
            .Wait(WaitDuration)
            .Append(m_panel.TweenOffset(s_fixedStartAnchoredPos, 0.3f).With(Ease.InExpo))
            .Join(m_panel2.TweenOffset(s_fixedStartAnchoredPos2, 0.3f).With(Ease.InExpo))
            .Join(m_mask.TweenAlpha(0, MaskFadeDuration))
            .Wait(0.1f)
            .Append(m_titleBg.TweenColour(Colour.White, 0.2f))
            .Wait(0.5f)
            .Append(m_titleText.TweenScale(1.5f, 0.1f).With(Ease.InSine))
            .Append(m_titleText.TweenScale(1, 0.05f).With(Ease.OutElastic))
            .Wait(0.3f)
            .Call(() =>
            {
                // Hides first, so that an action which starts the opening again is not undone by
                // this call.
                Hide();
                action?.Invoke();
            });
    }

    /// <summary>Also ends it when the player has left before.</summary>
    public void Hide()
    {
        // Null until the first play, since PlayOpeningAnimation calls Hide before it has made a
        // sequence.
        m_sequence?.Kill();
        m_titleRoot.SetActive(false);
        Object.SetActive(false);
    }
}
