/*
 * Shows the merchant's goods page by page and the time left for each page. Init draws the first
 * page at once and asks ShopManager for the sales; OnReceiveTravelSalesInfo stores the answer,
 * renews the three deadlines, rebuilds the current page and starts the countdowns. Buttons,
 * labels, deadlines and shop types all go by the same page index, so their order must agree.
 */
using MessageStruct;

namespace Game;

/// <summary>The travelling merchant: goods for a day, a week and a month, and the time until he brings new ones.</summary>
public sealed class UiOperaList : UiBase, ILocalizedScript
{
    private const string NewGoodsKey = "40616af1-d611-4ba8-8c8b-1e9f000c708a";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_operaRoot;
    [Authored] private SceneObject m_operaItem;

    // One for each page: its button with the child "look", and what the merchant says.
    [Authored] private SceneObject[] m_btns = [];
    [Authored] private Label[] m_timeTipText = [];
    [Authored] private ScrollView m_scrollbar;

    private Rows<UiOpera> m_goods;
    private S_To_C_1018 m_msgInfo;
    private int current_index;

    // One for each page, too.
    private Deadline[] m_newGoods = new Deadline[3];
    private Countdown[] m_countdowns;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        m_goods = new(m_operaItem, m_operaRoot);
        // The deadline is looked up at each call, so the countdowns keep working when an answer
        // replaces the whole array.
        m_countdowns = [.. m_timeTipText.Select((label, page) => new Countdown(
            () => m_newGoods[page].Left,
            left => label.Text = LocalizedUtil.Instance.StringHelper(NewGoodsKey, TimeText.Words(left)),
            static () => ShopManager.Instance.GetTravelSalesInfo(force: true)))];
        for (var i = 0; i < m_btns.Length; i++)
        {
            // Each handler needs its own copy: the loop variable is shared, and after the loop
            // every button would ask for the page m_btns.Length.
            var page = i;
            ButtonEvent.Get(m_btns[page]).OnClick(() =>
            {
                ShowOperaByIndex(page, isForce: false);
                DotSystem.Track("page_view", m_uiName, $"page{page + 1}");
            });
        }
        EventManager.addEvent<S_To_C_1018>(EventName.Shop_TravelSalesChanged, OnReceiveTravelSalesInfo, m_eventList);
        EventManager.addEvent(EventName.Shop_Reset, static () => ShopManager.Instance.GetTravelSalesInfo(force: false), m_eventList);
        // Forced, because current_index is 0 already and the call would otherwise return without
        // drawing.
        ShowOperaByIndex(0, isForce: true);
        ShopManager.Instance.GetTravelSalesInfo(force: false);
    }

    public void OnLanguageChanged(LanguageType type) => ShowOperaByIndex(current_index, isForce: true);

    protected override void OnShow()
    {
        base.OnShow();
        Open();
    }

    /// <param name="isForce">Builds the page that is shown anew, where it is.</param>
    private void ShowOperaByIndex(int index, bool isForce)
    {
        if (index == current_index && !isForce)
        {
            return;
        }
        current_index = index;
        // Page 0 takes the rows of type Opera, page 1 those of Opera + 1, and so on. Without a
        // list of sales each row counts as bought 0 times.
        m_goods.Show(
            CsvConfigManager.GetConfig<CsvShop>().Where(row => row.ShopType == index + (int)ProductType.Opera),
            (cell, row) => cell.Init(row, m_msgInfo.travel_sales_info?.Find(bought => bought.id == row.ID).count ?? 0));
        for (var page = 0; page < m_btns.Length; page++)
        {
            m_btns[page].Find("look")?.SetActive(page == index);
            m_timeTipText[page].Object.SetActive(page == index);
        }
        // Only a change of page pops the goods in and scrolls up; a rebuild after an answer or a
        // new language leaves the player where he was.
        if (!isForce)
        {
            Open();
        }
    }

    private void OnReceiveTravelSalesInfo(S_To_C_1018 answer)
    {
        m_msgInfo = answer;
        // The order fixes the pages: 0 is daily, 1 weekly, 2 monthly.
        m_newGoods = [new(answer.daily_time), new(answer.weekly_time), new(answer.monthly_time)];
        ShowOperaByIndex(current_index, isForce: true);
        Array.ForEach(m_countdowns, countdown => countdown.Start(this));
    }

    /// <summary>Begins at the top, where the goods pop in.</summary>
    private void Open()
    {
        UiSequentialPopupAnimator.Play(m_operaRoot.Children, interval: 0.05f);
        World.Layout.Rebuild(m_operaRoot);
        m_scrollbar.ShowTop();
    }
}
