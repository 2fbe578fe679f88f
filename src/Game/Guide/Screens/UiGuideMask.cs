using System.Numerics;

namespace Game;

/// <summary>Darkens everything but what the player should tap, and says why.</summary>
public sealed partial class UiGuideMask : UiBase
{
    private const float TextFadeDuration = 0.3f;

    /// <summary>The space of the hole, the frame around it and the finger.</summary>
    [Authored] private Box m_maskRoot;

    [Authored] private GuideMaskGraphic m_maskGraphic;
    [Authored] private Box m_focusFrame;

    /// <summary>Between the hole and its frame.</summary>
    [Authored] private float m_focusMargin;

    [Authored] private Box m_fingerRoot;

    /// <summary>All that the hand covers while it taps.</summary>
    [Authored] private Box m_fingerRoom;

    /// <summary>Its parent is the bubble.</summary>
    [Authored] private Label m_tipText;

    private GuideStepVisualData? m_currentData;
    private Box? m_currentTarget;

    public void ShowGuide(GuideStepVisualData data)
    {
        m_currentData = data;
        Locate("ShowGuide", data);
        SetVisible(true);
        ShowTip(data);
        StartWatch(data);
    }

    /// <summary>The screen below may have built its content anew.</summary>
    public void RefreshTarget()
    {
        if (m_currentData != null)
        {
            Locate("RefreshTarget", m_currentData);
        }
    }

    public void HideGuide()
    {
        m_currentData = null;
        m_currentTarget = null;
        SetVisible(false);
    }

    protected override void LateUpdate()
    {
        if (m_currentData != null && m_currentTarget.IsAlive())
        {
            PlaceHole(m_currentTarget, m_currentData);
        }
    }

    private void Locate(string why, GuideStepVisualData data)
    {
        m_currentTarget = GuideUiLocator.FindTargetRectTransform(data.PageTarget, data.TargetField, data.NodePath);
        m_maskGraphic.SetGuideMode(data.GuideMode);
        m_maskGraphic.SetMaskType(data.MaskType);
        m_maskGraphic.SetHoleRect(default);
        m_focusFrame.Object.SetActive(m_currentTarget != null);
        m_fingerRoot.Object.SetActive(m_currentTarget != null);
        ZyLog.Log(LogModule.Guide,
            $"[Guide][Mask] {why} guide={GuideManager.Instance.GetCurrentGuideKey()} step={GuideManager.Instance.GetCurrentStepIndex()} "
            + $"page={data.PageTarget} field={data.TargetField} nodePath={data.NodePath} target={GuideUiLocator.BuildTransformPath(m_currentTarget?.Object)}",
            "green");
    }

    // Steps are written for readers from the left. Where one reads from the right, the hand comes from the left.
    private Vector2 Side => new(World.ReadsFromRight ? -1 : 1, 1);

    /// <summary>Again and again: what has just been made still pops in, and lists move.</summary>
    private void PlaceHole(Box target, GuideStepVisualData data)
    {
        var bounds = target.AreaIn(m_maskRoot.Object);
        var size = data.MaskSize == Vector2.Zero ? bounds.Size : data.MaskSize;
        var corner = bounds.Centre + data.MaskOffset * Side - size / 2;
        Rect hole = new(corner.X, corner.Y, size.X, size.Y);
        if (hole == m_maskGraphic.GetHoleRect())
        {
            return;
        }
        m_maskGraphic.SetHoleRect(hole);
        FrameHole(data.MaskType == GuideMaskType.Circle ? new Vector2(Math.Max(size.X, size.Y)) : size);
        m_fingerRoot.Offset = hole.Centre + data.FingerPos * Side;
        TurnFinger();
    }

    /// <summary>What lies at the edge of the screen has a narrower frame there.</summary>
    private void FrameHole(Vector2 size)
    {
        var half = size / 2 + new Vector2(m_focusMargin);
        var centre = m_maskGraphic.GetHoleRect().Centre;
        var frame = Rect.FromCorners(centre - half, centre + half).Cut(m_maskRoot.Rect);
        m_focusFrame.Offset = frame.Centre;
        m_focusFrame.Size = frame.Size;
    }

    /// <summary>The hand comes from below and from the end of the line. Where it would leave the screen it comes from the other side.</summary>
    private void TurnFinger()
    {
        m_fingerRoot.Object.Scale = Vector2.One;
        var (hand, screen) = (m_fingerRoom.AreaIn(m_maskRoot.Object), m_maskRoot.Rect);
        m_fingerRoot.Object.Scale = new Vector2(
            hand.X < screen.X || hand.Max.X > screen.Max.X ? -1 : 1,
            hand.Y < screen.Y || hand.Max.Y > screen.Max.Y ? -1 : 1);
    }

    private void ShowTip(GuideStepVisualData data)
    {
        var bubble = m_tipText.Object.Parent!;
        bubble.SetActive(data.DialogText.Length > 0);
        bubble.Box!.Offset = data.TipTextPos * Side;
        m_tipText.Text = data.DialogText;
        World.Tweens.Kill(m_tipText);
        m_tipText.Colour = m_tipText.Colour.WithAlpha(0);
        m_tipText.TweenAlpha(1, TextFadeDuration).With(Ease.Linear);
    }
}
