/*
 * Checks how an Animator picks states, moves objects by clips and tells clip events. The
 * constructor reads the clips and a creature from text, with this class as the asset finder, and
 * makes the creature in a world with hand-driven time. Tests change state by Set or Play, let time
 * pass with Frame, and compare positions, colours and the events that EventRecorder heard. Time
 * stands still between calls of Frame, so whatever changes without one is an immediate effect of
 * the call before.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class AnimatorTests : IAssetFinder
{
    private const string Clips = """
        # A walk of one second, a hit with three events, a fall.
        clip walk 1 loop
        body y 0:0 .5:-40 1:0
        body r 0:0 1:90
        event .5 Step

        clip hit 1 once
        all sx 0:1 1:3
        event 1 End
        event .25 Hit 1
        event .75 Hit 2

        clip fall 0.5 once
        body a 0:1 1:0
        body sy 0:1 1:.5
        """;

    private readonly ManualTime _time = new();
    private readonly World _world;
    /// <summary>
    /// Field initialisers run before the constructor, so the clips are there when the template asks
    /// for them. A mistake in the text fails every test.
    /// </summary>
    private readonly List<Clip> _clips = Clip.ReadAll(Clips, (line, text) => Assert.Fail($"{line}: {text}"));
    private readonly SceneObject _top;
    private readonly Animator _animator;

    public AnimatorTests()
    {
        _world = new World(_time);
        // Has to come before the template is read, so that EventRecorder, a class of this test
        // assembly, is known as an element.
        ComponentTypes.Register(typeof(AnimatorTests).Assembly);
        var reader = new TemplateReader(this, _world);
        // rest has no clip and is the state to fall back to. dead and walking follow their
        // conditions, while attack has none and is reached by Play only.
        var template = reader.Read("creature", """
            <Object at="0 0">
              <Animator>
                <states>
                  <Item name="rest"/>
                  <Item name="dead" clip="fall" when="DeadID=2"/>
                  <Item name="walking" clip="walk" when="IsWalking"/>
                  <Item name="attack" clip="hit" next="rest"/>
                </states>
              </Animator>
              <EventRecorder/>
              <Figure size="64"/>
              <Object name="body" at="1 2"><SpriteRenderer/></Object>
            </Object>
            """)!;
        Assert.Empty(reader.Problems);
        _top = template.Make(null, true);
        _animator = _top.Get<Animator>()!;
    }

    private SceneObject Body => _top.Find("body")!;

    private List<string> Heard => _top.Get<EventRecorder>()!.Lines;

    object? IAssetFinder.Find(Type type, string name) => _clips.Find(clip => clip.Name == name);

    private void Frame(double seconds)
    {
        _time.Advance(seconds);
        _world.Frame(null);
    }

    private sealed class EventRecorder : Component, IClipListener
    {
        [Runtime] public readonly List<string> Lines = [];
        [Runtime] public Action<string>? Then;

        public void OnClipEvent(string name, int number)
        {
            // An event without a number counts as 0, so End is heard as End0.
            Lines.Add(name + number);
            Then?.Invoke(name);
        }
    }

    [Fact]
    public void Moves_objects_from_their_rest_and_puts_them_back()
    {
        _animator.Set("IsWalking", true);
        Frame(0.5);
        // Up by 40 units of a figure that is shown at half its size, 40 interface units to a cell.
        Assert.Equal(new Vector2(1, 2.5f), Body.Position);
        Assert.Equal(-45, Body.Rotation, 3);
        _animator.Set("IsWalking", false);
        // No frame has passed since Set, so leaving the state puts the body back at once.
        Assert.Equal((new Vector2(1, 2), 0f), (Body.Position, Body.Rotation));
        Assert.Equal("rest", _animator.State!.Name);

        _animator.Set("DeadID", 2);
        Frame(3);
        Assert.Equal((0f, 0.5f), (Body.Get<SpriteRenderer>()!.Colour.A, Body.Scale.Y));
        Assert.True(_animator.HasEnded);
        _animator.Set("DeadID", 0);
        Assert.Equal((1f, 1f), (Body.Get<SpriteRenderer>()!.Colour.A, Body.Scale.Y));
    }

    [Fact]
    public void A_figure_that_is_moved_while_it_plays_hops_where_it_is()
    {
        _animator.Set("IsWalking", true);
        Body.Position = new Vector2(10, 0);
        Frame(0.5);
        // Setting the position moves the rest from which the clip hops: 10, 0 plus half a cell
        // upwards. The later shift by 1 is added to the rest alone, so at the end of the loop the
        // body is at 11, 0.
        Assert.Equal(new Vector2(10, 0.5f), Body.Position);
        Body.Position += new Vector2(1, 0);
        Frame(0.5);
        Assert.Equal(new Vector2(11, 0), Body.Position);
    }

    /// <summary>
    /// The second case passes the whole clip of one second in one frame, and so does the third, as
    /// 0.125 * 8 = 1. Events come in order of time, although the clip text names End first.
    /// </summary>
    [Theory]
    [InlineData(0.125, 1)]
    [InlineData(5, 1)]
    [InlineData(0.125, 8)]
    public void Tells_each_event_once_and_in_order_at_any_pace(double step, float speed)
    {
        _animator.Speed = speed;
        _animator.Play("attack");
        for (var at = 0.0; at < 2; at += step)
        {
            Frame(step);
        }
        Assert.Equal(["Hit1", "Hit2", "End0"], Heard);
        Assert.Equal(("rest", Vector2.One), (_animator.State!.Name, _top.Scale));

        Heard.Clear();
        _animator.Play("walking");
        // Dividing by the speed leaves 2.75 s of clip time, which passes the step at 0.5, 1.5 and
        // 2.5.
        Frame(2.75 / speed);
        Assert.Equal(["Step0", "Step0", "Step0"], Heard);
    }

    [Fact]
    public void A_loop_goes_on_after_a_sleep_of_any_length()
    {
        _animator.Set("IsWalking", true);
        Frame(1e9);
        Heard.Clear();
        Frame(1);
        Assert.Equal(["Step0"], Heard);
    }

    [Fact]
    public void Where_nobody_watches_clips_tell_their_events_and_move_nothing()
    {
        _animator.Set("IsWalking", true);
        Frame(0.25);
        _world.IsWatched = false;
        Assert.NotEqual(new Vector2(1, 2), Body.Position);
        _animator.Play("attack");
        Frame(0.5);
        // Unwatched, the body rests and the scale stays 1, yet the event at 0.25 is told. Watched
        // again, the clip shows its true time, 0.75, where sx is 1 + 2 * 0.75 = 2.5.
        Assert.Equal((new Vector2(1, 2), Vector2.One, "Hit1"), (Body.Position, _top.Scale, string.Join(' ', Heard)));
        _world.IsWatched = true;
        Frame(0.25);
        Assert.InRange(_top.Scale.X, 2.5f, 3);
        Assert.Equal("Hit1 Hit2", string.Join(' ', Heard));
    }

    [Fact]
    public void A_walker_who_strikes_walks_on()
    {
        _animator.Set("IsWalking", true);
        _animator.Play("attack");
        Frame(1);
        // attack names rest as its next state, but a condition that holds when it ends wins.
        Assert.Equal("walking", _animator.State!.Name);
        _animator.Play("attack");
        _animator.Set("IsWalking", false);
        Frame(1);
        Assert.Equal("rest", _animator.State!.Name);
    }

    [Fact]
    public void A_restart_in_an_event_loses_the_later_ones()
    {
        _top.Get<EventRecorder>()!.Then = name => _animator.Play("attack");
        _animator.Play("attack");
        Frame(0.5);
        // The restart at 0.25 drops the rest of the frame too, or the remaining 0.25 s would reach
        // Hit again.
        Assert.Equal(["Hit1"], Heard);
        _top.Get<EventRecorder>()!.Then = _ => _top.SetActive(false);
        Frame(5);
        Frame(5);
        Assert.Equal(["Hit1", "Hit1"], Heard);
    }

    [Fact]
    public void Begins_anew_when_shown_again_or_with_what_was_asked_for_meanwhile()
    {
        _animator.Set("DeadID", 2);
        Frame(0.25);
        _top.SetActive(false);
        _top.SetActive(true);
        Assert.Equal(("rest", 1f), (_animator.State!.Name, Body.Scale.Y));
        // The number went back to 0 with everything else.
        _animator.Set("DeadID", 2);
        Assert.Equal("dead", _animator.State!.Name);

        _top.SetActive(false);
        // A hidden animator accepts a known state and keeps it until it is shown. The unknown name
        // returns false and leaves that request alone, and the clip starts from its beginning when
        // shown.
        Assert.True(_animator.Play("attack"));
        Assert.False(_animator.Play("nothing"));
        Frame(1);
        Assert.Empty(Heard);
        _top.SetActive(true);
        Frame(0.5);
        Assert.Equal(["Hit1"], Heard);
    }

    [Fact]
    public void Stands_still_in_a_pause_unless_it_runs_in_menu_time()
    {
        _world.Clock.Speed = 0;
        _animator.Play("attack");
        Frame(0.5);
        Assert.Empty(Heard);
        _animator.InMenuTime = true;
        // Only Hit1 comes, so the half second of the pause is not made up for. Otherwise the clip
        // would stand at 1 and have told Hit2 and End as well.
        Frame(0.5);
        Assert.Equal(["Hit1"], Heard);
    }

    /// <summary>
    /// Lines count from 1, and empty ones count too, hence the 3. Times must rise, so 0:1 cannot
    /// follow 0:0, and an event at 2 lies beyond a clip of one second.
    /// </summary>
    [Theory]
    [InlineData("body y 0:0", "1: This stands before the first clip.")]
    [InlineData("clip a 1 forever", "1: A clip begins with")]
    [InlineData("clip a 0 once", "1: A clip begins with")]
    [InlineData("clip a 1 once\nbody q 0:0", "2: 'q' is no channel")]
    [InlineData("clip a 1 once\n\nbody x 0:0 0:1", "3: '0:1' must be TIME:value, later")]
    [InlineData("clip a 1 once\nbody x", "2: A motion is written")]
    [InlineData("clip a 1 once\nevent 2 Hit", "2: An event is written")]
    public void A_mistake_in_a_clip_is_told_with_its_line(string text, string expected)
    {
        var problems = new List<string>();
        Clip.ReadAll(text, (line, problem) => problems.Add($"{line}: {problem}"));
        Assert.StartsWith(expected, Assert.Single(problems));
    }
}
