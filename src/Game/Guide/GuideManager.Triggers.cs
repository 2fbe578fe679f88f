/*
 * Turns screens that open or close, battles and told event keys into the start of a group or the
 * progress of the one that runs. The handlers first note goals the player has reached by himself,
 * then look for a group with FindFirst, which finds nothing while one runs. A group found by an
 * event may have to wait for a screen to close; its id is kept until then. The last event and the
 * last closed screen are remembered too, because steps compare themselves with that event and
 * FinishGuide repeats both through RepeatLastTriggers. ForgetTriggers empties all of this at
 * logout.
 */
namespace Game;

// What starts a group: a screen, a battle, or anything else that somebody tells by a key. The running group hears the same.
public sealed partial class GuideManager
{
    private const string EnterGameSceneEventKey = "enter_game_scene";
    private const string FirstRoundStartEventKey = "game_first_round_start";

    /// <summary>
    /// Read again long after the event: TryActivateStep and AdvanceIfDone compare a step with it,
    /// so a step may begin or end by an event that came before it. Empty means none and matches
    /// nothing there.
    /// </summary>
    private string m_lastGameEventKey = "";
    private string m_lastHiddenUiName = "";
    private int m_lastHiddenUiStage = -1;

    /// <summary>For developers: starts with its screen, whatever else it needs. 0 for none.</summary>
    private int m_pendingTestGuideId;

    /// <summary>Its event has come; now it waits for a screen to close. 0 for none.</summary>
    private int m_pendingGameEventGuideOnUiCloseId;

    private static int CurrentStage => UserManager.Current?.StageInfo.stage ?? -1;

    /// <summary>
    /// A number below zero becomes 0, which stands for none.
    /// </summary>
    public void SetPendingTestGuide(int guideGroupId) => m_pendingTestGuideId = Math.Max(0, guideGroupId);

    /// <summary>Something has happened that a guide, or a part of the game that opens later, may have waited for.</summary>
    public void NotifyGameEvent(string? eventKey)
    {
        // Stored before anything else, since the calls below read the field and not the argument.
        m_lastGameEventKey = eventKey ?? "";
        Tell($"GameEventReceived event={m_lastGameEventKey} running={IsGuideRunning()} currentGuide={GetCurrentGuideKey()}");
        FeatureUnlockManager.Instance.NotifyGameEvent(m_lastGameEventKey);
        // Comes before the search for a group: one whose goal is this very event is marked as
        // started here and so is not begun by it.
        NoteReached(GuideNextConditionType.GameEventTriggered, m_lastGameEventKey);
        if (!IsGuideRunning())
        {
            StartByGameEvent(m_lastGameEventKey);
        }
        else if (!m_isCurrentStepActivated)
        {
            // The event may be the beginning the step waits for. Hear would turn it away, as it
            // listens only for an activated step.
            TryActivateStep();
        }
        else
        {
            Hear(GuideTaskCompleteConditionType.GameEventTriggered, GuideNextConditionType.GameEventTriggered, m_lastGameEventKey);
        }
    }

    /// <summary>
    /// For the first look at the hall: the last run may have ended between a won battle and the end of its reward, which a guide waited for.
    /// </summary>
    public void CatchUpOnLastReward()
    {
        // Also leaves when there is no user.
        if (UserManager.Current is not { StageInfo.wave: < 1 })
        {
            // He has fought since.
            return;
        }
        // The stage has already moved on: at stage 3 the battle won was that of stage 2, so the
        // key is battle_stage_2_clear. This may leave a group pending for the reward screen, which
        // the next line then treats as closed.
        StartByGameEvent($"battle_stage_{CurrentStage - 1}_clear");
        TryStartPendingGameEventGuide(UiConfig.UiGetReward.name);
        StartByClosedScreen(UiConfig.UiGetReward.name, CurrentStage);
    }

    private void OnUiShown(UiConfigStruct screen)
    {
        NoteReached(GuideNextConditionType.UiOpened, screen.name);
        // Goes before the ordinary search, so that a test guide which starts here leaves
        // StartFirst nothing to find.
        TryStartTestGuide(screen.name);
        StartFirst(GuideTriggerType.EnterUi, row => row.TriggerValue == screen.name && HasWhatItShows(row));
        // A step that waits for another screen stays, but the one that opened may have changed
        // what it points at.
        if (!Hear(GuideTaskCompleteConditionType.UiOpened, GuideNextConditionType.UiOpened, screen.name)
            && CurrentStep is { NextConditionType: (int)GuideNextConditionType.UiOpened })
        {
            RefreshGuideTarget();
        }
        LookAtHallSoon();
    }

