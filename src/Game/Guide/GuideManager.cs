/*
 * Runs one group of steps at a time, from StartGuide through BeginStep and AdvanceStep to
 * FinishGuide. A step is first current and then activated, once its start condition is met; only
 * then is it shown, by the finger at once or by the mask a frame later, and only then does Hear
 * let events end it. Group, steps, index and activation flag belong together: StartGuide fills
 * them and BecomeIdle empties them. What has been started, seen and finished is kept by
 * GuideTaskManager. A step already done when it is shown moves on within the same call, so one
 * call may run through several steps.
 */
namespace Game;

/// <summary>
/// Leads the player through something new, one group of steps at a time. A group runs once in a player's life; what starts it is in a
/// file of its own.
/// </summary>
public sealed partial class GuideManager : Manager<GuideManager>
{
    /// <summary>Ends the first lesson: the player has walked.</summary>
    public const string FingerHelperCompleteEventKey = "guide_touch_move_hold";

    private CsvGuideGroup? m_currentGuideGroup;
    private List<CsvGuideStep> m_currentSteps = [];
    /// <summary>
    /// A position in m_currentSteps, not the StepIndex of the table: rows with the indexes 10, 20
    /// and 30 have the positions 0, 1 and 2. It is -1 while no group runs.
    /// </summary>
    private int m_currentStepIndex = -1;

    /// <summary>The step no longer waits for its beginning.</summary>
    private bool m_isCurrentStepActivated;

    /// <summary>
    /// Waits for the next frame to show the mask; null when no such wait is pending.
    /// </summary>
    private Routine? m_display;
    /// <summary>
    /// Set when a battle ends and cleared by the next battle or a logout. In between ShowFinger
    /// shows nothing.
    /// </summary>
    private bool m_isGameOver;

    /// <summary>
    /// Null for -1 and for a position past the last step, which is how AdvanceStep notices the end.
    /// </summary>
    private CsvGuideStep? CurrentStep => m_currentSteps.ElementAtOrDefault(m_currentStepIndex);

