/*
 * Switches its own object on or off by asking whether the offer of its type can be had right now.
 * Created ties Refresh to the events that may change the answer, and Init can set another type and
 * asks again. The handlers stay until the component is destroyed, so a hidden button can come
 * back.
 */
using MessageStruct;

namespace Game;

/// <summary>Shows a button of the hall for as long as its offer stands.</summary>
public sealed class ComFunctionEntryActivity : Component
{
    [Authored] private FunctionEntryActivityType m_functionType = FunctionEntryActivityType.NoAds;

    private readonly EventManager.EventHandlerList m_eventList = [];

    public void Init(FunctionEntryActivityType type)
    {
        m_functionType = type;
        Refresh();
    }

    /// <summary>
    /// NoAds shows only while the user's NoAds value is 0. Without a user that offer and
    /// FirstRecharge are hidden, as is None.
    /// </summary>
    public void Refresh() => Object.SetActive(m_functionType switch
    {
        FunctionEntryActivityType.NoAds => UserManager.Current is { NoAds: 0 },
        FunctionEntryActivityType.FirstRecharge => UserManager.Current != null && ShopManager.Instance.GetFirstRechargButtonState(),
        FunctionEntryActivityType.GrowthPack => GrowthPackManager.Instance.HasAvailablePacks,
        _ => false,
    });

    protected override void Created()
    {
        // Hides outright, whatever the managers still hold at that moment.
        EventManager.addEvent(EventName.System_Logout, () => Object.SetActive(false), m_eventList);
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => Refresh(), m_eventList);
        EventManager.addEvent(EventName.User_Equity_Changed, Refresh, m_eventList);
        EventManager.addEvent(EventName.System_On_LoginComplete, Refresh, m_eventList);
        EventManager.addEvent<S_To_C_1033>(EventName.Shop_FirstRechargeChanged, _ => Refresh(), m_eventList);
        EventManager.addEvent(EventName.Shop_Reset, Refresh, m_eventList);
        EventManager.addEvent(EventName.GrowthPack_Changed, Refresh, m_eventList);
        Refresh();
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();
}
