using System.Globalization;

namespace Game;

/// <summary>
/// Knows the language of the game. Chooses it at the first start, answers with its texts and pictures, and tells everybody when it
/// changes.
/// </summary>
public sealed partial class LocalizedUtil
{
    /// <summary>The preference that holds the chosen <see cref="LanguageType"/>. The language screen writes it before it switches.</summary>
    public const string LocalizedPrefsKey = "Localized";

    private readonly Dictionary<string, string> m_localizedDic = [];
    private readonly Dictionary<string, string> m_localizedScriptDic = [];
    private readonly Dictionary<string, string> m_localizedTableDic = [];

    private LocalizedUtil()
    {
        if (!Storage.Preferences.Has(LocalizedPrefsKey))
        {
            ChooseAnew();
        }
        m_CurrentLanguage = (LanguageType)Storage.Preferences.GetInt(LocalizedPrefsKey);
        if (!IsLanguageSupported(m_CurrentLanguage))
        {
            m_CurrentLanguage = ChooseAnew();
        }
        LastReady = m_CurrentLanguage;
        CsvDataBase.Translate = TranslateCell;
        BigNumber.GetUnitType = () => m_CurrentLanguage is LanguageType.ZH_CN or LanguageType.ZH_TW
            ? BigNumberUnitType.TenThousand
            : BigNumberUnitType.Thousand;
    }

    /// <summary>What no line break parts.</summary>
    public static WholeWords WholeWords { get; } =
        new(BuiltInAssets.GetText("WholeWords.txt")!.Split(default(char[]), StringSplitOptions.RemoveEmptyEntries));

    public static LocalizedUtil Instance => GameService<LocalizedUtil>.Get(static () => new LocalizedUtil());

    public LanguageType m_CurrentLanguage { get; private set; }

    /// <summary>True while the texts belong to the current language.</summary>
    public bool IsTextReady { get; private set; }

    /// <summary>True while the pictures of the current language are loaded too.</summary>
    public bool IsReady { get; private set; }

    /// <summary>The last one whose pictures have come; the one chosen before where none have yet.</summary>
    public LanguageType LastReady { get; private set; }

    /// <summary>Enough to show texts before anything else is loaded.</summary>
    public void PrepareTextOnly() => RefreshLocalizedText();

    /// <summary>Loads the chosen language at the start, when no screen has written anything yet.</summary>
    public void Init(Action? complete, Action<string>? failed) => LoadLanguage(m_CurrentLanguage, notifyScripts: false, complete, failed);

    /// <summary>The caller has stored the choice already.</summary>
    public void SwitchLanguage(LanguageType type, Action<string>? failed = null)
    {
        if (type == m_CurrentLanguage)
        {
            return;
        }
        ZyLog.Log(LogModule.Asset, $"<color=cyan>多语言已切换：</color>{type}");
        LoadLanguage(type, notifyScripts: true, failed: failed);
    }

    /// <summary>The texts change at once; everybody is told when the pictures are there too.</summary>
    /// <param name="notifyScripts">True to have screens write their own texts again.</param>
    public void LoadLanguage(LanguageType type, bool notifyScripts, Action? complete = null, Action<string>? failed = null)
    {
        IsReady = false;
        IsTextReady = false;
        m_CurrentLanguage = type;
        RefreshLocalizedText();
        var label = Enum.Parse<AssetBundleName>($"Localized_{type}");
        var bundles = AssetBundleManager.Instance;
        var loadFailed = false;
        bundles.StartRoutine(bundles.LoadAssetBundle(label, OnBundleLoaded, OnBundleError));

        void OnBundleError(string message)
        {
            loadFailed = true;
            failed?.Invoke(message);
        }

        // Also called after an error, without a bundle.
        void OnBundleLoaded(LocalBundle? bundle)
        {
            if (loadFailed)
            {
                return;
            }
            if (bundle == null)
            {
                failed?.Invoke($"多语言图片资源包加载失败：{label}");
                return;
            }
            if (type != m_CurrentLanguage)
            {
                // The player has chosen another one meanwhile, which brings its own pictures.
                complete?.Invoke();
                return;
            }
            IsReady = true;
            LastReady = type;
            ZyLog.Log(LogModule.Asset, $"已加载对应多语言 AB 包：{label}");
            EventManager.sendEvent(EventName.Language_Switching, type);
            if (notifyScripts)
            {
                NotifyScripts();
            }
            complete?.Invoke();
        }
    }