    public override void Init()
    {
        base.Init();
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Show, OnUiShown, m_eventList);
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Hide, OnUiHidden, m_eventList);
        EventManager.addEvent<int, int>(EventName.System_In_GameScene, OnEnterGameScene, m_eventList);
        EventManager.addEvent(EventName.Game_First_Round_Start, OnFirstRoundStart, m_eventList);
        EventManager.addEvent<GameOverState>(EventName.Game_Over, OnGameOver, m_eventList);
        EventManager.addEvent(EventName.System_Logout, ClearForLogout, m_eventList);
    }

    public bool IsGuideRunning() => m_currentGuideGroup != null;

    /// <summary>The battle has ended.</summary>
    public bool IsGameOver() => m_isGameOver;

    /// <summary>The group that runs now, or an empty text.</summary>
    public string GetCurrentGuideKey() => m_currentGuideGroup?.Key ?? "";

    /// <summary>-1 while none runs.</summary>
    public int GetCurrentStepIndex() => m_currentStepIndex;

    public void StartGuide(int guideGroupId, int startStepIndex)
    {
        if (CsvConfigManager.GetConfig<CsvGuideGroup>(guideGroupId) is { } group)
        {
            StartGuide(group, startStepIndex);
        }
        else
        {
            Warn($"guide group not found: {guideGroupId}");
        }
    }

    /// <summary>Takes the place of a group that runs. One that the player has seen does not start again.</summary>
    public void StartGuide(CsvGuideGroup group, int startStepIndex)
    {
        if (GuideTaskManager.Instance.HasGuideStarted(group.Key))
        {
            Tell($"StartSkippedAlreadyStarted guide={group.Key}");
            return;
        }
        var steps = StepsOf(group);
        // Leaves before anything is marked or replaced, so a group without steps neither counts as
        // started nor disturbs the one that runs.
        if (steps.Count == 0)
        {
            Warn($"guide steps not found: {group.Key}");
            return;
        }
        m_currentGuideGroup = group;
        m_currentSteps = steps;
        // Kept within the list: with three steps, 7 becomes 2 and -1 becomes 0.
        m_currentStepIndex = Math.Clamp(startStepIndex, 0, steps.Count - 1);
        Tell($"Started guide={group.Key} groupId={group.ID} stepCount={steps.Count} startStepIndex={m_currentStepIndex}");
        TrackStart(group.Key);
        // Must come before BeginStep, which can run the group to its end in the same call.
        // RepeatLastTriggers would then search again and could find this group if it were not
        // marked.
        GuideTaskManager.Instance.MarkGuideStarted(group.Key);
        GuideTaskManager.Instance.SetCurrentGuide(group.Key);
        GuideTaskManager.Instance.SetCurrentStep(group.Key, m_currentStepIndex);
        EventManager.sendEvent(EventName.Guide_Group_Start, group.Key);
        BeginStep();
    }

    /// <summary>On to the next step, or to the end after the last one.</summary>
    public void AdvanceStep()
    {
        if (!IsGuideRunning())
        {
            return;
        }
        // Sent before the index moves, so that listeners get the step that has ended.
        EventManager.sendEvent(EventName.Guide_Step_Finish, GetCurrentGuideKey(), m_currentStepIndex);
        m_currentStepIndex++;
        if (CurrentStep == null)
        {
            FinishGuide();
            return;
        }
        GuideTaskManager.Instance.SetCurrentStep(GetCurrentGuideKey(), m_currentStepIndex);
        BeginStep();
    }

    public void FinishGuide()
    {
        if (!IsGuideRunning())
        {
            return;
        }
        // Stops a wait for the next frame as well, so the mask does not appear after the group has
        // ended.
        HideStep();
        // Taken now because BecomeIdle empties it.
        var guideKey = GetCurrentGuideKey();
        // A group that ends before any of it was noted as seen may get another chance, depending
        // on its trigger.
        if (!GuideTaskManager.Instance.HasSeenCurrent)
        {
            LetComeAgain(m_currentGuideGroup!);
        }
        // Coming from AdvanceStep, the index is already past the last step: with three steps,
        // listeners hear 2 from there and 3 from here. When a group ends early, it is the step
        // that was current.
        EventManager.sendEvent(EventName.Guide_Step_Finish, guideKey, m_currentStepIndex);
        GuideTaskManager.Instance.MarkGuideFinished(guideKey);
        // Must come before the triggers are repeated, since FindFirst finds nothing while a group
        // runs.
        BecomeIdle();
        RepeatLastTriggers();
    }

    /// <summary>The player cannot do what the step asks for. Nobody is kept from playing by that.</summary>
    public void GiveUp(string reason)
    {
        // Written before FinishGuide, which clears the key and the step named here.
        Warn($"{reason}, abort guide. key={GetCurrentGuideKey()} step={m_currentStepIndex} page={CurrentStep?.PageTarget} field={CurrentStep?.TargetField}");
        // If the page is closed, nothing is noted here, and FinishGuide may let the group come
        // again.
        if (IsOpen(CurrentStep?.PageTarget ?? ""))
        {
            // He would not be able to the next time either.
            NoteStepSeen();
        }
        FinishGuide();
    }

    /// <summary>What the step points at is before the player's eyes, and he can reach it.</summary>
    public void NoteStepSeen() => GuideTaskManager.Instance.MarkCurrentSeen();

    /// <summary>What a step points at may be there now, or have moved.</summary>
    public void RefreshGuideTarget()
    {
        // The finger has no target on the mask to look for again.
        if (!IsFingerStep(CurrentStep))
        {
            (UiManager.Instance.GetUi(UiConfig.UiGuideMask) as UiGuideMask)?.RefreshTarget();
        }
    }

    private static List<CsvGuideStep> StepsOf(CsvGuideGroup group) =>
        [.. CsvConfigManager.GetConfig<CsvGuideStep>().Where(step => step.GroupId == group.ID).OrderBy(static step => step.StepIndex)];

    private static bool IsFingerStep(CsvGuideStep? step) => step?.PageTarget == UiConfig.UiFingerHelper.name;

    private static bool IsOpen(string screenName) => UiManager.Instance.GetUi(screenName)?.IsValid() == true;

    private static void Tell(string text) => ZyLog.Log(LogModule.Guide, $"[Guide] {text}");

    private static void Warn(string text) => ZyLog.LogWarning(LogModule.Guide, $"[Guide] {text}");

    // ---- one step ----

    private void BeginStep()
    {
        // Cleared before the old step is hidden, so that nothing heard meanwhile is taken as the
        // end of the new one. If its start condition is not met, the step stays hidden and
        // NotifyGameEvent tries again with the next event.
        m_isCurrentStepActivated = false;
        HideStep();
        TryActivateStep();
    }

    private void TryActivateStep()
    {
        if (CurrentStep is not { } step || m_isCurrentStepActivated)
        {
            return;
        }
        // Compared with the last event, even one told before this step began, as long as no other
        // came after it. An empty key does not start such a step, even if its own value is empty.
        if (step.StartConditionType == (int)GuideStepStartConditionType.GameEventTriggered
            && (m_lastGameEventKey.Length == 0 || m_lastGameEventKey != step.StartConditionValue))
        {
            return;
        }
        // Set before listeners are told, so that a call coming back from them does not activate
        // the step twice.
        m_isCurrentStepActivated = true;
        EventManager.sendEvent(EventName.Guide_Step_Start, GetCurrentGuideKey(), m_currentStepIndex);
        if (IsFingerStep(step))
        {
            // A finger step counts as seen as soon as it is activated.
            NoteStepSeen();
            ShowFinger();
            AdvanceIfDone(step);
        }
        else
        {
            m_display?.Stop();
            m_display = StartRoutine(ShowStepNextFrame(step));
        }
    }

    /// <summary>What has just opened finds its place by then.</summary>
    private IEnumerator<Wait> ShowStepNextFrame(CsvGuideStep step)
    {
        yield return Wait.Frame;
        // The wait is over. Cleared so that a HideStep reached from the calls below does not stop
        // the routine that is running it.
        m_display = null;
        // The group may have moved on during that frame. LeaveIfTargetIsOff stands last because it
        // can itself skip the step or end the group, which must not hit a step that came later.
        if (step != CurrentStep || !m_isCurrentStepActivated || LeaveIfTargetIsOff(step))
        {
            yield break;
        }
        HideFinger();
        UiManager.Instance.Show<UiGuideMask>(UiConfig.UiGuideMask, mask => mask.ShowGuide(new GuideStepVisualData(step)));
        AdvanceIfDone(step);
    }

    /// <summary>
    /// True means that the step has been left and must not be shown. Only a target that was found
    /// but is inactive counts; one that is not found yet gives false, and the mask is shown all the
    /// same. So does an inactive one whose FailAction is neither to skip nor to abort.
    /// </summary>
    private bool LeaveIfTargetIsOff(CsvGuideStep step)
    {
        if (GuideUiLocator.FindTarget(step.PageTarget, step.TargetField, step.NodePath) is not { IsActive: false })
        {
            return false;
        }
        switch ((GuideFailAction)step.FailAction)
        {
            case GuideFailAction.SkipCurrentStep:
                Warn($"target inactive, skip step. key={GetCurrentGuideKey()} step={m_currentStepIndex} page={step.PageTarget} field={step.TargetField}");
                AdvanceStep();
                return true;
            case GuideFailAction.AbortCurrentGuide:
                GiveUp("target inactive");
                return true;
            default:
                return false;
        }
    }

    private void ShowFinger()
    {
        if (!m_isGameOver)
        {
            UiManager.Instance.Show<UiFingerHelper>(UiConfig.UiFingerHelper);
        }
    }

    /// <summary>The player may have done already what the step asks for.</summary>
    private void AdvanceIfDone(CsvGuideStep step)
    {
        // Looks at how things stand now, not at what happened: a screen that was not open at all
        // counts as closed. Other conditions give false and wait until AdvanceStep is called.
        var isDone = (GuideNextConditionType)step.NextConditionType switch
        {
            GuideNextConditionType.GameEventTriggered => m_lastGameEventKey.Length > 0 && m_lastGameEventKey == step.NextConditionValue,
            GuideNextConditionType.UiClosed => !IsOpen(step.NextConditionValue),
            GuideNextConditionType.UiOpened => IsOpen(step.NextConditionValue),
            _ => false,
        };
        if (isDone)
        {
            AdvanceStep();
        }
    }

    /// <summary>Something happened that may end the step or the whole group.</summary>
    /// <returns>False when it is not what they wait for.</returns>
    private bool Hear(GuideTaskCompleteConditionType completes, GuideNextConditionType advances, string value)
    {
        if (CurrentStep is not { } step || !m_isCurrentStepActivated)
        {
            return false;
        }
        // The group goes before the step: a value that fits both ends the whole group, and the
        // steps left are not shown.
        if (m_currentGuideGroup!.CompleteConditionType == (int)completes && m_currentGuideGroup.CompleteConditionValue == value)
        {
            FinishGuide();
            return true;
        }
        if (step.NextConditionType == (int)advances && step.NextConditionValue == value)
        {
            AdvanceStep();
            return true;
        }
        return false;
    }

    private void HideStep()
    {
        m_display?.Stop();
        m_display = null;
        var screens = UiManager.Instance;
        if (screens.GetUi(UiConfig.UiGuideMask) is UiGuideMask mask && mask.IsValid())
        {
            mask.HideGuide();
            screens.Hide(UiConfig.UiGuideMask);
        }
        HideFinger();
    }

    private static void HideFinger() => UiManager.Instance.HideIfOpen(UiConfig.UiFingerHelper);

    /// <summary>
    /// Also tells listeners that the mask is gone, whether or not one was open.
    /// </summary>
    private void BecomeIdle()
    {
        m_currentGuideGroup = null;
        m_currentSteps = [];
        m_currentStepIndex = -1;
        m_isCurrentStepActivated = false;
        EventManager.sendEvent(EventName.Guide_Mask_Hide);
    }

    private void OnGameOver(GameOverState state)
    {
        // Set first, because the event told below may lead on to another finger step, which must
        // not show the finger any more.
        m_isGameOver = true;
        // With the battle over, the player cannot walk any more. The step is ended as if he had,
        // through NotifyGameEvent, so that whatever else waits for this key hears it too.
        if (CurrentStep is { } step
            && (IsFingerStep(step) || (step.NextConditionType == (int)GuideNextConditionType.GameEventTriggered
                && step.NextConditionValue == FingerHelperCompleteEventKey)))
        {
            NotifyGameEvent(FingerHelperCompleteEventKey);
        }
        HideFinger();
    }

    /// <summary>
    /// Does not go through FinishGuide: the group is not marked as finished or unseen, and no
    /// remembered trigger starts another one.
    /// </summary>
    private void ClearForLogout()
    {
        HideStep();
        ForgetTriggers();
        m_isGameOver = false;
        BecomeIdle();
    }
}