    private void OnUiHidden(UiConfigStruct screen)
    {
        (m_lastHiddenUiName, m_lastHiddenUiStage) = (screen.name, CurrentStage);
        if (screen.name == UiConfig.UiGetReward.name || m_pendingGameEventGuideOnUiCloseId > 0)
        {
            Tell($"UiHidden ui={screen.name} stage={m_lastHiddenUiStage} pendingGameEventGuideId={m_pendingGameEventGuideOnUiCloseId} running={IsGuideRunning()}");
        }
        FeatureUnlockManager.Instance.NotifyRewardPopupClosed(screen.name);
        if (IsReward(screen.name) || screen.name == UiConfig.UiGuideMask.name)
        {
            FeatureUnlockManager.Instance.TryPlayPendingUnlockPresentation();
        }
        // A group whose event has already come goes before those that only this closing would
        // start. If it starts at once, the next search finds nothing.
        TryStartPendingGameEventGuide(screen.name);
        StartByClosedScreen(screen.name, m_lastHiddenUiStage);
        Hear(GuideTaskCompleteConditionType.UiClosed, GuideNextConditionType.UiClosed, screen.name);
        LookAtHallSoon();
    }

    private void OnEnterGameScene(int stage, int difficulty)
    {
        m_isGameOver = false;
        TrackStage(stage);
        // An empty value fits any battle. Otherwise it must be a number equal to the stage; text
        // that is no number fits none.
        StartFirst(GuideTriggerType.EnterBattle,
            row => row.TriggerValue.Length == 0 || (int.TryParse(row.TriggerValue, out var wanted) && wanted == stage));
        // The general key is told first, so the one that stays remembered names the stage, such as
        // enter_game_stage_11. A step that begins later is compared with that one.
        NotifyGameEvent(EnterGameSceneEventKey);
        NotifyGameEvent($"enter_game_stage_{stage}");
    }

    private void OnFirstRoundStart() => NotifyGameEvent(FirstRoundStartEventKey);

    private static bool IsReward(string screenName) => screenName == UiConfig.UiGetReward.name || screenName == UiConfig.UiGetShopReward.name;

    /// <summary>Whoever gets by himself to where a guide leads needs it no more.</summary>
    private void NoteReached(GuideNextConditionType how, string what)
    {
        foreach (var group in CsvConfigManager.GetConfig<CsvGuideGroup>().Where(group => GoalOf(group) == (how, what)))
        {
            if (group == m_currentGuideGroup)
            {
                // It is marked as started already. Noting it as seen keeps FinishGuide from
                // letting it come again.
                NoteStepSeen();
            }
            else
            {
                // Marked without having been shown, so that neither a search nor StartGuide begins
                // it later.
                GuideTaskManager.Instance.MarkGuideStarted(group.Key);
            }
        }
    }

    /// <summary>What the player does at the end of a group.</summary>
    private static (GuideNextConditionType How, string What) GoalOf(CsvGuideGroup group) =>
        group.CompleteConditionType == (int)GuideTaskCompleteConditionType.GameEventTriggered
            ? (GuideNextConditionType.GameEventTriggered, group.CompleteConditionValue)
            : StepsOf(group) is [.., var last] ? ((GuideNextConditionType)last.NextConditionType, last.NextConditionValue) : default;

    // ---- search ----

    /// <summary>The first group of a kind that the player has not seen and is ready for; null while another one runs.</summary>
    private CsvGuideGroup? FindFirst(GuideTriggerType trigger, Func<CsvGuideGroup, bool> matches) => IsGuideRunning()
        ? null
        : CsvConfigManager.GetConfig<CsvGuideGroup>().Find(row => row.TriggerType == (int)trigger && row.Key.Length > 0
            && matches(row) && !GuideTaskManager.Instance.HasGuideStarted(row.Key) && HasSeenWhatComesBefore(row));

    private void StartFirst(GuideTriggerType trigger, Func<CsvGuideGroup, bool> matches)
    {
        if (FindFirst(trigger, matches) is { } group)
        {
            StartGuide(group, 0);
        }
    }

