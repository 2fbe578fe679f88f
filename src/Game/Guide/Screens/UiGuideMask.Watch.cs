namespace Game;

// While something else needs the player, the mask steps aside. When there is nothing to tap, or tapping it leads nowhere, the guide ends:
// a dark sheet must never be the end of the game.
public sealed partial class UiGuideMask
{
    // Seconds. A screen may take a moment to build what the guide points at.
    private const float BetweenLooks = 0.25f;
    private const float Patience = 3;

    // So many taps in so many seconds were in vain.
    private const int VainTaps = 3;
    private const float VainSeconds = 8;

    private Routine? m_watch;
    private bool m_isAside;
    private int m_taps;
    private double m_firstTapAt;

    private static Camera Camera => UiManager.Instance.m_uiCamera!;

    protected override void Update()
    {
        var events = World.Input.Events;
        for (var i = 0; i < events.Count; i++)
        {
            if (events[i].Kind == InputKind.PointerDown && m_maskGraphic.IsInsideHoleScreenPoint(events[i].Position, Camera))
            {
                m_firstTapAt = m_taps++ == 0 ? Clock.RealTime : m_firstTapAt;
                if (!m_isAside)
                {
                    GuideManager.Instance.NoteStepSeen();
                }
            }
        }
    }

    /// <summary>Until the mask is hidden.</summary>
    private void StartWatch(GuideStepVisualData data)
    {
        m_taps = 0;
        StepAside(IsCoveringReward(data));
        m_watch?.Stop();
        m_watch = StartRoutine(Watch(data));
    }

    private IEnumerator<Wait> Watch(GuideStepVisualData data)
    {
        var isStrong = data.GuideMode == GuideMode.Strong;
        var missingFor = 0f;
        while (true)
        {
            yield return Wait.RealSeconds(BetweenLooks);
            if (isStrong && m_taps >= VainTaps && Clock.RealTime - m_firstTapAt > VainSeconds)
            {
                GuideManager.Instance.GiveUp("target leads nowhere");
            }
            else if (IsCoveringReward(data))
            {
                missingFor = 0;
                StepAside(true);
            }
            else if (m_currentTarget is { Object.IsActive: true })
            {
                missingFor = 0;
                var isInReach = GuideUiLocator.IsInReach(m_currentTarget.Object, m_maskRoot.Object.ToWorldPoint(m_maskGraphic.GetHoleRect().Centre));
                StepAside(!isInReach);
                if (isInReach)
                {
                    GuideManager.Instance.NoteStepSeen();
                }
            }
            else if (!isStrong)
            {
                StepAside(m_currentTarget != null);
            }
            else if ((missingFor += BetweenLooks) > Patience)
            {
                GuideManager.Instance.GiveUp("target missing");
            }
            else
            {
                StepAside(true);
                RefreshTarget();
            }
        }
    }

    private static bool IsCoveringReward(GuideStepVisualData data) =>
        UiConfig.Rewards.Any(reward => reward.name != data.PageTarget && UiManager.Instance.IsUiValid(reward));

    private void StepAside(bool isAside)
    {
        m_isAside = isAside;
        var all = Object.GetOrAdd<CanvasGroup>();
        all.Alpha = isAside ? 0 : 1;
        all.BlocksHits = !isAside;
    }
}