    /// <summary>Empty when the key has no text, so that a screen keeps what it was built with.</summary>
    public string GetLocalizedTextContent(string key)
    {
        if (m_localizedDic.Count == 0)
        {
            return "";
        }
        if (m_localizedDic.TryGetValue(key, out var text))
        {
            return text;
        }
        ZyLog.LogWarning(LogModule.Asset, $"无效的预制体多语言 Guid:{key}");
        return "";
    }

    /// <summary>A text that code shows, with the values in its places {0}, {1} and so on. The key itself when it has no text.</summary>
    public string StringHelper(string key, params string[] values)
    {
        if (m_localizedScriptDic.TryGetValue(key, out var text) && text.Length > 0)
        {
            return string.Format(CultureInfo.InvariantCulture, WithLineBreaks(text), values);
        }
        ZyLog.LogWarning(LogModule.Asset, $"无效的脚本多语言 Guid:{key}");
        return WithLineBreaks(FastFormatter.FastFormat(key, values));
    }

    /// <summary>The text of a cell of the other tables. The key itself when it has none.</summary>
    public string GetCsvLocalized(string key)
    {
        if (m_localizedTableDic.TryGetValue(key, out var text))
        {
            return text;
        }
        ZyLog.LogWarning(LogModule.Asset, $"无效的表格多语言 Guid:{key}");
        return key;
    }

    /// <summary>Null where a picture has no words in it or the language is still on its way.</summary>
    public Sprite? GetLocalizedImageSprite(string name) =>
        AssetBundleManager.Instance.GetLocalizedUISprite(m_CurrentLanguage.ToString(), name);

    public List<ILocalizedScript> FindAllInterfaceInstances()
    {
        var scripts = World.Current.FindAll<ILocalizedScript>();
        ZyLog.Log(LogModule.Asset, $"ILocalizedScript instance count:{scripts.Count}");
        return scripts;
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset()
    {
        m_supportedLanguages = null;
        CsvDataBase.Translate = null;
        BigNumber.GetUnitType = static () => BigNumberUnitType.Thousand;
    }

    private static string WithLineBreaks(string text) => text.Replace("\\n", "\n");

    public static FontFamily FontOf(LanguageType language) => language switch
    {
        LanguageType.ZH_TW => FontFamily.Traditional,
        LanguageType.FA_IR => FontFamily.Persian,
        _ => FontFamily.Simplified,
    };

    private static LanguageType ChooseAnew()
    {
        var chosen = GetInitialLanguage();
        Storage.Preferences.Set(LocalizedPrefsKey, (int)chosen);
        return chosen;
    }

    private string TranslateCell(string key, string cell)
    {
        // Newer texts may have words for an empty cell, but nobody misses them.
        if (cell.Length == 0)
        {
            return m_localizedTableDic.GetValueOrDefault(key, "");
        }
        var text = GetCsvLocalized(key);
        return text.Length == 0 || text == key ? cell : text;
    }

    private void RefreshLocalizedText()
    {
        Refresh<CsvLocalizedText>(m_localizedDic);
        Refresh<CsvLocalizedScript>(m_localizedScriptDic);
        Refresh<CsvLocalizedTable>(m_localizedTableDic);
        World.Current.Fonts.WholeWords = WholeWords;
        World.Current.Fonts.Preferred = FontOf(m_CurrentLanguage);
        World.Current.ReadsFromRight = m_CurrentLanguage == LanguageType.FA_IR;
        IsTextReady = true;
    }

    private void Refresh<T>(Dictionary<string, string> texts)
        where T : LocalizedRow
    {
        texts.Clear();
        foreach (var row in CsvConfigManager.GetConfig<T>())
        {
            texts.TryAdd(row.Guid, row.GetText(m_CurrentLanguage));
        }
    }

    // One screen's fault must not leave the others in the old language.
    private void NotifyScripts()
    {
        foreach (var script in FindAllInterfaceInstances())
        {
            try
            {
                script.OnLanguageChanged(m_CurrentLanguage);
            }
            catch (Exception error)
            {
                ZyLog.LogError(LogModule.Asset, $"{script.GetType().Name} cannot change its language: {error}");
            }
        }
    }
}
