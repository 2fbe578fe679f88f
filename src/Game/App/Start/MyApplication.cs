/*
 * Sets up the managers, subscribes to game and socket events, and only then loads the localized
 * table, whose success starts the connection. From there events drive everything: scene changes go
 * to EnterHall, EnterGame and LeaveGame, socket reports to the handlers of the waiting screen.
 * Update looks at the connection anew in each frame, because a slow reply is noticed by time
 * passing and not by an event. ShowTips and OfferAgain are the dialogs that the other steps use
 * when they cannot simply go on.
 */
namespace Game;

/// <summary>
/// The root of the running game. It starts the services, leads from the loading screen over the login to the hall, switches between
/// hall and battle, and tells the player when the connection makes him wait.
/// </summary>
public sealed partial class MyApplication : Component
{
    private static MyApplication? m_instance;

    /// <summary>Missing before the main scene stands.</summary>
    public static MyApplication? Instance => SceneService.Current(m_instance);

    protected override void Created()
    {
        m_instance = this;
        ZyLog.Log(LogModule.Sys, "game start");
        LoadingManager.Instance.Init();
        InventoryManager.Instance.Init();
        AbilityManager.Instance.Init();
        ActivityQueueManager.Instance.Init();
        ServerPush.Instance.Init();
        RedPointManager.Instance.Init();
        QuestManager.Instance.Init();
        NewDay.Instance.Init();
        OnlineRewardManager.Instance.Init();
        GuideTaskManager.Instance.Init();
        GuideManager.Instance.Init();
        GuideToastManager.Instance.Init();
        FeatureUnlockManager.Instance.Init();
        GuideFeatureProgressRepository.Instance.Init();
        AdManager.Instance.Init();
        ShopManager.Instance.Init();
        SeasonPassManager.Instance.Init();
        GrowthPackManager.Instance.Init();
        DotSystem.Track("app_init");
        AppsFlyerManager.Init();
        IranChannelEvents.AppOpen();
        // Comes before the table is loaded, because the success callback starts the connection,
        // whose first reports would otherwise find no handler.
        RegisterEvent();
        CsvConfigManager.Instance.LoadLocalizedTable(
            null,
            () =>
            {
                // The texts are prepared before connecting, since dialogs about a failed
                // connection take their words from LocalizedUtil.
                LocalizedUtil.Instance.PrepareTextOnly();
                BootstrapSocketAndClientConfig();
            },
            static problem => LoadingManager.Instance.ShowConfigLoadFailed(problem));
    }

    protected override void Update() => UpdateBusinessWaitUi();

    private void RegisterEvent()
    {
        // The two numbers are stage and difficulty, in the order in which EnterGame takes them.
        // BackgroundAdapt and BattleCameraFollow listen to the same event.
        EventManager.addEvent<int, int>(EventName.System_In_GameScene, EnterGame);
        EventManager.addEvent(EventName.System_EnterHall, EnterHall);
        EventManager.addEvent(EventName.System_LeaveGame, LeaveGame);
        EventManager.addEvent(EventName.System_On_LoginComplete, OnLoginComplete);
        EventManager.addEvent(EventName.System_Exit_Game, OnExitGame);

        var socket = SocketManager.Instance;
        socket.OnConnected += OnConnect;
        socket.OnDisconnected += OnDisconnect;
        socket.OnBusinessPendingChanged += OnBusinessPendingChanged;
        socket.OnBusinessMessageSoftTimeout += OnBusinessMessageSoftTimeout;
        socket.OnBusinessMessageTimeout += OnBusinessMessageTimeout;
        socket.OnLateAnswer += OnLateAnswer;
        RegisterProtocolWaitForTypes();
    }

    /// <summary>
    /// While a receipt is being checked, the waiting screen shows the content for payments.
    /// GetCurrentBusinessWaitForType hands the type to OnBusinessPendingChanged.
    /// </summary>
    private static void RegisterProtocolWaitForTypes() =>
        SocketManager.Instance.SetProtocolWaitForType(EventName.Msg_IapReceipt, UiWaitFor.WaitForType.PayRespone);

    private void OnExitGame() => World.Quit();

    private static void ShowTips(string textKey, string confirmKey, Action confirm) =>
        UiTips.ShowNotice(LocalizedUtil.Instance.StringHelper(textKey), LocalizedUtil.Instance.StringHelper(confirmKey), confirm);

    /// <summary>Something that the game cannot go without did not work. Nobody has to start it anew for that.</summary>
    public static void OfferAgain(string problem, Action again) => UiManager.Instance.Show<UiTips>(UiConfig.UITips, tips =>
    {
        // With canClose false the player has to choose: confirm runs the given action again,
        // cancel quits the game.
        tips.SetContent(problem, again, ExitGame, canClose: false);
        tips.SetButtonText(
            cancel: LocalizedUtil.Instance.StringHelper(CommonTextKeys.QuitGame), confirm: LocalizedUtil.Instance.StringHelper(CommonTextKeys.TryAgain));
    });

    /// <summary>
    /// Quits by way of the event, so that other listeners of System_Exit_Game hear of it before or
    /// after OnExitGame ends the program.
    /// </summary>
    private static void ExitGame() => EventManager.sendEvent(EventName.System_Exit_Game);
}