    /// <summary>
    /// A group without TriggerUiName starts at once. For one that has it, only the id is kept, and
    /// the group is not yet marked as started.
    /// </summary>
    private void StartByGameEvent(string eventKey)
    {
        if (eventKey.Length == 0 || FindFirst(GuideTriggerType.GameEventTriggered, row => row.TriggerValue == eventKey) is not { } group)
        {
            return;
        }
        Tell($"GameEventMatched guide={group.Key} event={eventKey}");
        if (group.TriggerUiName.Length == 0)
        {
            StartGuide(group, 0);
            return;
        }
        // There is room for one id; a later match takes the place of an earlier one.
        m_pendingGameEventGuideOnUiCloseId = group.ID;
        Tell($"GameEventGuidePending guide={group.Key} event={eventKey} waitUiClose={group.TriggerUiName}");
    }

    private void StartByClosedScreen(string screenName, int stage)
    {
        if (FindFirst(GuideTriggerType.UiClosedWithStage, row => row.TriggerUiName == screenName && row.TriggerStage == stage) is { } group)
        {
            StartOrPassOver(group);
        }
    }

    /// <summary>
    /// Does nothing while a group runs, but keeps the id for a later closing. Another screen than
    /// the awaited one keeps it as well; an unknown group or one that has started drops it.
    /// </summary>
    private void TryStartPendingGameEventGuide(string closedScreen)
    {
        if (m_pendingGameEventGuideOnUiCloseId == 0 || IsGuideRunning())
        {
            return;
        }
        var group = CsvConfigManager.GetConfig<CsvGuideGroup>(m_pendingGameEventGuideOnUiCloseId);
        if (group == null || GuideTaskManager.Instance.HasGuideStarted(group.Key))
        {
            var reason = group == null ? "group_not_found" : "already_started";
            Warn($"PendingGameEventGuideDiscarded guideId={m_pendingGameEventGuideOnUiCloseId} reason={reason}");
            m_pendingGameEventGuideOnUiCloseId = 0;
        }
        else if (group.TriggerUiName == closedScreen)
        {
            Tell($"PendingGameEventGuideReady guide={group.Key} uiClosed={closedScreen}");
            m_pendingGameEventGuideOnUiCloseId = 0;
            StartOrPassOver(group);
        }
        else
        {
            Tell($"PendingGameEventGuideWaiting guide={group.Key} expectedUiClose={group.TriggerUiName} actualUiClose={closedScreen}");
        }
    }

    private void TryStartTestGuide(string screenName)
    {
        if (m_pendingTestGuideId == 0 || IsGuideRunning())
        {
            return;
        }
        if (CsvConfigManager.GetConfig<CsvGuideGroup>(m_pendingTestGuideId) is not { } group)
        {
            Warn($"Pending test guide not found. guideGroupId={m_pendingTestGuideId}");
            m_pendingTestGuideId = 0;
            return;
        }
        // The screen to wait for is that of the first step. If that is empty, a group of the kind
        // EnterUi falls back on the screen that triggers it.
        var page = StepsOf(group).FirstOrDefault()?.PageTarget ?? "";
        if (page.Length == 0 && group.TriggerType == (int)GuideTriggerType.EnterUi)
        {
            page = group.TriggerValue;
        }
        var hasStarted = GuideTaskManager.Instance.HasGuideStarted(group.Key);
        // A group that has started gives up its request whichever screen has opened; otherwise the
        // request lasts until its own screen comes.
        if (hasStarted || page == screenName)
        {
            m_pendingTestGuideId = 0;
        }
        if (!hasStarted && page == screenName)
        {
            StartGuide(group, 0);
        }
    }

    /// <summary>While one group ran, another may have missed its beginning.</summary>
    private void RepeatLastTriggers()
    {
        // An event that came while a group ran reached only that group through Hear, so the search
        // for others is made up for here.
        if (!IsGuideRunning())
        {
            StartByGameEvent(m_lastGameEventKey);
        }
        // Below zero, no screen has been hidden yet or there was no user when it was. If the event
        // has just started a group, this search finds nothing.
        if (m_lastHiddenUiStage >= 0)
        {
            StartByClosedScreen(m_lastHiddenUiName, m_lastHiddenUiStage);
        }
    }

    /// <summary>
    /// Without this, events and screens of one player could start guides for the next who logs in.
    /// A look at the hall already under way then finds an empty list.
    /// </summary>
    private void ForgetTriggers()
    {
        (m_lastGameEventKey, m_lastHiddenUiName, m_lastHiddenUiStage) = ("", "", -1);
        (m_pendingTestGuideId, m_pendingGameEventGuideOnUiCloseId) = (0, 0);
        m_waitingForHall.Clear();
    }
}
