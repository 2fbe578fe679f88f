namespace Game;

/// <summary>
/// Opens, closes and finds screens by their descriptors. A screen is loaded once and then kept. Stands in the main scene on a
/// full-screen object of its own, below which the layers lie.
/// </summary>
public sealed class UiManager : Component
{
    private static UiManager? m_instance;

    private readonly Dictionary<UiViewType, UiLayer> m_uiLayers = [];
    private SceneObject? m_uiRoot;
    private bool m_suppressFocusRestore;
    private bool m_isLoggingOut;

    /// <summary>How many players have logged out. Tells what one of them has asked for from what the next one wants.</summary>
    private int m_logouts;

    /// <summary>For all that stands on the screen itself.</summary>
    public static UiManager Instance => Peek ?? throw new InvalidOperationException("There are no screens without a main scene.");

    /// <summary>For rules, which also work where there are no screens: in battles without a picture, and in tests.</summary>
    public static UiManager? Peek => SceneService.Current(m_instance);

    /// <summary>The camera that sees the interface.</summary>
    public Camera? m_uiCamera { get; private set; }

    public Canvas? m_uiCanvas { get; private set; }

    protected override void Created()
    {
        m_uiCanvas = World.Find("Canvas")?.Get<Canvas>();
        m_uiCamera = m_uiCanvas?.Camera;
        m_uiRoot = m_uiCanvas?.Object.Find("UiRoot");
        if (Peek == null)
        {
            m_instance = this;
            CurrencyFlyManager.EnsureReady();
        }
    }

