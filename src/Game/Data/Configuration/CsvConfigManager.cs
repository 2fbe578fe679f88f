namespace Game;

/// <summary>Holds all configuration tables until the program ends. Rows are shared: whoever gets one leaves it as it is.</summary>
public sealed partial class CsvConfigManager : Manager<CsvConfigManager>
{
    private static TableStore m_tables = new(new TableLog());
    private static bool m_mainTablesLoaded;

    /// <param name="progress">Receives after each table how many are done, and of how many.</param>
    /// <param name="complete">Runs when every table is there, with the server's patches applied.</param>
    public void Load(Action<int, int>? progress, Action? complete, Action<string>? failed) =>
        LoadBundle(AssetBundleName.CsvConfig, progress, failed, () =>
        {
            m_mainTablesLoaded = true;
            TryApplyPendingPatches();
            complete?.Invoke();
        });

    public void LoadLocalizedTable(Action<int, int>? progress, Action? complete, Action<string>? failed) =>
        LoadBundle(AssetBundleName.Localized_Table, progress, failed, () => complete?.Invoke());

    /// <summary>Null when there is no such row.</summary>
    public static T? GetConfig<T>(int id)
        where T : CsvDataBase => m_tables.Find<T>(id);

    /// <summary>A new list of all rows in the order of their table.</summary>
    public static List<T> GetConfig<T>()
        where T : CsvDataBase => [.. m_tables.Rows<T>()];

    public static CsvTower? GetConfig(int towerType, int towerLevel) => GetConfig<CsvTower>(towerType + towerLevel);

    /// <summary>The wave rows that a stage plays; none for an unknown stage.</summary>
    public static List<CsvLevelWave> GetConfig(int stage) =>
        GetConfig<CsvGameStage>(stage) is { } row
            ? [.. m_tables.Rows<CsvLevelWave>().Where(wave => wave.Stage == row.StageTemplate)]
            : [];

    /// <summary>Hero pieces that the step to a level takes; more than anybody has when there is no such step.</summary>
    public static int GetHeroUpgradeCost(int targetLevel, int rarity) =>
        GetConfig<CsvExp>(targetLevel)?.HeroCost(rarity) ?? int.MaxValue;

    /// <summary>Tower pieces that the step to a level takes; more than anybody has when there is no such step.</summary>
    public static int GetTowerUpgradeCost(int targetLevel, int rarity) =>
        GetConfig<CsvExp>(targetLevel)?.TowerCost(rarity) ?? int.MaxValue;

    /// <summary>A column whose name is put together at run time, such as Reward_2; null when there is none.</summary>
    public static object? GetValueByName(CsvDataBase target, string name) => RowClass.Of(target.GetType()).Find(name)?.Get(target);

    public static int GetHighestTowerLevel(int itemId) => m_tables.HighestTowerLevel(itemId);

    internal static void Reset()
    {
        m_tables = new TableStore(new TableLog());
        m_mainTablesLoaded = false;
        m_appliedPatchVersion = null;
        m_pendingPatchVersion = null;
        m_pendingPatches = null;
    }

    /// <summary>Reads tables up to the first that cannot be read. Those before it stay.</summary>
    internal static bool TryLoadCsvBundle(AssetBundleName label, LocalBundle? bundle, Action<int, int>? progress, Action<string>? failed)
    {
        if (bundle == null)
        {
            return FailCsvLoad(label, "bundle is null", failed);
        }
        var assets = bundle.GetAllAsset();
        if (assets.Length == 0)
        {
            return FailCsvLoad(label, "bundle has no csv assets", failed);
        }
        for (var i = 0; i < assets.Length; i++)
        {
            if (assets[i] is not TextAsset table)
            {
                return FailCsvLoad(label, $"asset {i} is not a text asset: {LocalBundle.NameOf(assets[i])}", failed);
            }
            if (RowClass.Named(table.Name) == null)
            {
                return FailCsvLoad(label, $"csv class not found: {table.Name}", failed);
            }
            try
            {
                m_tables.Load(new TableText(table.Name, table.Text));
            }
            catch (FormatException error)
            {
                return FailCsvLoad(label, $"parse csv failed: {table.Name}, error={error.Message}\n{error.StackTrace}", failed);
            }
            progress?.Invoke(i + 1, assets.Length);
        }
        return true;
    }

    private static bool FailCsvLoad(AssetBundleName label, string reason, Action<string>? failed)
    {
        var message = $"[CsvConfigManager] Load failed. bundle={label}, reason={reason}";
        ZyLog.LogError(LogModule.Sys, message);
        failed?.Invoke(message);
        return false;
    }

    private void LoadBundle(AssetBundleName label, Action<int, int>? progress, Action<string>? failed, Action complete)
    {
        var bundleFailed = false;
        StartRoutine(AssetBundleManager.Instance.LoadAssetBundle(label, OnBundleLoaded, OnBundleError));

        void OnBundleError(string message)
        {
            bundleFailed = true;
            failed?.Invoke(message);
        }

        // Also called after an error, without a bundle.
        void OnBundleLoaded(LocalBundle? bundle)
        {
            if (!bundleFailed && TryLoadCsvBundle(label, bundle, progress, failed))
            {
                complete();
            }
        }
    }

    private sealed class TableLog : ITableLog
    {
        public void Note(string message) => ZyLog.Log(LogModule.CsvHotLoad, message, "yellow");

        public void Warn(string message) => ZyLog.LogWarning(LogModule.CsvHotLoad, message);

        public void Error(string message) => ZyLog.LogError(LogModule.CsvHotLoad, message);
    }
}
