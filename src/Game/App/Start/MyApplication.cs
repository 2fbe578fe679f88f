namespace Game;

/// <summary>The root of the running game: starts its services, leads from the loading screen to the hall and quits.</summary>
public sealed partial class MyApplication : Component
{
    private bool _waitingForClientConfig;

    protected override void Created()
    {
        ZyLog.Log(LogModule.Sys, "game start");
        LoadingManager.Instance.Init();
        ServerPush.Instance.Init();
        DotSystem.Track("app_init");
        RegisterEvent();
        CsvConfigManager.Instance.LoadLocalizedTable(null, OnTextsLoaded, LoadingManager.Instance.ShowConfigLoadFailed);
    }

    private void RegisterEvent()
    {
        EventManager.addEvent(EventName.System_EnterHall, EnterHall);
        EventManager.addEvent(EventName.System_On_LoginComplete, OnLoginComplete);
        EventManager.addEvent(EventName.System_Exit_Game, World.Quit);
        SocketManager.Instance.OnConnected += OnConnect;
    }

    private void OnTextsLoaded()
    {
        LocalizedUtil.Instance.PrepareTextOnly();
        BootstrapSocketAndClientConfig();
    }

    private void BootstrapSocketAndClientConfig()
    {
        _waitingForClientConfig = true;
        SocketManager.Instance.TryConnect();
    }

    private void OnConnect()
    {
        if (_waitingForClientConfig)
        {
            _waitingForClientConfig = false;
            ChannelManager.Instance.FetchClientConfig(
                () => ChannelManager.Instance.ApplyClientConfigUpdates(
                    () => LoadingManager.Instance.Load(() => LoginManager.Instance.Login(-1))));
        }
    }

    private void OnLoginComplete()
    {
        if (GlobalData.Instance.CurScene == SceneType.Loading)
        {
            EventManager.sendEvent(EventName.System_EnterHall);
        }
    }

    private void EnterHall()
    {
        GlobalData.Instance.CurScene = SceneType.Hall;
        SettingsManager.ApplySettings();
        UiManager.Instance!.Show<UiHallMain>(UiConfig.UiHallMain, _ => LoadingManager.Instance.LoadOver());
    }
}