    /// <summary>Lets screens make room for each other from here on. Called once, when the first bundles are loaded.</summary>
    public void Init()
    {
        CurrencyFlyManager.EnsureReady();
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Show, OnUiShown);
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Hide, OnUiHidden);
    }

    public void Show(UiConfigStruct uiConfig) => Show<UiBase>(uiConfig);

    /// <param name="callback">Fills the screen; it runs when the screen's show has begun. Who names a class that the screen has not gets null.</param>
    public void Show<T>(UiConfigStruct uiConfig, Action<T>? callback = null)
        where T : UiBase
    {
        if (m_isLoggingOut)
        {
            return;
        }
        var layer = GetUiLayer(uiConfig.type);
        if (layer.HasUi(uiConfig))
        {
            layer.Show(uiConfig);
            callback?.Invoke((layer.GetUi(uiConfig) as T)!);
            return;
        }
        Load<T>(
            uiConfig,
            _ => Show(uiConfig, callback),
            // Whoever waits for its end goes on.
            failed: () => EventManager.sendEvent(EventName.System_UI_Hide, uiConfig));
    }

    /// <summary>Has the screen ready without showing it.</summary>
    public void Load<T>(UiConfigStruct config, Action<T>? callback = null, Action? failed = null)
        where T : UiBase
    {
        var layer = GetUiLayer(config.type);
        if (layer.GetUi(config) is { } known)
        {
            callback?.Invoke((known as T)!);
            return;
        }
        var logouts = m_logouts;
        AssetBundleManager.Instance.LoadAsset<Template>(config.bundleName, config.name, template =>
        {
            if (logouts != m_logouts)
            {
                return;
            }
            if (template == null || Create<T>(config, template, layer) is not { } ui)
            {
                failed?.Invoke();
                return;
            }
            var kept = layer.AddUi(ui);
            callback?.Invoke((kept as T)!);
        });
    }

    /// <summary>At once, without the screen's hide action.</summary>
    public void Hide(UiConfigStruct uiConfig) => GetUiLayer(uiConfig.type).Hide(uiConfig);

    /// <summary>The same for a screen that the player may have closed already.</summary>
    public void HideIfOpen(UiConfigStruct uiConfig)
    {
        if (GetUi(uiConfig) is { } ui && (ui.IsValid() || ui.IsLostFocus()))
        {
            Hide(uiConfig);
        }
    }

    /// <summary>Runs once, when the screen has gone; never when the player logs out before.</summary>
    public void AfterHide(UiConfigStruct uiConfig, Action then)
    {
        var logouts = m_logouts;
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Hide, OnHidden);

        void OnHidden(UiConfigStruct hidden)
        {
            var isInTime = logouts == m_logouts;
            if (isInTime && hidden.name != uiConfig.name)
            {
                return;
            }
            EventManager.removeEvent<UiConfigStruct>(EventName.System_UI_Hide, OnHidden);
            if (isInTime)
            {
                then();
            }
        }
    }

    /// <summary>Clears the way to another screen. A page would open behind the popups.</summary>
    public void HidePopups() => Clear([GetUiLayer(UiViewType.Pop)], []);

    /// <summary>Clears the stage: what is hidden here does not come back by itself.</summary>
    public void HideAllExcept(params ReadOnlySpan<UiConfigStruct> keepUiConfigs) => Clear([.. m_uiLayers.Values], NamesOf(keepUiConfigs));

    /// <summary>
    /// The player logs out, and his screens go with him: what they wait for will not come, and the next player shall find nothing of it. What
    /// wants to open because another one closes, or is still being loaded, does not come any more.
    /// </summary>
    public void CloseForLogout(params ReadOnlySpan<UiConfigStruct> keepUiConfigs)
    {
        var keep = NamesOf(keepUiConfigs);
        m_logouts++;
        m_isLoggingOut = true;
        try
        {
            Clear([.. m_uiLayers.Values], keep);
        }
        finally
        {
            m_isLoggingOut = false;
        }
        foreach (var layer in m_uiLayers.Values)
        {
            layer.DestroyAllExcept(keep);
        }
    }

    /// <summary>True while the screen is shown.</summary>
    public bool IsUiValid(UiConfigStruct uiConfig) => GetUi(uiConfig) is { } ui && ui.IsValid();

    /// <summary>True once the screen was loaded.</summary>
    public bool HasUi(UiConfigStruct uiConfig) => GetUiLayer(uiConfig.type).HasUi(uiConfig);

    public UiBase? GetUi(UiConfigStruct uiConfig) => GetUiLayer(uiConfig.type).GetUi(uiConfig);

    /// <summary>A loaded screen of any layer.</summary>
    public UiBase? GetUi(string uiName)
    {
        foreach (var layer in m_uiLayers.Values)
        {
            if (!string.IsNullOrEmpty(uiName) && layer.GetUi(uiName) is { } ui)
            {
                return ui;
            }
        }
        return null;
    }

    public UiLayer GetUiLayer(UiViewType type)
    {
        if (!m_uiLayers.TryGetValue(type, out var layer))
        {
            layer = new UiLayer(CreateLayerRoot(type), type);
            m_uiLayers.Add(type, layer);
        }
        return layer;
    }

    public void GetFocus(UiConfigStruct uiConfig) => GetUiLayer(uiConfig.type).GetFocus(uiConfig);

    public void LostFocus(UiConfigStruct uiConfig) => GetUiLayer(uiConfig.type).LostFocus(uiConfig);

    private static HashSet<string> NamesOf(ReadOnlySpan<UiConfigStruct> configs)
    {
        HashSet<string> names = [];
        foreach (var config in configs)
        {
            if (!string.IsNullOrEmpty(config.name))
            {
                names.Add(config.name);
            }
        }
        return names;
    }

    private void Clear(UiLayer[] layers, HashSet<string> keep)
    {
        m_suppressFocusRestore = true;
        try
        {
            Array.ForEach(layers, layer => layer.HideAllExcept(keep));
        }
        finally
        {
            m_suppressFocusRestore = false;
        }
    }

    // A short message is no screen to go to: what lies below it stays.
    private void OnUiShown(UiConfigStruct uiConfig)
    {
        if (uiConfig.name != UiConfig.UiToast.name)
        {
            LostFocus(uiConfig);
        }
    }

    private void OnUiHidden(UiConfigStruct uiConfig)
    {
        Hide(uiConfig);
        if (!m_suppressFocusRestore)
        {
            GetFocus(uiConfig);
        }
    }

    // Layers come with their first use, in any order, but always lie in the order of their values.
    private SceneObject CreateLayerRoot(UiViewType type)
    {
        var below = m_uiLayers.Keys.Count(other => other < type);
        var root = m_uiRoot == null ? new SceneObject("", Object) : SceneCopy.Make(m_uiRoot, Object, active: true);
        root.Name = type.ToString();
        root.SiblingIndex = below;
        return root;
    }

    private static T? Create<T>(UiConfigStruct config, Template template, UiLayer layer)
        where T : UiBase
    {
        var copy = template.Make(layer.Root, active: true);
        PersianTmpTextInstaller.Ensure(copy);
        try
        {
            var ui = copy.Get<T>() ?? (T)copy.Add(typeof(T));
            ui.Init(config);
            EscapeKey.AddTo(copy);
            if (config.type >= UiViewType.Pop)
            {
                // Pages take the place of others, and nobody steers a hero there.
                copy.Add<FirstGlance>();
            }
            return ui;
        }
        catch (Exception error)
        {
            // One broken screen must not take the game with it.
            ZyLog.LogError(LogModule.Sys, $"[UiManager] {config.name} ({typeof(T).Name}) cannot be used: {error}");
            copy.Destroy();
            return null;
        }
    }
}
