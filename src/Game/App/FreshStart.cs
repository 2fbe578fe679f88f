namespace Game;

/// <summary>Forgets what an earlier game in this process has left behind. Every service that lives in a static field has a line here.</summary>
public static class FreshStart
{
    public static void Prepare()
    {
        ZyLog.RefreshSettings();
        GlobalData.Reset();
        SettingsManager.Reset();
        ClientEnv.Reset();
        ChannelManager.Reset();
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
        InventoryManager.Reset();
        HeroManager.Reset();
        AbilityManager.Reset();
        ShopManager.Reset();
        SeasonPassManager.Reset();
        IapProductManager.Reset();
        RedPointManager.Reset();
        PageJumpUtil.Reset();
        RankManager.Reset();
        LocalizedUtil.Reset();
        BattleMemory.Forget();
        TowerElectricGrid.ResetGlobalState();
        TowerGoldSummoner.ResetGlobalState();
    }
}
