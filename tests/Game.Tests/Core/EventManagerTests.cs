/*
 * Checks the static event bus in EventManager: order of calls, removal, errors in handlers,
 * argument types, owners and allocation. Handlers write to _calls, and AssertCalls compares and
 * then empties that list, so each check covers what was called since the one before. The bus is
 * shared by the whole process, so the constructor resets it before each test and turns IsStrict
 * off. With it off, types are checked against the handlers; with it on, against the event itself,
 * listeners or not.
 */
using Engine.Tests;
using static Game.EventManager;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class EventManagerTests
{
    private readonly List<string> _calls = [];

    public EventManagerTests()
    {
        StaticServices.Reset();
        // Most tests are about the bus and not about what its events mean.
        IsStrict = false;
    }

    private void A() => _calls.Add("A");

    private void B() => _calls.Add("B");

    private void OnNumber(int value) => _calls.Add($"int {value}");

    private void OnObject(object value) => _calls.Add($"object {value}");

    private void AssertCalls(params string[] expected)
    {
        Assert.Equal(expected, _calls);
        _calls.Clear();
    }

    [Fact]
    public void Calls_in_order_and_removes_the_last_of_equal_subscriptions()
    {
        addEvent(EventName.Game_Start, A);
        addEvent(EventName.Game_Start, B);
        addEvent(EventName.Game_Start, A);
        sendEvent(EventName.Game_Start);
        AssertCalls("A", "B", "A");

        removeEvent(EventName.Game_Start, A);
        sendEvent(EventName.Game_Start);
        AssertCalls("A", "B");

        removeEvent(EventName.Game_Start, A);
        // One A is left before the line above, so this removal finds nothing and must do no harm.
        removeEvent(EventName.Game_Start, A);
        removeEvent(EventName.Game_Start, B);
        Assert.False(hasEvent(EventName.Game_Start));
        sendEvent(EventName.Game_Start);
        AssertCalls();
    }

    [Fact]
    public void A_send_goes_on_with_the_handlers_it_started_with()
    {
        addEvent(EventName.Game_Start, Change);
        addEvent(EventName.Game_Start, A);

        // The outer send began with Change and A. Change removes both, yet A still runs at the
        // end; the nested send sees only the first B. The second B joins too late for either, so
        // the next send calls B twice.
        void Change()
        {
            removeEvent(EventName.Game_Start, Change);
            removeEvent(EventName.Game_Start, A);
            addEvent(EventName.Game_Start, B);
            sendEvent(EventName.Game_Start);
            addEvent(EventName.Game_Start, B);
            _calls.Add("changed");
        }

        sendEvent(EventName.Game_Start);
        AssertCalls("B", "changed", "A");
        sendEvent(EventName.Game_Start);
        AssertCalls("B", "B");
    }

    [Fact]
    public void An_error_ends_the_send_reaches_the_sender_and_leaves_the_bus_working()
    {
        InvalidOperationException fault = new("tower fell over");
        void Fail(int value) => throw fault;
        addEvent<int>(EventName.Game_Player_Level_Up, OnNumber);
        addEvent<int>(EventName.Game_Player_Level_Up, Fail);
        addEvent<int>(EventName.Game_Player_Level_Up, OnNumber);

        Assert.Same(fault, Assert.Throws<InvalidOperationException>(() => sendEvent(EventName.Game_Player_Level_Up, 2)));
        // This send passes its argument in a collection. Each send stops at Fail, so only the
        // first OnNumber runs: two sends leave two entries, not four.
        Assert.Same(fault, Assert.Throws<InvalidOperationException>(() => sendEvent(EventName.Game_Player_Level_Up, [2])));
        AssertCalls("int 2", "int 2");

        removeEvent<int>(EventName.Game_Player_Level_Up, Fail);
        sendEvent(EventName.Game_Player_Level_Up, 3);
        AssertCalls("int 3", "int 3");
    }

    [Fact]
    public void Arguments_must_have_the_types_of_the_handlers()
    {
        addEvent<int>(EventName.Buff_AddTower, OnNumber);

        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Buff_AddTower));
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Buff_AddTower, 1, 2));
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Buff_AddTower, 1f));
        // An enum is refused for an int handler although its values are stored as ints; no
        // conversion is made.
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Buff_AddTower, DayOfWeek.Friday));
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Buff_AddTower, (object?)null));
        Assert.Throws<ArgumentException>(() => addEvent<int, bool>(EventName.Buff_AddTower, (_, _) => { }));
        AssertCalls();

        sendEvent(EventName.Buff_AddTower, 7);
        sendEvent(EventName.Buff_AddTower, (object)8);
        AssertCalls("int 7", "int 8");
    }

    [Fact]
    public void In_tests_events_carry_what_their_names_say_even_when_nobody_listens()
    {
        IsStrict = true;
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Buff_AddTower));
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Buff_AddTower, 1f));
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Buff_AddTower, (object?)null));
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Game_Start, 1));
        Assert.Throws<ArgumentException>(() => sendEvent(EventName.Msg_MailPush, "letter"));
        Assert.Throws<ArgumentException>(() => addEvent<float>(EventName.Buff_AddTower, _ => { }));
        Assert.Throws<ArgumentException>(() => addEvent(EventName.Buff_AddTower, A));

        addEvent<object>(EventName.Ui_Email_Update, OnObject);
        // None of these four events has a handler here, since OnObject listens to another one;
        // they only have to pass the check of their types.
        sendEvent(EventName.Buff_AddTower, 1);
        sendEvent(EventName.Setting_Change, (SceneObject?)null);
        sendEvent(EventName.Guide_Step_Start, "first", 2);
        sendEvent((EventName)1005, "reply");
        AssertCalls();
    }

    [Fact]
    public void Records_reach_handlers_of_their_type_and_of_a_wider_one()
    {
        addEvent<string>(EventName.Msg_MailPush, text => _calls.Add(text));
        addEvent<object>((EventName)1005, OnObject);

        sendEvent(EventName.Msg_MailPush, (object)"letter");
        sendEvent((EventName)1005, "reply");
        // Null fits a handler of object and prints as nothing, hence the blank at the end of the
        // last entry.
        sendEvent((EventName)1005, (object?)null);
        AssertCalls("letter", "object reply", "object ");
    }

    [Fact]
    public void An_owner_drops_its_own_subscriptions_and_no_others()
    {
        EventHandlerList owner = new();
        EventHandlerList other = new();
        addEvent(EventName.Game_Start, A, owner);
        addEvent(EventName.Game_Start, B, other);
        addEvent<int>(EventName.Buff_AddTower, OnNumber, owner);
        // Neither the null handler nor the refused one below enters the owner's list, so Count
        // stays at 2.
        addEvent(EventName.Game_Pause, null, owner);
        Assert.Throws<ArgumentException>(() => addEvent<object>(EventName.Buff_AddTower, OnObject, owner));
        Assert.Equal(2, owner.Count);

        owner.RemoveAll();
        owner.RemoveAll();
        Assert.Empty(owner);
        Assert.False(hasEvent(EventName.Buff_AddTower));
        sendEvent(EventName.Game_Start);
        AssertCalls("B");
    }

    [Fact]
    public void A_send_to_ten_handlers_allocates_nothing()
    {
        var sum = 0;
        for (var i = 0; i < 10; i++)
        {
            // Each lambda needs its own copy: with i itself all ten would see 10 and the sum would
            // be 100. With the copies it is 0 + 1 + ... + 9 = 45.
            var weight = i;
            addEvent<int, DayOfWeek, float>(EventName.Game_Enemy_Die, (id, _, _) => sum += id * weight);
        }
        // This send runs before the measured one, so the costs of a first call stay out of the
        // count. The measured lambda is static and captures nothing, and the sum is checked before
        // it can grow further.
        sendEvent(EventName.Game_Enemy_Die, 1, DayOfWeek.Monday, 1f);
        Assert.Equal(45, sum);
        Assert.Equal(0, Allocations.Of(static () => sendEvent(EventName.Game_Enemy_Die, 1, DayOfWeek.Monday, 1f)));
    }
}
