using System.Numerics;

namespace Game;

/// <summary>
/// Forgets what an earlier game in this process has left behind. Services come anew by themselves, see <see cref="GameService{T}"/>; what
/// else lives in a static field has a line here.
/// </summary>
public static class FreshStart
{
    /// <summary>The number of the running game among those of this process.</summary>
    internal static int Game { get; private set; }

    public static void Prepare()
    {
        Game++;
        ZyLog.RefreshSettings();
        SettingsManager.Reset();
        ClientEnv.Reset();
        ResourceVersionInfo.Reset();
        AddressablesCatalogUpdater.Reset();
        ContentCatalog.Registered.Clear();
        CsvConfigManager.Reset();
        GameFuncConfig.Reset();
        EventManager.Reset();
        SocketManager.Reset();
        ServerPush.Reset();
        UserManager.ClearAllUserData();
        NativeBridgeInstaller.Reset();
        LocalizedUtil.Reset();
        EscapeKey.Reset();
        InputManager.JoyStick = Vector2.Zero;
        GameManager.Screens = new UiBattleScreens();
        BattleMemory.Forget();
        TowerElectricGrid.ResetGlobalState();
        TowerGoldSummoner.ResetGlobalState();
    }
}
