/*
 * Checks the order in which a StateMachine leaves, enters and steps its states. The plan gives
 * each state three actions that write a line into _lines, and its connections read the flags _near
 * and _beaten, which the tests set between runs. Run lets the machine go once, compares all lines
 * since the last clearing and empties the list for the next call.
 */
namespace Engine.Tests;

public sealed class StateMachineTests
{
    private enum Doing { Walk, Attack, Dead }

    private readonly List<string> _lines = [];
    private readonly StateMachine<StateMachineTests, Doing> _machine;
    private bool _near;
    private bool _beaten;

    public StateMachineTests()
    {
        StatePlan<StateMachineTests, Doing> plan = new();
        foreach (var state in Enum.GetValues<Doing>())
        {
            plan.Add(state, test => test._lines.Add($"enter {state}"), test => test._lines.Add($"{state}"), test => test._lines.Add($"exit {state}"));
        }
        // Connected before Attack. When _near and _beaten both hold, as at the end of the first
        // test, Dead is expected to win.
        plan.Connect(Doing.Walk, Doing.Dead, static test => test._beaten);
        plan.Connect(Doing.Walk, Doing.Attack, static test => test._near);
        // Holds at all times, yet Attack still gets one step of its own, since a run changes the
        // state only once.
        plan.Connect(Doing.Attack, Doing.Walk, static _ => true);
        _machine = new(plan, this);
        _machine.Start(Doing.Walk);
    }

    private void Run(params string[] expected)
    {
        _machine.Run();
        Assert.Equal(expected, _lines);
        _lines.Clear();
    }

    [Fact]
    public void One_run_changes_the_state_at_most_once_and_steps_the_new_one()
    {
        Run("enter Walk", "Walk");
        _near = true;
        Run("exit Walk", "enter Attack", "Attack");
        Run("exit Attack", "enter Walk", "Walk");
        _beaten = true;
        Run("exit Walk", "enter Dead", "Dead");
        // No connection leads out of Dead, so only its step is written, though both flags are
        // still set.
        Run("Dead");
    }

    [Fact]
    public void A_request_takes_effect_at_once_also_for_the_same_state()
    {
        // Drops the line that entering Walk has left, so that only the effect of the request is
        // compared.
        _lines.Clear();
        _machine.Request(Doing.Walk);
        Assert.Equal(["exit Walk", "enter Walk"], _lines);
        _machine.Request(Doing.Dead);
        Assert.Equal(Doing.Dead, _machine.Current);
    }
}
