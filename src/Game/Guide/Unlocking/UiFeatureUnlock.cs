/*
 * Shows the news of one opened feature as a single run from Play to Finish. Play resets the
 * screen, copies the button's look and starts the pop-in, at whose end the confirm button appears.
 * Confirming sends the copy to the real button, and Finish then hides the screen and reports to
 * FeatureUnlockManager, which may show the next news. The steps share the current key and one
 * motion, and they need the position and scale that Init records.
 */
using System.Numerics;

namespace Game;

/// <summary>Tells that a part of the game has opened: its button pops up in the middle, and then flies to its place.</summary>
public sealed class UiFeatureUnlock : UiBase
{
    private const float BackgroundFadeDuration = 0.3f;
    private const float PopupScaleDuration = 0.3f;
    private const float PopupOvershootScale = 1.2f;
    private const float PopupSettleDuration = 0.18f;
    private const float TextShowInterval = 0.1f;
    private const float PreFlyHoldDuration = 0.2f;
    private const float FlyDuration = 0.45f;
    /// <summary>
    /// A factor on the recorded scale, as is the overshoot, so a visual authored at scale 2 lands
    /// at 1.2.
    /// </summary>
    private const float EndFlyScale = 0.6f;

    [Authored] private CanvasGroup m_backgroundCanvasGroup;
    [Authored] private Box m_buttonRoot;

    /// <summary>Holds the copy of the button.</summary>
    [Authored] private Box m_buttonVisualRoot;

    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_titleText;
    [Authored] private Label m_featureNameText;

    private string m_currentFeatureKey = "";
    private Vector2 m_initialPosition;
    private Vector2 m_initialVisualScale;
    /// <summary>
    /// Holds the pop-in first and the flight later, so one Kill stops whichever is under way.
    /// </summary>
    private Tween? m_motion;

    /// <summary>
    /// Also true when the feature has no row or its row names no page, since there is then nothing
    /// to wait for.
    /// </summary>
    private bool IsButtonsScreenOpen => FeatureUnlockManager.Instance.GetConfig(m_currentFeatureKey)?.PageTarget is not { Length: > 0 } page
        || UiManager.Instance.GetUi(page)?.IsValid() == true;

