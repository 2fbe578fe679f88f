
/*
 * Checks the order and the fate of the windows that ActivityQueueManager opens one after another
 * in the hall. The constructor loads their scenes and orders, sets the hall as current scene and
 * initialises the queue. Tests register Activity objects, call Show and then close each window
 * through TakeClose, which hands control back to the queue for the next one. Windows and final
 * callbacks write to the shared list of lines, so its order is the result.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class ActivityQueueTests
{
    private readonly UiScene _scene = new();
    private readonly ActivityQueueManager _queue = ActivityQueueManager.Instance;
    private readonly List<string> _lines = [];

    public ActivityQueueTests()
    {
        // PopScene and Order belong together by position. In scene 1 activity 2 has order 10 and
        // goes before activity 1; in scene 2 both have 5 and activity 1 goes first. Activity 3
        // names scene 2 without an order and is not shown.
        TestTables.Load((nameof(CsvActivityQueue), """
            ID,PopScene,Order
            int,int[],int[]
            1,"[1,2,1]","[5,5,9]"
            2,"[1,2]","[10,5]"
            3,"[2]","[]"
            4,"[1]","[7]"
            """));
        GlobalData.Instance.CurScene = SceneType.Hall;
        _queue.Init();
    }

    private Activity Register(int id)
    {
        Activity activity = new(id, _lines);
        _queue.RegisterActivity(id, activity);
        return activity;
    }

    private bool Show(ActivityQueueScene scene = ActivityQueueScene.FirstLogin) => _queue.TryShowActivityQueue(scene, () => _lines.Add("done"));

    [Theory]
    [InlineData(ActivityQueueScene.FirstLogin, "2 1 done")]
    [InlineData(ActivityQueueScene.Battle2HallMain, "1 2 done")]
    public void Windows_follow_one_another_by_their_order_in_the_scene(ActivityQueueScene scene, string expected)
    {
        Activity[] activities = [Register(1), Register(2), Register(3)];
        Assert.True(Show(scene));
        // Closing one window opens the next within the same call, so the loop ends when no
        // activity holds a close action any more.
        while (activities.FirstOrDefault(activity => activity.Close != null) is { } open)
        {
            open.TakeClose()();
        }
        Assert.Equal(expected, string.Join(' ', _lines));
    }

    [Fact]
    public void One_that_fails_or_has_changed_its_mind_is_passed_over()
    {
        var first = Register(2);
        Register(4).Fails = true;
        var last = Register(1);
        Show();
        // The wish is withdrawn after the queue has started, so the queue has to ask again when
        // the turn comes.
        last.Wants = false;
        first.TakeClose()();
        Assert.Equal(["2", "done"], _lines);
        Assert.Contains(_scene.Lines, line => line.Contains("activityId=4"));
    }

    [Fact]
    public void A_reward_on_the_screen_comes_first_and_another_scene_ends_it()
    {
        _scene.AddTemplate(UiConfig.UiGetReward);
        _scene.Manager.Show<RewardStandIn>(UiConfig.UiGetReward);
        Register(1);
        var first = Register(2);
        Show();
        _scene.Run(1);
        Assert.Empty(_lines);

        _scene.Manager.Hide(UiConfig.UiGetReward);
        _scene.Run(0.1);
        Assert.Equal(["2"], _lines);

        GlobalData.Instance.CurScene = SceneType.Game;
        // The second call is refused in the battle scene, but its callback is kept. Closing the
        // open window ends the queue without showing activity 1, and both callbacks follow in
        // order.
        Assert.False(_queue.TryShowActivityQueue(ActivityQueueScene.FirstLogin, () => _lines.Add("also done")));
        first.TakeClose()();
        Assert.Equal(["2", "done", "also done"], _lines);
    }

    [Fact]
    public void On_the_way_into_a_battle_nothing_opens()
    {
        Register(1);
        GlobalData.Instance.TestPath = true;
        GameManager.Instance.RequestStartStage(1, null, null, isAd: false);
        Assert.False(Show());
        // Although nothing opens and the result is false, the callback runs, so a caller waiting
        // for it can go on.
        Assert.Equal(["done"], _lines);
    }

    [Fact]
    public void Whoever_was_replaced_cannot_take_the_new_one_away()
    {
        var old = Register(1);
        var current = Register(1);
        // Unregistering takes effect only for the object that holds the place at present, so the
        // replaced one cannot remove its successor.
        _queue.UnregisterActivity(1, old);
        Assert.True(Show());
        current.TakeClose()();
        _queue.UnregisterActivity(1, current);
        Assert.False(Show());
    }

    [Fact]
    public void A_logout_tells_nobody()
    {
        Register(1);
        Show();
        EventManager.sendEvent(EventName.System_Logout);
        Assert.Equal(["1"], _lines);
        // The logout drops the running queue without its callback but keeps the registration, so
        // the activity can be shown again.
        Assert.True(Show());
    }

    private sealed class RewardStandIn : UiBase;

    private sealed class Activity(int id, List<string> lines) : IActivityQueue
    {
        public bool Wants { get; set; } = true;

        public bool Fails { get; set; }

        public Action? Close { get; private set; }

        public Action TakeClose()
        {
            var close = Close!;
            // Cleared before the caller invokes the action, or the loop over open windows would
            // find this activity again.
            Close = null;
            return close;
        }

        public bool ShouldShowActivityPop(ActivityQueueScene scene) => Wants;

        public int GetActivityPopOrder(ActivityQueueScene scene) => ActivityQueueManager.GetActivityPopOrderFromConfig(id, scene);

        public void ShowActivityPop(Action onClosed)
        {
            if (Fails)
            {
                // The queue has to catch this, log the activity's id and go on with the next one.
                throw new InvalidOperationException("no window");
            }
            lines.Add(id.ToString());
            Close = onClosed;
        }
    }
}
