/*
 * Checks the player's profile in UserData and how UserManager hands out the current one. The
 * constructor runs before each test case: it resets the static services, loads a small experience
 * table and redirects the log into _lines. Tests that listen to events write into the same list,
 * so one comparison covers the texts and their order.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class UserDataTests
{
    private readonly List<string> _lines = [];

    public UserDataTests()
    {
        StaticServices.Reset();
        // Exp is the total needed for a level, not the step from the one before: 100 opens level
        // 2, 300 level 3, 1000 level 5.
        TestTables.Load(("CsvExp", "ID,Exp\nint,long\n1,0\n2,100\n3,300\n4,600\n5,1000\n"));
        Log.Write = (_, text, _) => _lines.Add(text);
    }

    /// <summary>
    /// A received count wins; without one the local count stays, even where the expected one
    /// differs (3 against 4 gives 3). A missing expected count is a difference too, logged as an
    /// empty remote.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 5, 5, null)]
    [InlineData(3, 3, null, 3, null)]
    [InlineData(3, null, 5, 5, "[Sys] 用户红钻数据不符！local=3,remote=,newcount=5")]
    [InlineData(3, 4, null, 3, "[Sys] 用户红钻数据不符！local=3,remote=4,newcount=")]
    public void The_server_s_count_holds_and_a_difference_is_logged(int local, int? expected, int? received, int result, string? warning)
    {
        UserData user = new();
        user.SetData(new CustomUser { red_diamond = local });
        EventManager.addEvent(EventName.User_BaseInfo_Changed, () => _lines.Add("changed"));
        user.SetRedDiamond(expected, received);
        Assert.Equal(result, user.RedDiamond);
        Assert.Equal(warning == null ? ["changed"] : [warning, "changed"], _lines);
    }

    [Theory]
    [InlineData(-1, 1)]
    [InlineData(299, 2)]
    [InlineData(300, 3)]
    [InlineData(9999, 5)]
    public void The_level_follows_from_all_experience(long exp, int level)
    {
        UserData user = new();
        user.SetData(new CustomUser { exp = exp });
        Assert.Equal(level, user.GetLevel());
    }

    [Fact]
    public void Each_level_gained_is_reported_once()
    {
        ScriptedShell shell = new() { Answer = static _ => NativeBridge.ResultAccepted };
        NativeBridge.Shell = shell;
        NativeBridge.EnsureExists();
        UserData user = new();
        // 150 passes only the threshold 100. The step to 1000 passes 300, 600 and 1000, so it must
        // report three levels; the fall to 0 reports none.
        user.SetExp(0, 150);
        user.SetExp(150, 1000);
        user.SetExp(1000, 0);
        var levels = shell.Calls.Skip(1).Select(static call => Uri.UnescapeDataString(call.Split("param2=")[1]));
        Assert.Equal(["""{"level":2}""", """{"level":3}""", """{"level":4}""", """{"level":5}"""], levels);
    }

    [Fact]
    public void One_loadout_slot_is_active()
    {
        UserData user = new();
        user.UpsertLoadoutSlot(new LoadoutSlotView { slot_id = 1 }, setActive: true);
        // Slot 2 becomes active through its own flag, although setActive is false, and slot 1 must
        // lose its mark.
        user.UpsertLoadoutSlot(new LoadoutSlotView { slot_id = 2, is_active = true }, setActive: false);
        user.UpsertLoadoutSlot(new LoadoutSlotView { slot_id = 1, hero_id = 7001 }, setActive: false);
        Assert.Equal([(1, false, 7001), (2, true, 0)], user.LoadoutSlots!.Select(slot => (slot.slot_id, slot.is_active, slot.hero_id)));
        Assert.True(user.TryGetActiveLoadoutSlot(out var active));
        Assert.Equal(2, active.slot_id);
        Assert.False(user.TryGetLoadoutSlot(3, out _));
    }

    [Fact]
    public void Resource_stages_count_from_their_first_difficulty()
    {
        UserData user = new();
        // The record for 2001 answers for 2000 and 2003 as well. A stored difficulty of 4 is
        // returned as 5; no record gives 1.
        user.SetResourceStageProgress([new ResourceStageProgress { stage_id = 2001, difficulty = 4, max_pass_reward = 9 }]);
        Assert.Equal((5, 9), (user.GetResourceStageDifficulty(2000), user.GetResourceStageReward(2003)));
        Assert.Equal((1, 0), (user.GetResourceStageDifficulty(1000), user.GetResourceStageReward(1000)));
    }

    [Fact]
    public void Each_login_fills_the_same_profile_until_the_logout()
    {
        // Reading the current profile inside the handler shows that it is already filled when the
        // event goes out.
        EventManager.addEvent<CustomUser>(EventName.User_Update_Data, user => _lines.Add($"{UserManager.Current?.Name} {user.name}"));
        GlobalData.Instance.myUid = 7;
        Assert.Null(UserManager.Current);
        UserManager.SetUserData(new CustomUser { user_id = 7, name = "Ann" });
        var first = UserManager.Current;
        UserManager.SetUserData(new CustomUser { user_id = 7, name = "Bea" });
        Assert.Same(first, UserManager.Current);
        Assert.Equal(["Ann Ann", "Bea Bea"], _lines);
        UserManager.ClearAllUserData();
        Assert.Null(UserManager.Current);
    }
}
