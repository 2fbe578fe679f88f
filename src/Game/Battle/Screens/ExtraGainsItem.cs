/*
 * Slides a banner in from the side, holds it long enough to be read, slides it out and then calls
 * back. SetText must come before Play, because it sets the holding time that Play builds into its
 * sequence. MoveUp may come while the banner is playing, as sideways and upward movement are
 * separate tweens.
 */
using System.Numerics;

namespace Game;

/// <summary>A banner that tells of one gain. Hidden, it stands still and goes on when it is seen again.</summary>
public sealed class ExtraGainsItem : Component
{
    private const float EnterDuration = 0.35f;
    private const float DisplayDuration = 2;
    private const float ExitDuration = 0.35f;

    [Authored] private SceneObject m_towerRoot;
    [Authored] private Image m_iconImage;

    // The second one is for Chinese.
    [Authored] private Label m_heiText;
    [Authored] private Label m_hei2Text;

    /// <summary>
    /// The resting place: Play slides to its X, while MoveUp changes its Y.
    /// </summary>
    private Vector2 m_targetPosition;
    private Tween? m_horizontalTween;
    private Tween? m_verticalTween;
    private float m_displaySeconds;

    public void SetText(string text)
    {
        var language = LocalizedUtil.Instance.m_CurrentLanguage;
        var isChinese = language is LanguageType.ZH_CN or LanguageType.ZH_TW;
        m_heiText.RightToLeft = language == LanguageType.FA_IR;
        m_heiText.Text = isChinese ? "" : text;
        m_hei2Text.Text = isChinese ? text : "";
        // Measured on the label that holds the text, as the other one has just been emptied.
        m_displaySeconds = ReadingTime.Of(isChinese ? m_hei2Text : m_heiText, DisplayDuration);
    }

    public void ShowIcon(Sprite? icon)
    {
        m_towerRoot.SetActive(false);
        m_iconImage.Sprite = icon;
    }

    public void ShowTower(TowerType type)
    {
        // Neither ShowTower nor ShowIcon switches on again what the other hid, so a banner takes
        // only one of them.
        m_iconImage.Object.SetActive(false);
        new TowerPicture(m_towerRoot).Show(type);
    }

    public void Play(Action onComplete)
    {
        // Out of sight in every window.
        var outside = -Math.Max(World.Screen.Width, Box!.Size.X);
        Box.Offset = m_targetPosition with { X = outside };
        m_horizontalTween = World.Tweens.Sequence()
            .Append(Object.TweenOffsetX(m_targetPosition.X, EnterDuration).With(Ease.OutCubic))
            .Wait(m_displaySeconds)
            .Append(Object.TweenOffsetX(outside, ExitDuration).With(Ease.InCubic))
            .OnComplete(onComplete)
            .BoundTo(Object);
    }

    /// <summary>Makes room for a newer one.</summary>
    public void MoveUp(float offset)
    {
        // Adds to the target and not to the present position, so two quick calls with 80 end 160
        // higher even if the first move was cut short.
        m_targetPosition.Y += offset;
        m_verticalTween?.Kill();
        m_verticalTween = Object.TweenOffsetY(m_targetPosition.Y, EnterDuration).With(Ease.OutCubic);
    }

    protected override void Created() => m_targetPosition = Box!.Offset;

    /// <summary>
    /// There is no tween before Play, hence the null check. As the sequence stands still while
    /// hidden, onComplete waits too.
    /// </summary>
    protected override void Enabled() => m_horizontalTween?.Paused = false;

    protected override void Disabled() => m_horizontalTween?.Paused = true;
}
