/*
 * Shows the two sign-in pages in one window and claims their gifts. The tab buttons choose a page
 * through ShowAtdWeek, which keeps its index in current_index, and Refresh redraws everything from
 * the lists held by the current user: page 0 from the daily list, any other from the continuous
 * one. AllRevice sends a claim and only stores a good reply on the user. Redraws come from the
 * events subscribed in Init, a change of page or a new language.
 */
using MessageStruct;

namespace Game;

/// <summary>The daily sign-in: a page that counts every day, and one for days in a row.</summary>
public sealed class UiAttendance : UiBase, ILocalizedScript
{
    private const string DailyKey = "76346b14-1fca-4094-934c-f2417f1dc299";
    private const string ContinuousKey = "87a47d40-bf55-4643-93e9-53a9a4abe2d2";
    private const string AlreadyKey = "dd5febd9-f11f-4ad1-b322-7345f459d58f";

    // What the server says about a day.
    private const int CanReceive = 1;
    private const int Received = 2;

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnRevice;

    /// <summary>In the button's place when there is nothing to claim.</summary>
    [Authored] private SceneObject m_unavailable;
    [Authored] private SceneObject[] m_btns = [];
    [Authored] private Label m_title;

    // One for each day.
    [Authored] private ComItem[] weekItems = [];
    [Authored] private UiRedPoint[] m_redpoint = [];
    [Authored] private SceneObject[] m_lightBox = [];

    private int current_index;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnRevice).OnClick(AllRevice);
        for (var i = 0; i < m_btns.Length; i++)
        {
            // A for loop has a single variable for all its rounds. Without this copy each button
            // would pass the final value of i, which is no valid page.
            var page = i;
            ButtonEvent.Get(m_btns[page]).OnClick(() => ShowAtdWeek(page));
        }
        // The payload is ignored, since Refresh reads the lists from the user; the same handler
        // thus fits either page.
        EventManager.addEvent<List<AtdWeekItem>>(EventName.UI_Normal_Attendance, _ => Refresh(), m_eventList);
        EventManager.addEvent<List<AtdWeekItem>>(EventName.UI_Continuous_Attendance, _ => Refresh(), m_eventList);
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, _ => Refresh(), m_eventList);
        ShowAtdWeek(0);
    }

    public void OnLanguageChanged(LanguageType type) => Refresh();

    private void ShowAtdWeek(int index)
    {
        // Pages are tracked from 1, so index 0 is sent as "page1". Init comes through here too and
        // counts as a view.
        DotSystem.Track("page_view", m_uiName, $"page{index + 1}");
        current_index = index;
        Refresh();
    }

    private void Refresh()
    {
        var isDaily = current_index == 0;
        // Without a user or a list the days are empty: the cells are hidden and there is nothing
        // to claim.
        var days = (isDaily ? UserManager.Current?.NormalAttendance : UserManager.Current?.ContinuousAttendance) ?? [];
        var point = isDaily ? RedPointType.Attendance_Attend_Item : RedPointType.Attendance_ContinueAttend_Item;
        for (var i = 0; i < weekItems.Length; i++)
        {
            weekItems[i].SetVisible(i < days.Count);
            // The count is tested first, which keeps days[i] within range. m_lightBox and
            // m_redpoint are indexed alongside weekItems and need at least its length.
            m_lightBox[i].SetActive(i < days.Count && days[i].is_receive == CanReceive);
            if (i < days.Count)
            {
                ShowDay(weekItems[i], days[i]);
            }
            // Both pages share these badges, so type and day are set again on each redraw before
            // the check.
            m_redpoint[i].SetRedPointType(point);
            m_redpoint[i].SetParams(i);
            RedPointManager.Instance.CheckRedPoint(point, i);
        }
        // The page that is not shown has a badge as well.
        RedPointManager.Instance.CheckRedPoint(isDaily ? RedPointType.Attendance_ContinueAttend : RedPointType.Attendance_Attend);
        m_title.Text = LocalizedUtil.Instance.StringHelper(isDaily ? DailyKey : ContinuousKey);
        for (var page = 0; page < m_btns.Length; page++)
        {
            m_btns[page].Find("look")?.SetActive(page == current_index);
        }
        var canReceive = days.Exists(static day => day.is_receive == CanReceive);
        m_btnRevice.SetActive(canReceive);
        m_unavailable.SetActive(!canReceive);
    }

    private static void ShowDay(ComItem cell, AtdWeekItem day)
    {
        cell.ShowGift(day.item_id, day.rarity, day.num);
        cell.SetText("");
        cell.SetNum(ComItem.GetGiftText(day.item_id, day.num), onlyOneIsShow: true, zeroIsShow: false);
        cell.SetLocked(day.is_receive == Received);
    }

    private void AllRevice()
    {
        // The player may change the page before the reply comes. The copy makes sure that the days
        // are stored for the page that was asked about.
        var page = current_index;
        ZyLog.Log(LogModule.Sys, $"AllRevice:{page}");
        SocketManager.Instance.SendMsg(() => new C_To_S_1015 { cat = page }, reply =>
        {
            // A reply with ret 1 but without a list takes the refusal branch as well.
            if (reply is not { ret: 1, attendance_list: { } days })
            {
                ZyLog.Log(LogModule.Sys, $"{reply.info}今日已签！{reply.ret}");
                UiToast.ShowRefusal(reply.ret, reply.info, reply.info == null ? CommonTextKeys.GeneralError : AlreadyKey);
            }
            else if (page == 0)
            {
                UserManager.Current?.SetNormalAttendanceData(days);
            }
            else
            {
                UserManager.Current?.SetContinuousAttendanceData(days);
            }
        });
    }
}
