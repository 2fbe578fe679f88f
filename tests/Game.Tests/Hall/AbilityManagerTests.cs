/*
 * Checks the talent tree in AbilityManager: the state of each node, the buffs that add up, the
 * upgrade request and the badges. The constructor loads a tree of six talents and connects a
 * scripted socket. Tests set the learned talents through user data, or call Learn, which sends a
 * request and feeds in the server's answer. States and Buffs condense the result into short
 * strings for comparison.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class AbilityManagerTests
{
    private readonly UiScene _scene = new();
    private readonly ScriptedSocket _socket;
    private readonly AbilityManager _talents = AbilityManager.Instance;

    public AbilityManagerTests()
    {
        _scene.AddTemplate(UiConfig.UiToast, UiScene.Toast);
        // 1 is the root; 2 - 3 - 4 and 5 hang on it, 6 on 3.
        TestTables.Load(
            ("CsvAbilityTree", """
                ID,ParentNode,AbilityType,AbilityLevel,CostItem
                int,int,int,int,int[][]
                1,0,100,0,
                2,1,1,1,"[[1008,1],[1002,50]]"
                3,2,1,2,"[[1008,1],[1002,50]]"
                4,3,11,7,"[[1008,1],[1002,50]]"
                5,1,5,1,"[[1008,2],[1002,100]]"
                6,3,1,1,"[[1008,1],[1002,50]]"

                """),
            ("CsvAbilityNode", "ID,Value_1,Value_2,Value_7\nint,float,float,float\n1,2,3.5,0\n5,1,0,0\n11,0,0,10\n"),
            ("CsvBuff", "ID\nint\n30001\n30005\n30011\n"));
        _socket = ScriptedSocket.Connect();
    }

    private static void Know(params int[] learned) => UserManager.SetUserData(new CustomUser { ability = [.. learned] });

    /// <summary>
    /// One digit for each talent: 0 is learned, 1 can be learned now, 2 is locked. Talent 7 is not
    /// in the table and so stays at 2.
    /// </summary>
    private string States => string.Concat(Enumerable.Range(1, 7).Select(id => (int)_talents.GetAbilityNodeState(id)));

    private string Buffs => string.Join(' ', _talents.GetAbilityBuffs().Select(static buff => $"{(int)buff.CsvID}:{buff.GetExtra()[0]}"));

    /// <summary>
    /// With 1, 2 and 3 learned, kind 1 has levels 1 and 2, worth 2 and 3.5, which gives 30001:5.5.
    /// Buffs follow the order in which their kinds were learned, and the root adds none.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1 }, "0122122", "")]
    [InlineData(new[] { 1, 2 }, "0012122", "30001:2")]
    [InlineData(new[] { 1, 2, 3 }, "0001112", "30001:5.5")]
    [InlineData(new[] { 1, 5, 2, 3, 4 }, "0000012", "30005:1 30001:5.5 30011:10")]
    // Without its parent, which then counts as learned too, but opens nothing.
    [InlineData(new[] { 1, 4 }, "0000122", "30011:10 30001:5.5")]
    [InlineData(new[] { 1, 99 }, "0122122", "")]
    [InlineData(new int[0], "0222222", "")]
    public void Talents_open_along_their_branch_and_add_up_by_kind(int[] learned, string states, string buffs)
    {
        Know(learned);
        Assert.Equal((states, buffs), (States, Buffs));
    }

    [Fact]
    public void What_the_server_refuses_is_told_and_what_it_grants_shows_at_once()
    {
        Know(1);
        // Talent 3 is locked behind 2, and only the root is learned, so neither call may reach the
        // server.
        _talents.UpgradeAbility(3);
        _talents.ForgetAllAbility();
        Assert.Empty(_socket.Sent);
        // A refusal leaves the states alone, whereas a granted upgrade takes the learned talents
        // from node_list.
        Learn(2, new S_To_C_1022 { ret = -1, info = "words" });
        Assert.Equal("0122122", States);
        Learn(2, new S_To_C_1022 { ret = 1, node_list = [1, 2] });
        Assert.Equal(("0012122", "30001:2"), (States, Buffs));
        EventManager.sendEvent(EventName.System_Logout);
        Assert.Equal(("2222222", ""), (States, Buffs));
    }

    // Talent 5 is the only one on its page, and dearer than 2.
    [Theory]
    [InlineData(1, 50, 1, 0)]
    [InlineData(1, 49, 0, 0)]
    [InlineData(0, 100, 0, 0)]
    [InlineData(2, 100, 2, 1)]
    public void Badges_tell_what_can_be_learned_and_paid_now_in_the_tree_and_on_a_page(int points, int diamonds, int inTree, int onPage)
    {
        var told = 0;
        EventManager.addEvent<RedPointType, bool, int, object[]?>(EventName.RedPoint_StateChanged,
            (type, _, count, _) => told = type == RedPointType.ComActionBar_Ability ? count : told);
        UserManager.SetUserData(new CustomUser { ability = [1], item = [new Item { tid = ItemIds.AbilityPoint, num = points }] });
        UserManager.Current!.SetBlueDiamond(0, diamonds);
        Assert.Equal(0, told);
        // As long as the feature is locked the badge stays at 0. It is opened before the diamonds
        // arrive, so that the count they cause already includes it.
        FeatureUnlockManager.Instance.GetOrCreateState("ability")!.IsUnlocked = true;
        UserManager.Current.SetBlueDiamond(diamonds, diamonds);
        // Each talent is weighed against the whole purse on its own: 2 points and 100 diamonds
        // count both 2 and 5, although together they would cost 3 and 150.
        Assert.Equal(inTree, told);
        Assert.Equal(onPage, RedPointManager.Instance.GetRedPointCount(RedPointType.ComActionBar_Ability, 5));
    }

    private void Learn(int talent, S_To_C_1022 reply)
    {
        _talents.UpgradeAbility(talent);
        Assert.Equal($$"""{"cat":1,"ability_id":{{talent}}}""", _socket.Sent[^1].Body);
        _socket.Answer(1022, reply);
        // The answer is handled within a frame, so one has to run before the caller looks at the
        // states.
        World.Current.Frame(null);
    }
}
