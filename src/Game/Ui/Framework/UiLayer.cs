namespace Game;

/// <summary>The screens of one layer: all that were loaded so far, and the current ones in the order in which they were shown.</summary>
public sealed class UiLayer
{
    private readonly Dictionary<string, UiBase> m_uiDic = [];

    /// <summary>The last one lies on top. Screens that another one covers stay in it.</summary>
    private readonly List<UiBase> m_layer = [];

    private readonly SceneObject m_root;
    private readonly UiViewType m_layerType;

    /// <summary>A screen may show itself again at the end of its own hide; it is not hidden a second time for that.</summary>
    private readonly HashSet<UiBase> m_hiding = [];

    public UiLayer(SceneObject root, UiViewType layerType)
    {
        m_root = root;
        m_layerType = layerType;
    }

    public SceneObject Root => m_root;

    /// <summary>Keeps a loaded screen, or the one that arrived before it.</summary>
    public UiBase AddUi(UiBase ui)
    {
        if (m_uiDic.TryGetValue(ui.GetUiName(), out var known))
        {
            ui.Object.Destroy();
            ZyLog.LogWarning(LogModule.Sys, string.Format(
                "[UiLayer.AddUi] 重复添加 UI: name={0}, layer={1}。加载完成前被重复调用(竞态),已丢弃多余实例。", ui.GetUiName(), m_layerType));
            return known;
        }
        m_uiDic.Add(ui.GetUiName(), ui);
        ui.SetParent(m_root, m_uiDic.Count);
        return ui;
    }

    public UiBase? GetUi(UiConfigStruct config) => GetUi(config.name);

    public UiBase? GetUi(string uiName) => m_uiDic.GetValueOrDefault(uiName);

    public bool HasUi(UiConfigStruct config) => m_uiDic.ContainsKey(config.name);

    /// <summary>Brings a loaded screen to the top. One that is shown already does not appear anew.</summary>
    public void Show(UiConfigStruct config)
    {
        if (GetUi(config) is not { } ui)
        {
            return;
        }
        m_layer.Remove(ui);
        m_layer.Add(ui);
        ui.Object.MoveToFront();
        if (ui.IsValid())
        {
            ui.Get<FirstGlance>()?.Begin();
        }
        else
        {
            ui.Show();
        }
    }

    public void Hide(UiConfigStruct config)
    {
        if (!HasUi(config) || m_layer.Count == 0)
        {
            return;
        }
        UiBase? ui = m_layer.Find(ui => ui.GetUiName() == config.name);
        if (ui == null)
        {
            ZyLog.LogError(LogModule.Sys, $"ui hide error not find {config.name}");
            return;
        }
        HideOnce(ui);
        if (!ui.IsAlive())
        {
            ZyLog.LogError(LogModule.Sys, $"not find ui name {config.name}");
        }
        if (!ui.IsValid())
        {
            m_layer.Remove(ui);
            ui.ForgetFocus();
        }
    }

    private void HideOnce(UiBase ui)
    {
        if (!ui.IsValid() || !m_hiding.Add(ui))
        {
            return;
        }
        try
        {
            ui.Hide();
        }
        finally
        {
            m_hiding.Remove(ui);
        }
    }

    /// <summary>Hides all others at once and forgets those that were covered.</summary>
    public void HideAllExcept(IReadOnlySet<string> keepUiNames)
    {
        foreach (var ui in m_layer.ToArray())
        {
            if (!keepUiNames.Contains(ui.GetUiName()))
            {
                HideOnce(ui);
            }
        }
        foreach (var ui in m_layer.FindAll(ui => !ui.IsValid() && !keepUiNames.Contains(ui.GetUiName())))
        {
            m_layer.Remove(ui);
            ui.ForgetFocus();
        }
    }

    public void DestroyAllExcept(IReadOnlySet<string> keepUiNames)
    {
        foreach (var ui in m_uiDic.Values.Where(ui => !keepUiNames.Contains(ui.GetUiName())).ToArray())
        {
            m_uiDic.Remove(ui.GetUiName());
            m_layer.Remove(ui);
            ui.Object.Destroy();
        }
    }

    /// <summary>A screen has gone: what lay directly below it comes back if it was covered. What lies deeper waits for its own turn.</summary>
    public void GetFocus(UiConfigStruct config)
    {
        // Short messages stay open for good and cover nothing.
        var below = m_layer.FindLast(ui =>
            ui.GetUiName() != config.name && ui.GetUiName() != UiConfig.UiToast.name && (ui.IsValid() || ui.IsLostFocus()));
        if (below?.IsValid() == false)
        {
            below.GetFocus();
        }
    }

    /// <summary>Makes room for a screen that has just appeared. Two that appear at once must not both give way to each other.</summary>
    public void LostFocus(UiConfigStruct config)
    {
        foreach (var ui in m_layer)
        {
            if (ui.GetUiName() == config.name)
            {
                return;
            }
            if (ui.IsValid() && ui.CanLostFocus())
            {
                ui.LostFocus();
            }
        }
    }
}
