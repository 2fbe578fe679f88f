/*
 * OnLoginComplete runs after the first login and after later ones, and the current scene decides
 * what follows. On the loading screen LeaveLoadingScreen tries the test guide, then the opening
 * guide, and else sends System_EnterHall; the two Try methods return true when they have taken
 * over the way on. In a stage, a login ends the battle as a network error unless one of the
 * exceptions holds. In the hall the player stays where he is.
 */
namespace Game;

// Where a login leads: most players into the hall, new ones into their first stage.
public sealed partial class MyApplication
{
    /// <summary>
    /// Key of the guide group in the CsvGuideGroup table that decides whether the opening story is
    /// told.
    /// </summary>
    private const int OpeningGuideId = 101;

    private void OnLoginComplete()
    {
        _businessWaitUiShown = false;
        HideWaitScreen();
        if (!ClientEnv.GetTestPay())
        {
            StartStore();
        }
        // A login repeated in the hall or in a stage does not reload the guide progress.
        if (GlobalData.Instance.CurScene == SceneType.Loading)
        {
            GuideFeatureProgressRepository.Instance.ReloadAfterUserDataReady();
        }
        FeatureUnlockManager.Instance.ReconcileUnlocksByCurrentProgress();
        // A reward that got lost with the line comes with the next push, whenever that is.
        FeatureUnlockManager.Instance.NotifyRewardPopupSkipped();
        // During a stage the late reward is left alone; a login completed outside one fetches it.
        if (LoginManager.Instance.HasLateReward && GlobalData.Instance.CurScene != SceneType.Game)
        {
            BattleEnd.FetchReward(isDoubled: false);
        }
        switch (GlobalData.Instance.CurScene)
        {
            // The guard itself calls LoginNotice. When there is none, or it returns null, the next
            // case leaves the screen at once.
            case SceneType.Loading when GlobalData.Instance.LoginNotice?.Invoke() is { } notice:
                // Cleared before the notice shows, so a second login meanwhile does not show it
                // again but leaves the screen directly.
                GlobalData.Instance.LoginNotice = null;
                UiTips.ShowNotice(notice, buttonText: "", LeaveLoadingScreen);
                break;
            case SceneType.Loading:
                LeaveLoadingScreen();
                break;
            // The server has forgotten a battle whose player was away.
            case SceneType.Game when !IsBattleNetworkSilent && !IsGameRevivalShowing && !IsGameRewardShowing:
                // Not sent while the battle is network-silent or the revival or reward is showing.
                EventManager.sendEvent(EventName.Game_Over, GameOverState.NetErrorQuit);
                break;
        }
    }

    /// <summary>Without a store the player can still play.</summary>
    private static void StartStore()
    {
        // Catches everything, because an exception here would end OnLoginComplete before it
        // reaches the choice of scene, and the player would stay on the loading screen.
        try
        {
            IapProductManager.Instance.Init();
            IapProductManager.Instance.TryRestorePurchases();
        }
        catch (Exception error)
        {
            ZyLog.LogError(LogModule.Sys, $"[IAP] Init 失败: {error}");
        }
    }

    private static void LeaveLoadingScreen()
    {
        // While the player read, the game may have logged in once more.
        if (GlobalData.Instance.CurScene == SceneType.Loading && !TryEnterTestGuideOnLoginComplete() && !TryEnterGuide101OnLoginComplete())
        {
            EventManager.sendEvent(EventName.System_EnterHall);
        }
    }

    /// <summary>For developers: begins with the guide that GlobalData.TestGuideID names.</summary>
    private static bool TryEnterTestGuideOnLoginComplete()
    {
        var groupId = GlobalData.Instance.TestGuideID;
        // 0 means that no test guide is set; the usual way follows.
        if (groupId == 0)
        {
            return false;
        }
        if (CsvConfigManager.GetConfig<CsvGuideGroup>(groupId) is not { } group)
        {
            ZyLog.LogWarning(LogModule.Guide, $"[Guide] LoginComplete test guide group not found. groupId={groupId}");
            return false;
        }
        // A guide that is not triggered by entering a battle begins from the hall. True is
        // returned so that the opening guide is not tried as well.
        if (group.TriggerType != (int)GuideTriggerType.EnterBattle)
        {
            EventManager.sendEvent(EventName.System_EnterHall);
            return true;
        }
        // The trigger value is text: "7" starts stage 7, while "0", "-2" or "abc" start stage 1.
        StartStage(int.TryParse(group.TriggerValue, out var stage) && stage > 0 ? stage : 1);
        return true;
    }

    private static bool TryEnterGuide101OnLoginComplete()
    {
        if (GlobalData.Instance.SkipFirstStage)
        {
            return false;
        }
        if (CsvConfigManager.GetConfig<CsvGuideGroup>(OpeningGuideId) is not { } group)
        {
            ZyLog.LogWarning(LogModule.Guide, $"[Guide] LoginComplete guide group not found. groupId={OpeningGuideId}");
            return false;
        }
        // Without user data it cannot be told whether the player is new, so he goes to the hall
        // and the guide is not marked.
        if (UserManager.Current is not { } user)
        {
            ZyLog.LogWarning(LogModule.Guide, $"[Guide] LoginComplete user data missing. guideKey={group.Key}");
            return false;
        }
        if (GuideTaskManager.Instance.HasGuideStarted(group.Key))
        {
            return false;
        }
        // Only a player in the first lesson, with wave below 1 and level at most 1, gets the
        // story. Wave 1, level 2 or missing stage info leads to the hall, and the guide is marked
        // as started so that later logins stop at the check above.
        if (user.StageInfo is not { stage: StageIds.FirstLesson, wave: < 1 } || user.GetLevel() > 1)
        {
            GuideTaskManager.Instance.MarkGuideStarted(group.Key);
            return false;
        }
        TellOpeningStory(static () => StartStage(StageIds.FirstLesson));
        // TellOpeningStory only registers what comes after the story, so the battle assets are
        // prepared without waiting for its end.
        LoadingManager.Instance.PrepareBattleAssets();
        return true;
    }

    private static void TellOpeningStory(Action then)
    {
        // The settings that were opened on the loading screen would come back at its end.
        UiManager.Instance.HidePopups();
        // The stage starts from the finished action, after the story window is hidden; nothing
        // else here calls then.
        UiManager.Instance.Show<UiGuideOpening>(UiConfig.UiGuideOpening, story => story.SetOpeningFinishedAction(() =>
        {
            UiManager.Instance.Hide(UiConfig.UiGuideOpening);
            ZyLog.Log(LogModule.Guide, "开场动画,播放完毕");
            then();
        }));
    }

    /// <summary>
    /// A refused stage leads to the hall; without that the player would be left on the loading
    /// screen.
    /// </summary>
    private static void StartStage(int stage) =>
        GameManager.Instance.StartLesson(stage, refused: static () => EventManager.sendEvent(EventName.System_EnterHall));
}
