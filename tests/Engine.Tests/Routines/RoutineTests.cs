/*
 * Checks when routines run, what they wait for and when they end. The actor starts them, Frame
 * moves the time and the world on together, and the steps write lines that Expect compares and
 * then clears, so each Expect covers only what happened since the last one. Steps makes a routine
 * out of a list of waits, and its numbers tell how many of them are over.
 */
namespace Engine.Tests;

public sealed class RoutineTests
{
    private readonly ManualTime _time = new();
    private readonly World _world;
    private readonly List<string> _lines = [];
    private readonly Actor _actor;

    public RoutineTests()
    {
        _world = new World(_time);
        // The actor is not told its world, yet the frames of _world must run it, so the world has
        // to be made first.
        _actor = new SceneObject("actor").Add<Actor>();
    }

    private sealed class Actor : Component
    {
        [Runtime] public Action? NextUpdate;

        protected override void Update()
        {
            var action = NextUpdate;
            // Cleared before the call, so that an action runs once and may itself set the next
            // one.
            NextUpdate = null;
            action?.Invoke();
        }
    }

    private void Frame(double seconds = 0.25)
    {
        // The time moves first, so that the frame already sees it.
        _time.Advance(seconds);
        _world.Frame(null);
    }

    private void Expect(params string[] lines)
    {
        Assert.Equal(lines, _lines);
        _lines.Clear();
    }

    private IEnumerator<Wait> Steps(string name, params Wait[] waits)
    {
        // Written before the first wait, so this line shows that the routine has begun at all.
        _lines.Add($"{name} 0");
        for (var i = 0; i < waits.Length; i++)
        {
            yield return waits[i];
            _lines.Add($"{name} {i + 1}");
        }
    }

    [Fact]
    public void Runs_at_once_to_its_first_wait_and_goes_on_in_the_next_frame_at_the_earliest()
    {
        // Started from within an update, to show that a wait that is already fulfilled does not
        // run on in the same frame.
        _actor.NextUpdate = () =>
        {
            _actor.StartRoutine(Steps("frame", Wait.Frame, Wait.Frame));
            _actor.StartRoutine(Steps("seconds", Wait.Seconds(0)));
            _actor.StartRoutine(Steps("until", Wait.Until(() => true)));
            _actor.StartRoutine(Steps("end", Wait.EndOfFrame, Wait.EndOfFrame, Wait.Frame));
            _lines.Add("-");
        };
        Frame();
        // The dash comes after all first steps, so StartRoutine itself runs them. Only the wait
        // for the end of the frame is over within this frame, and its second one takes until the
        // end of the next.
        Expect("frame 0", "seconds 0", "until 0", "end 0", "-", "end 1");
        Frame();
        Expect("frame 1", "seconds 1", "until 1", "end 2");
        Frame();
        Expect("frame 2", "end 3");
    }

    [Fact]
    public void Waits_in_game_time_or_in_real_time_and_for_the_steps_of_others()
    {
        // The handle belongs to the outer routine, which goes on only when the steps inside it are
        // through.
        var inner = _actor.StartRoutine(Steps("game", Wait.For(Steps("inner", Wait.Seconds(1)))));
        _actor.StartRoutine(Steps("real", Wait.RealSeconds(1), Wait.Until(() => !inner.IsRunning)));
        Expect("game 0", "inner 0", "real 0");
        _world.Clock.Speed = 0;
        Frame(1);
        // At speed 0 a second passes in real time and none in the game, so the inner wait of one
        // second has not moved.
        Expect("real 1");
        _world.Clock.Speed = 2;
        Frame(0.5);
        // Half a second at speed 2 is one second of game time. The inner steps, the one waiting
        // for them and the one watching that handle all go on in the same frame.
        Expect("inner 1", "game 1", "real 2");
        Assert.False(inner.IsRunning);
        // Stopping a routine that has already ended must do no harm.
        inner.Stop();
    }

    /// <summary>Also when all this happens inside the first step, before anybody has a handle.</summary>
    [Theory]
    [InlineData("hidden for a moment")]
    [InlineData("stopped")]
    [InlineData("destroyed")]
    public void Ends_with_its_object_for_good(string how)
    {
        var first = _actor.StartRoutine(Steps("before", Wait.Frame));
        // The first routine is already waiting when this one ends them both from inside its own
        // first step.
        var second = _actor.StartRoutine(End());
        _lines.Clear();
        Frame();
        Frame();
        Expect();
        Assert.False(first.IsRunning || second.IsRunning);

        IEnumerator<Wait> End()
        {
            switch (how)
            {
                case "stopped":
                    _actor.StopRoutines();
                    break;
                case "destroyed":
                    _actor.Object.Destroy();
                    break;
                default:
                    _actor.Object.SetActive(false);
                    // Shown again before any frame has run: being hidden even for a moment ends
                    // the routines, and showing the object does not bring them back.
                    _actor.Object.SetActive(true);
                    break;
            }
            yield return Wait.Frame;
            _lines.Add("went on");
        }
    }

    private sealed class Beginner : Component
    {
        [Runtime] public int Steps;

        protected override void Created() => StartRoutine(Count());

        private IEnumerator<Wait> Count()
        {
            while (true)
            {
                Steps++;
                yield return Wait.Frame;
            }
        }
    }

    [Fact]
    public void May_begin_when_its_component_is_created_but_not_while_that_is_hidden()
    {
        var beginner = new SceneObject("beginner").Add<Beginner>();
        Frame();
        // One step at once during creation and one in the frame.
        Assert.Equal(2, beginner.Steps);

        _actor.Object.SetActive(false);
        // A hidden component still gives back a handle, but the routine is not running and not
        // even its first step is done.
        Assert.False(_actor.StartRoutine(Steps("hidden", Wait.Frame)).IsRunning);
        _actor.Object.SetActive(true);
        Frame();
        // Showing the object afterwards does not start the refused routine either.
        Expect();
    }
}
