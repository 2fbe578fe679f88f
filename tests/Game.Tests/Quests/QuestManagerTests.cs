/*
 * Checks how QuestManager joins the quest table with the progress that the server reports. The
 * constructor loads a small table, connects a scripted socket and starts the manager; tests then
 * feed it with user data, replies or events and read the outcome through Shown. _told collects the
 * numbers sent with UI_Quest_Update, which show when the screens are told to refresh.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class QuestManagerTests
{
    private readonly ManualTime _time = StaticServices.Reset();
    private readonly ScriptedSocket _socket;
    private readonly List<int> _told = [];

    public QuestManagerTests()
    {
        // Quest 2001 has two steps, with the goals 3 and 5. Quest 3002 promises two rewards but
        // has a single step, which is the mistake that one test relies on.
        TestTables.Load(("CsvQuest", """
            ID,QuestType,RewardId,QuestTemplate,Value1
            int,int,int[],int[],int[]
            2001,2,"[1,2]","[10,11]","[3,5]"
            2002,2,[1],[10],[3]
            3001,3,[1],[10],[3]
            3002,3,"[1,2]",[10],[3]

            """));
        _socket = ScriptedSocket.Connect();
        QuestManager.Instance.Init();
        EventManager.addEvent<int>(EventName.UI_Quest_Update, _told.Add);
    }

    /// <summary>
    /// The numbers are progress, goal and reward of the current step, so (true, 4, 5, 2) is an
    /// active quest at 4 of 5 with reward 2.
    /// </summary>
    private static (bool, int, int, int) Shown(int id)
    {
        var (active, quest) = QuestManager.Instance.GetQuest(CsvConfigManager.GetConfig<CsvQuest>(id)!);
        return (active, quest.progress, quest.value, quest.reward_id);
    }

    private void Answer<T>(int id, T reply)
    {
        _socket.Answer(id, reply);
        World.Current.Frame(null);
    }

    [Fact]
    public void Quests_are_shown_at_the_step_that_the_server_names()
    {
        // Steps count from 0. Step 1 of 2001 is its second, with goal 5 and reward 2; 2002 has
        // only one step, so step 1 lies past its end and the quest is no longer shown.
        UserManager.SetUserData(new CustomUser { daily_quest = [new() { id = 2001, stat = 4, step = 1 }, new() { id = 2002, stat = 9, step = 1 }] });
        Assert.Equal((true, 4, 5, 2), Shown(2001));
        Assert.False(Shown(2002).Item1);
        // The server has not named this one.
        Assert.Equal((true, 0, 3, 1), Shown(3001));
        // A mistake in the table.
        Assert.False(Shown(3002).Item1);

        Answer(1009, new S_To_C_1009 { ret = 1, daily_quest = [new() { id = 2001, stat = 5, step = 1 }], daily_refresh_time = 60 });
        Assert.Equal((true, 5, 5, 2), Shown(2001));
        Assert.False(Shown(2002).Item1);
        Assert.Equal(60, QuestManager.Instance.Last_dailyQuest_countdown);
        // With 5 of 5 the daily quest can be claimed and gets a badge, while the weekly one stands
        // at 0 of 3.
        Assert.Equal((1, 0), (Badge(RedPointType.Quest_Daily), Badge(RedPointType.Quest_Weekly)));
        EventManager.sendEvent(EventName.System_Logout);
        Assert.Equal(0, Badge(RedPointType.Quest_Daily));

        static int Badge(RedPointType type) => RedPointManager.Instance.GetRedPointCount(type);
    }

    [Fact]
    public void The_time_until_new_quests_goes_on_without_the_server()
    {
        QuestManager.Instance.RequestServerUpdateQuest(0);
        Answer(1009, new S_To_C_1009 { ret = 1, season_pass_refresh_time = 6 * 3600 });
        // 6 hours less 5 leave 3600 seconds, although a single frame covers the whole time.
        _time.Advance(5 * 3600);
        World.Current.Frame(null);
        Assert.Equal(3600, QuestManager.Instance.Last_seasonPassQuest_countdown);
    }

    [Fact]
    public void Only_a_refusal_is_an_error_and_not_a_lost_line()
    {
        List<string> errors = [];
        // Errors of the network itself are left out, so only those about the refused request are
        // counted.
        Log.Write = (level, text, _) => errors.AddRange(level == Log.Level.Error && !text.Contains("[Net]") ? [text] : []);
        QuestManager.Instance.RequestServerUpdateQuest(0);
        // The default ret of 0 is the refusal.
        Answer(1009, new S_To_C_1009());
        Assert.Single(errors);
        QuestManager.Instance.RequestServerUpdateQuest(0);
        // The second request is still open when the line breaks. It ends without a further error.
        _socket.Break();
        World.Current.Frame(null);
        Assert.Single(errors);
    }

    [Fact]
    public void News_of_single_quests_change_add_and_remove_them()
    {
        QuestManager.Instance.Update_Quest([new() { id = 2001, stat = 1 }, new() { id = 2002, stat = 1 }]);
        // One event changes 2001, adds 3001 and removes 2002. A removed quest is not hidden but
        // falls back to the start of its first step, 0 of 3.
        EventManager.sendEvent(
            EventName.System_Net_UpdateQuest, new UpdateQuest([new() { id = 2001, stat = 2, step = 1 }, new() { id = 3001, stat = 3 }], [new() { id = 2002 }]));
        Assert.Equal([(true, 2, 5, 2), (true, 0, 3, 1), (true, 3, 3, 1)], new[] { 2001, 2002, 3001 }.Select(Shown));
        // The screens are told once, with -1, and not for each quest.
        Assert.Equal([-1], _told);
    }

    [Fact]
    public void After_a_claim_the_quests_of_its_tab_are_asked_for_anew()
    {
        // A refused claim must not ask for the quests again; only the accepted one below is
        // followed by request 1009.
        QuestManager.Instance.GetReward(3001);
        Answer(1004, new S_To_C_1004 { ret = 0 });
        QuestManager.Instance.GetReward(3001);
        Answer(1004, new S_To_C_1004 { ret = 1 });
        Answer(1009, new S_To_C_1009 { ret = 1 });
        Assert.Equal([1004, 1004, 1009], _socket.Sent.Select(static message => message.Head.func_id));
        // The refused claim tells the screens nothing, and the accepted one leads to a single
        // notice.
        Assert.Equal([1], _told);
    }
}
