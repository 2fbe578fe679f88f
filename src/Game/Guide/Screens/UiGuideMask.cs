using System.Numerics;

namespace Game;

/// <summary>
/// Darkens everything but what the player should tap, and says why. While something else needs him it steps aside, and when there is
/// nothing to tap, the guide ends: a dark sheet must never be the end of the game.
/// </summary>
public sealed class UiGuideMask : UiBase
{
    private const float TextFadeDuration = 0.3f;

    // Seconds. A screen may take a moment to build what the guide points at.
    private const float BetweenLooks = 0.25f;
    private const float Patience = 3;

    // So many taps in so many seconds have led nowhere.
    private const int VainTaps = 3;
    private const float VainSeconds = 8;

    private static readonly UiConfigStruct[] m_rewards = [UiConfig.UiGetReward, UiConfig.UiGetShopReward, UiConfig.UiGameReward];

    /// <summary>The space of the hole, the frame around it and the finger.</summary>
    [Authored] private Box m_maskRoot;

    [Authored] private GuideMaskGraphic m_maskGraphic;
    [Authored] private Box m_focusFrame;
    [Authored] private Box m_fingerRoot;

    /// <summary>Its parent is the bubble.</summary>
    [Authored] private Label m_tipText;

    private readonly List<Graphic> m_hits = [];
    private CanvasGroup m_all;
    private GuideStepVisualData? m_currentData;
    private Box? m_currentTarget;
    private int m_taps;
    private double m_firstTapAt;

    private Camera Camera => Object.GetAbove<Canvas>()!.Camera;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_all = Object.GetOrAdd<CanvasGroup>();
    }

    public void ShowGuide(GuideStepVisualData data)
    {
        m_currentData = data;
        m_taps = 0;
        Locate("ShowGuide", data);
        SetVisible(true);
        ShowTip(data);
        StepAside(IsRewardOpen(data));
        StartRoutine(Watch(data));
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

    protected override void Update()
    {
        var events = World.Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
            if (events[i].Kind == InputKind.PointerDown && m_maskGraphic.IsInsideHoleScreenPoint(events[i].Position, Camera))
            {
                m_firstTapAt = m_taps++ == 0 ? Clock.RealTime : m_firstTapAt;
            }
        }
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
            + $"page={data.PageTarget} field={data.TargetField} nodePath={data.NodePath} target={m_currentTarget?.Object.Path ?? "<null>"}",
            "green");
    }

    /// <summary>Again and again: what has just been made still pops in, and lists move.</summary>
    private void PlaceHole(Box target, GuideStepVisualData data)
    {
        var bounds = target.AreaIn(m_maskRoot.Object);
        var size = data.MaskSize == Vector2.Zero ? bounds.Size : data.MaskSize;
        var corner = bounds.Centre + data.MaskOffset - size / 2;
        Rect hole = new(corner.X, corner.Y, size.X, size.Y);
        if (hole == m_maskGraphic.GetHoleRect())
        {
            return;
        }
        m_maskGraphic.SetHoleRect(hole);
        m_focusFrame.Offset = hole.Centre;
        m_focusFrame.Size = data.MaskType == GuideMaskType.Circle ? new Vector2(Math.Max(size.X, size.Y)) : size;
        m_fingerRoot.Offset = hole.Centre + data.FingerPos;
    }

    private void ShowTip(GuideStepVisualData data)
    {
        var bubble = m_tipText.Object.Parent!;
        bubble.SetActive(data.DialogText.Length > 0);
        bubble.Box!.Offset = data.TipTextPos;
        m_tipText.Text = data.DialogText;
        World.Tweens.Kill(m_tipText);
        m_tipText.Colour = m_tipText.Colour.WithAlpha(0);
        m_tipText.TweenAlpha(1, TextFadeDuration).With(Ease.Linear);
    }

    // ---- out of the way ----

    private IEnumerator<Wait> Watch(GuideStepVisualData data)
    {
        var missingFor = 0f;
        while (data == m_currentData)
        {
            yield return Wait.RealSeconds(BetweenLooks);
            if (data != m_currentData)
            {
                yield break;
            }
            if (data.GuideMode == GuideMode.Strong && m_taps >= VainTaps && Clock.RealTime - m_firstTapAt > VainSeconds)
            {
                GuideManager.Instance.GiveUp("target leads nowhere");
                yield break;
            }
            if (IsRewardOpen(data) || m_currentTarget is { Object.IsActive: true })
            {
                missingFor = 0;
                StepAside(IsRewardOpen(data) || !IsInReach());
            }
            else if (data.GuideMode == GuideMode.Strong)
            {
                missingFor += BetweenLooks;
                if (missingFor > Patience)
                {
                    GuideManager.Instance.GiveUp("target missing");
                    yield break;
                }
                StepAside(true);
                RefreshTarget();
            }
            else
            {
                StepAside(m_currentTarget != null);
            }
        }
    }

    private static bool IsRewardOpen(GuideStepVisualData data) =>
        Array.Exists(m_rewards, reward => reward.name != data.PageTarget && UiManager.Instance!.IsUiValid(reward));

    /// <summary>A tap into the hole arrives where the guide points.</summary>
    private bool IsInReach()
    {
        var pixel = Camera.ToScreen(m_maskRoot.Object.ToWorldPoint(m_maskGraphic.GetHoleRect().Centre));
        World.Pointers.CollectHits(pixel, m_hits);
        return m_hits.Find(hit => hit != m_maskGraphic)?.Object is { } hit
            && (IsBelow(hit, m_currentTarget!.Object) || IsBelow(m_currentTarget.Object, hit));
    }

    private static bool IsBelow(SceneObject? at, SceneObject top)
    {
        while (at != null && at != top)
        {
            at = at.Parent;
        }
        return at != null;
    }

    private void StepAside(bool isAside)
    {
        m_all.Alpha = isAside ? 0 : 1;
        m_all.BlocksHits = !isAside;
    }
}
