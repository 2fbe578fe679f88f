namespace Game;

// The ways between login, hall and battle.
public sealed partial class MyApplication
{
    private void OnLoginComplete()
    {
        _businessWaitUiShown = false;
        UiManager.Instance?.Hide(UiConfig.UiWaitFor);
        if (GlobalData.Instance.CurScene == SceneType.Loading)
        {
            EventManager.sendEvent(EventName.System_EnterHall);
        }
    }

    private void EnterHall()
    {
        SceneType before = GlobalData.Instance.CurScene;
        GlobalData.Instance.CurScene = SceneType.Hall;
        SettingsManager.ApplySettings();
        UiManager.Instance!.Show<UiHallMain>(UiConfig.UiHallMain, _ =>
        {
            LoadingManager.Instance.LoadOver();
            if (before != SceneType.Hall)
            {
                ActivityQueueManager.Instance.TryShowActivityQueue(
                    before == SceneType.Game ? ActivityQueueScene.Battle2HallMain : ActivityQueueScene.FirstLogin, null);
            }
        });
    }
}
