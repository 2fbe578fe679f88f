using MessageStruct;

namespace Game;

/// <summary>The travelling merchant: goods for a day, a week and a month, and the time until he brings new ones.</summary>
public sealed class UiOperaList : UiBase, ILocalizedScript
{
    private const string DaysKey = "4034ef13-8aed-4121-a770-b3918a7fe494";
    private const string HoursKey = "b4f52a28-1d85-4208-911a-bc474a7072aa";
    private const string NewGoodsKey = "40616af1-d611-4ba8-8c8b-1e9f000c708a";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_operaRoot;
    [Authored] private SceneObject m_operaItem;

    // One for each page: its button with the child "look", and what the merchant says.
    [Authored] private SceneObject[] m_btns = [];
    [Authored] private Label[] m_timeTipText = [];
    [Authored] private ScrollView m_scrollbar;

    /// <summary>Pages whose end was noted; each asks for new goods once.</summary>
    private readonly bool[] m_expiryRefreshRequested = new bool[3];

    private Rows<UiOpera> m_goods;
    private S_To_C_1018 m_msgInfo;
    private int current_index;
    private double m_countdownReceivedAt;
    private Routine? m_countdown;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        m_goods = new(m_operaItem, m_operaRoot);
        for (var i = 0; i < m_btns.Length; i++)
        {
            var page = i;
            ButtonEvent.Get(m_btns[page]).OnClick(() =>
            {
                ShowOperaByIndex(page, isForce: false);
                DotSystem.Track("page_view", m_uiName, $"page{page + 1}");
            });
        }
        EventManager.addEvent<S_To_C_1018>(EventName.Shop_TravelSalesChanged, OnReceiveTravelSalesInfo, m_eventList);
        EventManager.addEvent(EventName.Shop_Reset, static () => ShopManager.Instance.GetTravelSalesInfo(force: false), m_eventList);
        ShowOperaByIndex(0, isForce: true);
        ShopManager.Instance.GetTravelSalesInfo(force: false);
    }

    public void OnLanguageChanged(LanguageType type)
    {
        ShowOperaByIndex(current_index, isForce: true);
        RefreshCountdownTexts();
    }

    protected override void OnShow()
    {
        base.OnShow();
        Open();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_countdown?.Stop();
    }

    /// <param name="isForce">Builds the page that is shown anew, where it is.</param>
    private void ShowOperaByIndex(int index, bool isForce)
    {
        if (index == current_index && !isForce)
        {
            return;
        }
        current_index = index;
        m_goods.Show(
            CsvConfigManager.GetConfig<CsvShop>().Where(row => row.ShopType == index + (int)ProductType.Opera),
            (cell, row) => cell.Init(row, m_msgInfo.travel_sales_info?.Find(bought => bought.id == row.ID).count ?? 0));
        for (var page = 0; page < m_btns.Length; page++)
        {
            m_btns[page].Find("look")?.SetActive(page == index);
            m_timeTipText[page].Object.SetActive(page == index);
        }
        if (!isForce)
        {
            Open();
        }
    }

    private void OnReceiveTravelSalesInfo(S_To_C_1018 answer)
    {
        m_msgInfo = answer;
        m_countdownReceivedAt = Clock.RealTime;
        ShowOperaByIndex(current_index, isForce: true);
        m_countdown?.Stop();
        m_countdown = GlobalCoroutineManager.Instance.StartGlobalCoroutine(CountDown());
    }

    private IEnumerator<Wait> CountDown()
    {
        while (RefreshCountdownTexts())
        {
            yield return Wait.RealSeconds(1);
        }
    }

    /// <summary>False when no page has time left.</summary>
    private bool RefreshCountdownTexts()
    {
        if (m_msgInfo.ret != 1)
        {
            return false;
        }
        var elapsed = (int)(Clock.RealTime - m_countdownReceivedAt);
        int[] left = [m_msgInfo.daily_time - elapsed, m_msgInfo.weekly_time - elapsed, m_msgInfo.monthly_time - elapsed];
        var mustAsk = false;
        for (var page = 0; page < left.Length; page++)
        {
            mustAsk |= left[page] <= 0 && !m_expiryRefreshRequested[page];
            m_expiryRefreshRequested[page] = left[page] <= 0;
            m_timeTipText[page].Text = LocalizedUtil.Instance.StringHelper(NewGoodsKey, FormatTime(Math.Max(0, left[page])));
        }
        if (mustAsk)
        {
            ShopManager.Instance.GetTravelSalesInfo(force: true);
        }
        return Array.Exists(left, static seconds => seconds > 0);
    }

    private static string FormatTime(int seconds)
    {
        var time = TimeSpan.FromSeconds(seconds);
        string[] parts = [time.Hours.ToString(), time.Minutes.ToString(), time.Seconds.ToString()];
        return time.Days == 0
            ? LocalizedUtil.Instance.StringHelper(HoursKey, parts)
            : LocalizedUtil.Instance.StringHelper(DaysKey, [time.Days.ToString(), .. parts]);
    }

    /// <summary>Begins at the top, where the goods pop in.</summary>
    private void Open()
    {
        UiSequentialPopupAnimator.Play(m_operaRoot.Children, interval: 0.05f);
        World.Layout.Rebuild(m_operaRoot);
        m_scrollbar.ShowTop();
    }
}