    /// <summary>
    /// The authored position and scale are read here, before Rest sets the scale to zero and a
    /// flight moves the root.
    /// </summary>
    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        (m_initialPosition, m_initialVisualScale) = (m_buttonRoot.Object.Position, m_buttonVisualRoot.Object.Scale);
        ButtonEvent.Get(m_btnConfirm).OnClick(OnClickConfirm);
        m_btnConfirm.GetOrAdd<EscapeKey>();
    }

    public void Play(string featureKey)
    {
        m_currentFeatureKey = featureKey;
        m_featureNameText.Text = FeatureUnlockManager.Instance.GetFeatureName(featureKey);
        // Rest has to come before PopIn, because it kills whatever m_motion holds and would stop
        // the new pop-in.
        Rest();
        CopyButton();
        PopIn();
        // The pop-in does not wait for the page. The first copy may come out empty, and the
        // routine fills it in while the motion runs.
        if (!IsButtonsScreenOpen)
        {
            StartRoutine(CopyButtonLater());
        }
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_motion?.Kill();
    }

    private static Box? FindButton(string featureKey) => FeatureUnlockManager.Instance.GetConfig(featureKey) is { } row
        ? GuideUiLocator.FindTargetRectTransform(row.PageTarget, row.TargetField, row.NodePath)
        : null;

    /// <summary>When the game has just started, the news can be faster than the bar with the button.</summary>
    private IEnumerator<Wait> CopyButtonLater()
    {
        while (!IsButtonsScreenOpen)
        {
            yield return Wait.Frame;
        }
        CopyButton();
    }

    private void Rest()
    {
        m_motion?.Kill();
        m_backgroundCanvasGroup.Alpha = 0;
        m_buttonRoot.Object.Position = m_initialPosition;
        m_buttonVisualRoot.Object.Scale = Vector2.Zero;
        ShowWords(false);
        m_btnConfirm.SetActive(false);
    }

    private void ShowWords(bool isShown)
    {
        m_titleText.SetActive(isShown);
        m_featureNameText.Object.SetActive(isShown);
    }

    /// <summary>Without it the news is told all the same.</summary>
    private void CopyButton()
    {
        // Removing the old copies lets CopyButton run twice for one piece of news without doubling
        // the picture. The children are put in an array first, as destroying them can change the
        // list being walked.
        foreach (var old in m_buttonVisualRoot.Object.Children.ToArray())
        {
            old.Destroy();
        }
        var target = FindButton(m_currentFeatureKey)?.Object;
        var button = target?.Get<ComFeatureUnlockButtonState>();
        // With no button the count is null, and null > 0 is false, so a missing button and an
        // empty one both end at the warning.
        if (button?.GetContentRoot().Object.Children.Count > 0)
        {
            button.CopyContentTo(m_buttonVisualRoot);
            return;
        }
        ZyLog.LogWarning(LogModule.Sys, "[FeatureUnlock] SyncButtonVisual skipped: " + DescribeMissing(target, button));
    }

    private string DescribeMissing(SceneObject? target, ComFeatureUnlockButtonState? button)
    {
        var feature = $"featureKey={m_currentFeatureKey}";
        // The order matters: each case relies on the ones before it having failed, and the last
        // one reads the button without a null check.
        return FeatureUnlockManager.Instance.GetConfig(m_currentFeatureKey) is not { } row ? "config or visual root is null."
            : target == null ? $"target not found. {feature}, pageTarget={row.PageTarget}, targetField={row.TargetField}, nodePath={row.NodePath}"
            : button == null ? $"ComFeatureUnlockButtonState not found on target parent. {feature}, target={target.Name}"
            : $"content root has no child. {feature}, contentRoot={button.GetContentRoot().Name}";
    }

    /// <summary>
    /// The title appears after 0.3 + 0.3 + 0.18 = 0.78 seconds, the name at 0.88, and the confirm
    /// button at 1.18, so the news cannot be confirmed before it is all there.
    /// </summary>
    private void PopIn()
    {
        var visual = m_buttonVisualRoot.Object;
        m_motion = World.Tweens.Sequence()
            .Append(m_backgroundCanvasGroup.TweenAlpha(1, BackgroundFadeDuration).With(Ease.Linear))
            .Append(visual.TweenScale(m_initialVisualScale * PopupOvershootScale, PopupScaleDuration).With(Ease.OutBack))
            .Append(visual.TweenScale(m_initialVisualScale, PopupSettleDuration).With(Ease.OutQuad))
            .Call(() => m_titleText.SetActive(true))
            .Wait(TextShowInterval)
            .Call(() => m_featureNameText.Object.SetActive(true))
            .Wait(TextShowInterval + PreFlyHoldDuration)
            .OnComplete(() => m_btnConfirm.SetActive(true));
    }

    private void OnClickConfirm()
    {
        // Hidden first, so that a second tap cannot start another flight.
        m_btnConfirm.SetActive(false);
        ShowWords(false);
        var flight = World.Tweens.Sequence();
        // Looked up afresh, since the button may have appeared after the copy was made. Without
        // one the sequence gets no steps, and Finish is attached all the same.
        if (FindButton(m_currentFeatureKey) is { } button)
        {
            // The button has just taken its place in its row.
            World.Layout.Rebuild(button.Object.Parent!);
            // The goal is worked out once, here, which is why the row is laid out beforehand.
            // Move, shrink and fade run side by side for 0.45 seconds.
            flight
                .Append(m_buttonRoot.Object.TweenWorldPosition(button.Object.ToWorldPoint(button.Rect.Centre), FlyDuration).With(Ease.InOutQuad))
                .Join(m_buttonVisualRoot.Object.TweenScale(m_initialVisualScale * EndFlyScale, FlyDuration).With(Ease.InOutQuad))
                .Join(m_backgroundCanvasGroup.TweenAlpha(0, FlyDuration).With(Ease.InOutQuad));
        }
        m_motion = flight.OnComplete(Finish);
    }

    private void Finish()
    {
        // Hiding comes before reporting, because the report can show this same screen for the next
        // feature, and a later Hide would close that one.
        UiManager.Instance.Hide(m_uiConfig);
        FeatureUnlockManager.Instance.NotifyUnlockPresentationFinished(m_currentFeatureKey);
    }
}
