namespace Game;

/// <summary>Opens screens, and pages inside them, by the numbers that tables and buttons know them by.</summary>
public sealed class PageJumpUtil
{
    private readonly Dictionary<int, PageJumpData> m_uiDic = [];

    private PageJumpUtil()
    {
        foreach (var row in CsvConfigManager.GetConfig<CsvPageJump>())
        {
            if (UiConfig.Find(row.Target) is not { } screen
                || !m_uiDic.TryAdd(row.ID, new PageJumpData(screen, row.Page, row.Func, row.FeatureKey)))
            {
                ZyLog.LogError(LogModule.Sys, $"CsvPageJump {row.ID}: '{row.Target}' is no screen, or the number stands there twice.");
            }
        }
    }

    public static PageJumpUtil Instance => GameService<PageJumpUtil>.Get(static () => new PageJumpUtil());

    /// <summary>What is still locked stays so, and says when it opens.</summary>
    /// <param name="callback">Gets the screen once it is shown on its page.</param>
    public void JumpTo(int id, Action<UiBase>? callback = null)
    {
        if (!TryGet(id, out var jump) || IsLocked(jump.FeatureKey))
        {
            return;
        }
        UiManager.Instance.HidePopups();
        if (jump.UiConfig.name == UiConfig.UiStageSelect.name && GameManager.Instance.TryStartLesson())
        {
            return;
        }
        UiManager.Instance.Show<UiBase>(jump.UiConfig, screen =>
        {
            ApplyJumpParams(screen, jump);
            callback?.Invoke(screen);
        });
    }

    /// <summary>Empty for a number that nobody has given.</summary>
    public UiConfigStruct GetConfig(int id) => TryGet(id, out var jump) ? jump.UiConfig : default;

    public static void ApplyJumpParams(UiBase ui, PageJumpData jumpData)
    {
        if (jumpData.Page >= 0 && ui is IPageJumpTarget target)
        {
            target.Goto(jumpData.Page, Math.Max(jumpData.Func, 0));
        }
    }

    private static bool IsLocked(string featureKey)
    {
        var isLocked = featureKey.Length > 0 && !FeatureUnlockManager.Instance.IsFeatureInteractable(featureKey);
        if (isLocked)
        {
            FeatureUnlockManager.Instance.TellLocked(featureKey);
        }
        return isLocked;
    }

    private bool TryGet(int id, out PageJumpData jump)
    {
        var isKnown = m_uiDic.TryGetValue(id, out jump);
        if (!isKnown)
        {
            ZyLog.LogError(LogModule.Sys, "不存在的配置");
        }
        return isKnown;
    }

    /// <param name="Page">Below 0: the screen opens as it likes.</param>
    /// <param name="FeatureKey">Empty for what is always open.</param>
    public readonly record struct PageJumpData(UiConfigStruct UiConfig, int Page, int Func, string FeatureKey);
}
