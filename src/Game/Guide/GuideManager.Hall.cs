namespace Game;

// Guides that belong to no screen begin in the hall. The player may be somewhere else when their moment comes, or not able yet to do what
// they show; then they wait.
public sealed partial class GuideManager
{
    private readonly List<CsvGuideGroup> m_waitingForHall = [];
    private Routine? m_hallLook;

    /// <summary>As soon as nothing lies between the player and what it points at first.</summary>
    public void StartInHall(CsvGuideGroup group)
    {
        if (!m_waitingForHall.Contains(group))
        {
            m_waitingForHall.Add(group);
        }
        StartWaiting();
        LookAtHallSoon();
    }

    /// <summary>The player could not see anything of it.</summary>
    private void LetComeAgain(CsvGuideGroup group)
    {
        var trigger = (GuideTriggerType)group.TriggerType;
        if (trigger == GuideTriggerType.EnterBattle)
        {
            // Its moment has passed.
            return;
        }
        Tell($"ClosedUnseen guide={group.Key}");
        GuideTaskManager.Instance.MarkGuideUnseen(group.Key);
        if (trigger != GuideTriggerType.EnterUi)
        {
            m_waitingForHall.Add(group);
        }
    }

    /// <summary>A page that has just opened finds its place by the next frame.</summary>
    private void LookAtHallSoon()
    {
        if (m_waitingForHall.Count > 0)
        {
            m_hallLook?.Stop();
            m_hallLook = StartRoutine(LookAtHall());
        }
    }

    private IEnumerator<Wait> LookAtHall()
    {
        yield return Wait.Frame;
        StartWaiting();
    }

    private void StartWaiting()
    {
        m_waitingForHall.RemoveAll(static group => GuideTaskManager.Instance.HasGuideStarted(group.Key));
        if (!IsGuideRunning() && IsOpen(UiConfig.UiHallMain.name)
            && m_waitingForHall.Find(static group => HasWhatItShows(group) && IsBeginningInReach(group)) is { } group)
        {
            m_waitingForHall.Remove(group);
            StartGuide(group, 0);
        }
    }

    private static bool IsBeginningInReach(CsvGuideGroup group) => StepsOf(group) is [var first, ..]
        && GuideUiLocator.FindTargetRectTransform(first.PageTarget, first.TargetField, first.NodePath) is { Object.IsActive: true } target
        && GuideUiLocator.IsInReach(target.Object, target.Object.ToWorldPoint(target.Rect.Centre));
}
