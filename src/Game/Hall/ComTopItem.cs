namespace Game;

/// <summary>One slot of the top bar: how much the player has of a currency, and perhaps a way to more.</summary>
public class ComTopItem : Component, ILocalizedScript
{
    private const int ShopTab = 4;

    [Runtime] public Action? OnAddBtnClick;

    [Authored] private ComTop.TopBarType m_type;

    /// <summary>0 for the item that goes with the type.</summary>
    [Authored] private int m_itemId;

    [Authored] private SceneObject? m_addbtn;
    [Authored] private Label? m_text;
    [Authored] private Image? m_icon;

    protected readonly EventManager.EventHandlerList m_eventList = [];

    /// <summary>What the layout says, once code has chosen another item. A slot may be asked before it was ever shown.</summary>
    private int? m_configuredItemId;

    public ComTop.TopBarType Type => m_type;

    /// <summary>0 for a slot that shows no item.</summary>
    public int ItemId => m_itemId > 0 ? m_itemId : m_type switch
    {
        ComTop.TopBarType.RedDiamond => CurrencyFlyIds.ToItemTid(CurrencyFlyType.RedDiamond),
        ComTop.TopBarType.BlueDiamond => CurrencyFlyIds.ToItemTid(CurrencyFlyType.BlueDiamond),
        _ => 0,
    };

    public static bool IsCurrency(int itemId) => CsvConfigManager.GetConfig<CsvItem>(itemId)?.Type == (int)ItemType.Currency;

    /// <summary>Reads everything anew that the slot shows.</summary>
    public virtual void RefreshInfo()
    {
        var itemId = ItemId;
        if (itemId == 0 || !CheckItem(itemId))
        {
            return;
        }
        SetIcon(itemId);
        UpdateCurrencyText();
        SetAddButtonClick(itemId);
    }

    /// <summary>While a currency flies here, the bar still shows the amount from before.</summary>
    public void UpdateCurrencyText()
    {
        var itemId = ItemId;
        if (m_text == null || itemId == 0)
        {
            return;
        }
        if (CurrencyFlyIds.TryFromItemTid(itemId, out var type)
            && CurrencyFlyManager.Instance?.TryGetDeferredDisplay(type, out var shown) == true)
        {
            m_text.Text = shown.ToString();
            return;
        }
        m_text.Text = BigNumber.FromDouble(GetItemCount(itemId)).ToDisplayString(BigNumberDisplayType.Resource);
    }

    /// <summary>The slot of the player himself keeps to him.</summary>
    public void SetItemId(int itemId)
    {
        if (m_type != ComTop.TopBarType.UserInfo)
        {
            m_configuredItemId ??= m_itemId;
            m_itemId = itemId;
            RefreshInfo();
        }
    }

    public void ResetToConfiguredItem()
    {
        m_itemId = m_configuredItemId ?? m_itemId;
        RefreshInfo();
    }

    /// <summary>Where a flying currency lands.</summary>
    public Box GetFlyTargetRect() => m_icon?.Box ?? Box!;

    public void OnAddBtnClickEvent() => OnAddBtnClick?.Invoke();

    public virtual void OnLanguageChanged(LanguageType language) => UpdateCurrencyText();

    protected override void Created()
    {
        if (m_addbtn != null)
        {
            ButtonEvent.Get(m_addbtn).OnClick(OnAddBtnClickEvent);
        }
        EventManager.addEvent<MessageStruct.CustomUser>(EventName.User_Update_Data, _ => UpdateCurrencyText(), m_eventList);
        EventManager.addEvent(EventName.User_BaseInfo_Changed, UpdateCurrencyText, m_eventList);
        EventManager.addEvent(EventName.User_ItemList_Changed, UpdateCurrencyText, m_eventList);
        RefreshInfo();
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private static int GetItemCount(int itemId) =>
        CurrencyFlyIds.TryFromItemTid(itemId, out var type)
            ? CurrencyFlyManager.GetCurrentDisplayValue(type)
            : UserManager.Current?.GetItemCount(itemId) ?? 0;

    private static void GoToShop(float place)
    {
        EventManager.sendEvent(EventName.ComActionBar_Jump, ShopTab);
        UiShops.OpenRecharge(place);
    }

    private static bool CheckItem(int itemId)
    {
        if (CsvConfigManager.GetConfig<CsvItem>(itemId) is not { } item)
        {
            ZyLog.LogError(LogModule.Sys, $"ComTopItem item config not found, itemId={itemId}");
            return false;
        }
        if (item.Type != (int)ItemType.Currency)
        {
            ZyLog.LogError(LogModule.Sys, $"ComTopItem only supports CsvItem Type=1, itemId={itemId}, type={item.Type}");
            return false;
        }
        return true;
    }

    private void SetIcon(int itemId)
    {
        if (m_icon != null && AssetBundleManager.Instance.GetItemSprite(itemId) is { } sprite)
        {
            m_icon.Sprite = sprite;
        }
    }

    /// <summary>Only rubies and diamonds are for sale: rubies at the top of their page, diamonds at its end.</summary>
    private void SetAddButtonClick(int itemId)
    {
        OnAddBtnClick = CurrencyFlyIds.TryFromItemTid(itemId, out var type) && type != CurrencyFlyType.Exp
            ? () => GoToShop(type == CurrencyFlyType.RedDiamond ? 1 : 0)
            : null;
        m_addbtn?.SetActive(OnAddBtnClick != null);
    }
}
