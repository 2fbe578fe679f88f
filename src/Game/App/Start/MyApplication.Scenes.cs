/*
 * Moves the player between hall and battle in answer to events that RegisterEvent subscribes.
 * EnterGame first loads the battle's assets and goes on in EnterGameAfterBattleLoaded, which sets
 * the scene, swaps the screens and starts the opening animation. LeaveGame only clears the battle
 * away, and EnterHall opens the hall. CurScene links them: EnterHall reads its old value to tell a
 * return from battle from a first login.
 */
namespace Game;

// The ways between login, hall and battle.
public sealed partial class MyApplication
{
    /// <summary>What belongs to a battle and closes with it.</summary>
    private static readonly UiConfigStruct[] m_battleScreens =
    [
        UiConfig.UiGameMain, UiConfig.UiGameSetting, UiConfig.UiTowerExplain2, UiConfig.UiTowerExplain1, UiConfig.UiTowerExplain3, UiConfig.UiHeroInfo,
        UiConfig.UIBattleBuff, UiConfig.UiBossReward, UiConfig.UiExtraGains, UiConfig.UiGameRevival,
    ];

    private void EnterHall()
    {
        // Must be read before the next line overwrites it, because the callback below decides by
        // the scene the player came from.
        var before = GlobalData.Instance.CurScene;
        GlobalData.Instance.CurScene = SceneType.Hall;
        SettingsManager.ApplySettings();
        FeatureUnlockManager.Instance.ReconcileUnlocksByCurrentProgress();
        UiManager.Instance.Show<UiHallMain>(UiConfig.UiHallMain, _ =>
        {
            LoadingManager.Instance.LoadOver();
            if (before == SceneType.Loading)
            {
                GuideManager.Instance.CatchUpOnLastReward();
            }
            if (StoreReviewManager.HasPendingRequest)
            {
                StartStoreReview();
            }
            else if (before != SceneType.Hall)
            {
                // Coming from Game picks Battle2HallMain, coming from Loading picks FirstLogin.
                // The unlock presentation goes along as the callback, so the return keeps it from
                // being played a second time below.
                ActivityQueueManager.Instance.TryShowActivityQueue(
                    before == SceneType.Game ? ActivityQueueScene.Battle2HallMain : ActivityQueueScene.FirstLogin,
                    FeatureUnlockManager.Instance.TryPlayPendingUnlockPresentation);
                return;
            }
            // The store's question waits for them.
            FeatureUnlockManager.Instance.TryPlayPendingUnlockPresentation();
        });
        UiManager.Instance.Show<UiWindowBottomBar>(UiConfig.UiWindowBottomBar);
    }

    private void EnterGame(int stage, int difficulty)
    {
        // A refusal leaves scene and screens as they are, since CurScene changes only after the
        // assets have loaded.
        if (!GameManager.Instance.TryBeginBattleAssetLoading(stage))
        {
            return;
        }
        LoadingManager.Instance.LoadBattleAssets(
            () => EnterGameAfterBattleLoaded(stage, difficulty),
            static _ => GameManager.Instance.TurnBack("battle asset load failed"));
    }

    private void EnterGameAfterBattleLoaded(int stage, int difficulty)
    {
        LoadingManager.Instance.LoadOver();
        GlobalData.Instance.CurScene = SceneType.Game;
        // The settings, for example, open on the loading screen too.
        UiManager.Instance.HidePopups();
        UiManager.Instance.Hide(UiConfig.UiHallMain);
        UiManager.Instance.Hide(UiConfig.UiWindowBottomBar);
        GameManager.Instance.Enter(stage, difficulty, () =>
        {
            UiManager.Instance.Show<UiGameMain>(UiConfig.UiGameMain, screen => screen.StartRoutine(PlayEnterAnimationAfterSettle()));
            if (!GlobalData.IsGuideStage(stage))
            {
                DotSystem.Track("level_start", stage.ToString(), difficulty.ToString());
            }
            AudioManager.Instance?.PlayMusic(AudioClipName.GetBattleMusic(), isLoop: true);
        });
    }

    /// <summary>The frames after a load may be long; the player would miss half of the animation.</summary>
    private IEnumerator<Wait> PlayEnterAnimationAfterSettle()
    {
        const float longFrame = 0.1f;
        // Waits at least one frame, then as long as frames stay long: after a step of 0.25 s it
        // waits again, after one of 0.02 s the animation starts.
        do
        {
            yield return Wait.Frame;
        }
        while (Clock.Step > longFrame);
        GameManager.Instance.PlayEnterAnimation();
    }

    /// <summary>
    /// CurScene stays as it is here. Were it changed, EnterHall could no longer tell that the
    /// player comes from a battle.
    /// </summary>
    private void LeaveGame()
    {
        GlobalData.Instance.SetNormalSpeed();
        Array.ForEach(m_battleScreens, UiManager.Instance.HideIfOpen);
        GameManager.Instance.Destroy();
        GameManager.Instance.ResetBattleEntryFlow("left battle");
        GuideManager.Instance.NotifyGameEvent("leave_game");
        GlobalData.Instance.SkipBossReward = false;
        GlobalData.Instance.SkipBuff = false;
        GlobalData.Instance.GodMode = false;
    }
}
