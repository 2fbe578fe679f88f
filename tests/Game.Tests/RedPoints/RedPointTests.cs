/*
 * Checks the tree of red points: how a count is worked out, how it climbs to the parents, and how
 * UiRedPoint badges display it. The tests put mails and attendance days into the user data, call
 * CheckRedPoint and compare the events told. User data alone moves no badge here; a check has to
 * follow each change.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class RedPointTests
{
    private readonly UiScene _scene = new();
    private readonly List<string> _told = [];

    public RedPointTests()
    {
        // Listens before the profile is set, so the exact lists below also prove that neither the
        // profile nor Init announces anything. The text reads type, first extra value in brackets
        // if there is one, then count.
        EventManager.addEvent<RedPointType, bool, int, object[]?>(
            EventName.RedPoint_StateChanged, (type, _, count, extra) => _told.Add($"{type}{(extra == null ? "" : $"[{extra[0]}]")} {count}"));
        // Of the days only the two with state 1 count, and two of the three mails, so the tree
        // holds 2 + 2 = 4.
        SetProfile(mails: [0, 1, 2], days: [2, 1, 0, 1]);
    }

    private static void SetProfile(int[] mails, int[] days) => UserManager.SetUserData(new CustomUser
    {
        email = [.. mails.Select(static state => new MsgEmail { state = state })],
        attendance_normal = [.. days.Select(static state => new AtdWeekItem { is_receive = state })],
    });

    [Fact]
    public void A_change_climbs_to_the_root_and_a_logout_clears_what_was_lit()
    {
        RedPointManager.Instance.Init();
        RedPointManager.Instance.CheckRedPoint(RedPointType.Menu_Mail);
        Assert.Equal(["Menu_Mail 2", "HallMain_Menu 2", "ComActionBar_Base 4", "Root 4"], _told);
        _told.Clear();
        RedPointManager.Instance.CheckRedPoint(RedPointType.Menu_Mail);
        // A node is told at each check, but its parent only hears of it when the count differs
        // from the last one. Here it is 2 again, so the climb ends at once.
        Assert.Equal(["Menu_Mail 2"], _told);
        _told.Clear();
        // One day has changed: its own count may be the same, the sum above it is counted again.
        RedPointManager.Instance.CheckRedPoint(RedPointType.Attendance_Attend_Item, 7);
        RedPointManager.Instance.CheckRedPoint(RedPointType.Attendance_Attend_Item, 1);
        // A check with an extra value goes on to the parent in any case. Day 7 does not exist and
        // gives 0; the climb then ends at ComActionBar_Base, whose 4 is unchanged. Day 1 is the
        // index from zero, with state 1.
        Assert.Equal(["Attendance_Attend_Item[7] 0", "Attendance_Attend 2", "HallMain_Attendance 2", "ComActionBar_Base 4", "Attendance_Attend_Item[1] 1", "Attendance_Attend 2"], _told);
        _told.Clear();
        EventManager.sendEvent(EventName.System_Logout);
        // Six types were lit, and one single day, Attendance_Attend_Item[1]. Day 7 stood at 0 and
        // needs no clearing.
        Assert.Equal(6 + 1, _told.Count);
        Assert.All(_told, static line => Assert.EndsWith(" 0", line));
    }

    [Fact]
    public void Every_badge_hangs_in_the_tree()
    {
        foreach (var type in Enum.GetValues<RedPointType>())
        {
            RedPointManager.Instance.CheckRedPoint(type);
        }
        Assert.DoesNotContain(_scene.Lines, static line => line.Contains("红点树中没有"));
        // An unknown type gives 0 and a log line instead of an exception. It comes after the check
        // above, which demands that no such line exists yet.
        Assert.Equal(0, RedPointManager.Instance.CheckRedPoint((RedPointType)999));
        Assert.Contains(_scene.Lines, static line => line.Contains("红点树中没有999类型"));
    }

    [Fact]
    public void A_badge_shows_its_own_thing_only()
    {
        var badges = _scene.Read("badges", """
            <Object rect="0 0 400 400">
              <Object name="all"><UiRedPoint redpointType="Attendance_Attend_Item" countText="#all/count"/><Object name="count"><Label/></Object></Object>
              <Object name="day"><UiRedPoint redpointType="Attendance_Attend_Item" isCheckOnAwake="false"/></Object>
            </Object>
            """).Make(_scene.Canvas.Object, active: true);
        var (all, day) = (badges.Find("all")!, badges.Find("day")!);
        // The day badge does not check on awake because it learns which day it stands for only
        // here.
        day.Get<UiRedPoint>()!.SetParams(1);
        Assert.Equal("2", all.Find("count")!.Get<Label>()!.Text);

        SetProfile(mails: [], days: [2, 2, 0, 0]);
        RedPointManager.Instance.CheckRedPoint(RedPointType.Attendance_Attend_Item, 1);
        // No day has state 1 any more, but the check named day 1. The badge for all days keeps its
        // old state until a check without an extra value reaches it.
        Assert.Equal((true, false), (all.ActiveSelf, day.ActiveSelf));
        RedPointManager.Instance.CheckRedPoint(RedPointType.Attendance_Attend_Item);
        Assert.False(all.ActiveSelf);
    }

    [Fact]
    public void Whoever_takes_over_a_badge_decides_what_it_does()
    {
        var badge = _scene.Read("badge", """
            <Object rect="0 0 40 40"><UiRedPoint redpointType="Menu_Mail" countText="#count"/><Object name="count"><Label/></Object></Object>
            """).Make(_scene.Canvas.Object, active: true).Get<UiRedPoint>()!;
        List<string> calls = [];
        badge.SetCallback(isActive => calls.Add($"{isActive}"));
        badge.ApplyState(false, 0);
        badge.SetCallback((isActive, count) => calls.Add($"{isActive} {count}"));
        badge.ApplyState(true, 150);
        // The second callback replaces the first, otherwise the first would have noted "True" as
        // well. It gets the full 150, while the label stops at 99. Without a callback the badge
        // hides its object again.
        Assert.Equal(["False", "True 150"], calls);
        Assert.Equal("99", badge.Object.Find("count")!.Get<Label>()!.Text);
        badge.ClearCallback();
        badge.ApplyState(false, 0);
        Assert.False(badge.Object.ActiveSelf);
    }
}
