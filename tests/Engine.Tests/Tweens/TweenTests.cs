/*
 * Checks tweens and sequences by running frames on a hand-driven clock. A test starts tweens on
 * _thing, lets Frame or Run advance the time and the world, and then compares the object's values
 * with worked numbers. Callbacks write to _lines through Note, so that their order and number can
 * be checked as well.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class TweenTests
{
    private readonly ManualTime _time = new();
    private readonly World _world;
    private readonly SceneObject _thing;
    private readonly List<string> _lines = [];

    public TweenTests()
    {
        // The object below is made without naming a world, so the world has to exist before it.
        _world = new World(_time);
        _thing = new SceneObject("thing");
    }

    private void Frame(double seconds)
    {
        _time.Advance(seconds);
        _world.Frame(null);
    }

    /// <summary>Runs frames of a quarter of a second, which sums up without rounding.</summary>
    private void Run(double seconds)
    {
        // Time that is no multiple of a quarter is rounded up to the next frame: 0.3 would run two
        // frames.
        for (var at = 0.0; at < seconds; at += 0.25)
        {
            Frame(0.25);
        }
    }

    private void Note(string line) => _lines.Add(line);

    [Fact]
    public void Start_value_is_read_when_the_tween_starts()
    {
        _thing.TweenX(10, 1).With(Ease.Linear).After(1);
        Run(1);
        _thing.Position = new Vector2(6, 3);
        Frame(0.5);
        // The delay ended with the last frame, and there the start value was still 0.
        Assert.Equal(new Vector2(5, 3), _thing.Position);

        // The second tween has to start from the 3 that the first one leaves. Half a second into
        // it the scale is 3 + (5 - 3) / 2 = 4; a start value read when it was made would give
        // another result.
        _world.Tweens.Sequence()
            .Append(_thing.TweenScale(3, 1).With(Ease.Linear))
            .Append(_thing.TweenScale(5, 1).With(Ease.Linear));
        Run(1.5);
        Assert.Equal(new Vector2(4), _thing.Scale);
    }

    [Fact]
    public void Whoever_hops_can_be_moved_aside()
    {
        _thing.PunchPosition(new Vector2(0, 8), 1);
        Frame(0.25);
        // The punch may only add its own movement in each frame. If it wrote whole positions, the
        // X set here would be lost; at its end nothing of the hop remains in Y.
        _thing.Position = _thing.Position with { X = 5 };
        Run(1);
        Assert.Equal(new Vector2(5, 0), _thing.Position);
    }

    [Fact]
    public void Sequence_keeps_the_order_of_its_steps_in_small_and_in_large_frames()
    {
        string[] expected = ["start", "moved", "insert", "joined", "end", "complete"];
        // The large frame runs the whole sequence at once and must still call back in order of
        // time. The first move ends at 1, the inserted call comes at 1.5 during the wait, the
        // second move begins at 2 together with the joined one, which ends last, at 3. Only then
        // follow "end" and "complete".
        foreach (var frame in new[] { 0.25, 100 })
        {
            _lines.Clear();
            _thing.Position = Vector2.Zero;
            _world.Tweens.Sequence()
                .Call(() => Note("start"))
                .Append(_thing.TweenX(1, 1).OnComplete(() => Note("moved")))
                .Wait(1)
                .Append(_thing.TweenX(2, 0.5f))
                .Join(_thing.TweenY(7, 1).OnComplete(() => Note("joined")))
                .Call(() => Note("end"))
                .CallAt(1.5f, () => Note("insert"))
                .OnComplete(() => Note("complete"));
            for (var at = 0.0; at < 3; at += frame)
            {
                Assert.True(_world.Tweens.IsRunning(_thing));
                Frame(frame);
            }
            Assert.Equal(expected, _lines);
            Assert.Equal(new Vector2(2, 7), _thing.Position);
            Assert.False(_world.Tweens.IsRunning(_thing));
        }
    }

    /// <summary>
    /// With yoyo every second round runs backwards: at 1.25 the second round is a quarter on its
    /// way from 10 to 0, thus at 7.5. Two rounds end at 0, three at 10. A count of -1 never ends;
    /// at 101.25, 101 rounds are over and the next one runs back.
    /// </summary>
    [Theory]
    [InlineData(1, false, 0.75, 7.5f)]
    [InlineData(2, false, 1.5, 5)]
    [InlineData(2, true, 1.25, 7.5f)]
    [InlineData(2, true, 2, 0)]
    [InlineData(3, true, 3.25, 10)]
    [InlineData(-1, true, 101.25, 7.5f)]
    public void Loops_count_each_way(int loops, bool yoyo, double seconds, float x)
    {
        _thing.TweenX(10, 1).With(Ease.Linear).Loop(loops, yoyo);
        var other = new SceneObject("in a sequence");
        // Both steps move 10 units a second, 4 in 0.4 and 6 in 0.6, so the sequence must be at the
        // same place as the single tween at any moment, also when it runs backwards.
        _world.Tweens.Sequence().Append(other.TweenX(4, 0.4f).With(Ease.Linear)).Append(other.TweenX(10, 0.6f).With(Ease.Linear)).Loop(loops, yoyo);
        Run(seconds);
        Assert.Equal(x, _thing.Position.X, 4);
        Assert.Equal(x, other.Position.X, 4);
    }

    [Fact]
    public void Runs_on_in_a_pause_unless_it_follows_game_time()
    {
        _world.Clock.Speed = 0;
        _thing.TweenX(1, 1);
        // Only this tween follows the clock's speed. It stands still at speed 0, and at speed 2
        // half a second is enough for its whole length of 1.
        var battle = _thing.TweenY(1, 1).InGameTime();
        Run(1);
        Assert.Equal(new Vector2(1, 0), _thing.Position);
        Assert.True(battle.IsPlaying);
        _world.Clock.Speed = 2;
        Run(0.5);
        Assert.Equal(Vector2.One, _thing.Position);
    }

    [Theory]
    [InlineData(false, 0.5f, "")]
    [InlineData(true, 1, "complete")]
    public void Kill_by_target_ends_all_its_tweens_and_no_other(bool complete, float x, string lines)
    {
        var other = new SceneObject("other");
        var whole = _world.Tweens.Sequence()
            .Append(_thing.TweenX(1, 1).With(Ease.Linear))
            .Join(other.TweenX(1, 1).With(Ease.Linear));
        _thing.TweenY(1, 1).With(Ease.Linear).OnComplete(() => Note("complete"));
        Run(0.5);
        // The sequence holds a tween of each object. Only the part that moves _thing ends here;
        // the other part runs on to 1, and the sequence lives until then. With complete the ended
        // tweens jump to their end values and call back, otherwise they stay at 0.5 in silence.
        _world.Tweens.Kill(_thing, complete);
        Assert.False(_world.Tweens.IsRunning(_thing));
        Run(1);
        Assert.Equal(new Vector2(x), _thing.Position);
        Assert.Equal(1, other.Position.X);
        Assert.Equal(lines, string.Join(' ', _lines));
        Assert.False(whole.IsAlive);
    }

    [Fact]
    public void Dies_silently_with_its_target_or_its_owner()
    {
        var owner = new SceneObject("owner");
        var bound = _thing.TweenX(1, 1).BoundTo(owner).OnComplete(() => Note("bound"));
        var orphan = owner.TweenX(1, 1).OnComplete(() => Note("orphan"));
        // A paused tween gets no progress, but it must still notice that its owner is gone.
        var paused = _thing.TweenX(1, 1).BoundTo(owner);
        paused.Paused = true;
        // Being inactive doesn't stop a tween, only destruction does: the position still grows in
        // the next half second.
        _thing.SetActive(false);
        Run(0.5);
        Assert.True(_thing.Position.X > 0);
        owner.Destroy();
        Run(2);
        Assert.Empty(_lines);
        Assert.False(bound.IsAlive || orphan.IsAlive || paused.IsAlive);
        Assert.True(_thing.Position.X < 1);
    }

    [Fact]
    public void Without_length_it_still_completes_once_and_a_callback_may_start_the_next()
    {
        _world.Tweens.Sequence().OnComplete(() => Note("empty"));
        // The callback starts a tween on the same target while the tweens are being run, so their
        // collection has to bear additions at that moment.
        _thing.TweenX(1, 0).OnComplete(() =>
        {
            Note("first");
            _thing.TweenX(2, 0).OnComplete(() => Note("second"));
        });
        _world.Tweens.Call(0.75f, () => Note("later"));
        Run(1);
        Assert.Equal(["empty", "first", "second", "later"], _lines);
        Assert.Equal(2, _thing.Position.X);
    }

    [Fact]
    public void Turns_the_shorter_way_or_through_the_whole_angle()
    {
        _thing.Rotation = 350;
        // From 350 to 10 the shorter way is 20 degrees upwards, so half of it is 360 and the end
        // 370; the angle isn't brought back below 360. Half of the turn by -720 then leads to 370
        // - 360 = 10.
        _thing.TweenRotation(10, 1).With(Ease.Linear);
        Run(0.5);
        Assert.Equal(360, _thing.Rotation, 3);
        Run(0.5);
        _thing.TweenTurn(-720, 1).With(Ease.Linear);
        Run(0.5);
        Assert.Equal(10, _thing.Rotation, 3);
    }

    [Fact]
    public void Eases_join_their_ends_without_a_jump()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            // The ends must be met exactly, without tolerance, so that a finished tween leaves
            // precisely its end value.
            Assert.Equal((0f, 1f), (EaseCurve.At(ease, 0), EaseCurve.At(ease, 1)));
            for (var step = 0; step < 1000; step++)
            {
                var jump = EaseCurve.At(ease, (step + 1) / 1000f) - EaseCurve.At(ease, step / 1000f);
                Assert.True(Math.Abs(jump) < 0.05f, $"{ease} jumps by {jump} at {step / 1000f}");
            }
        }
        // OutBack overshoots its end by about a tenth; a larger third argument takes it further.
        Assert.Equal(1.1f, Enumerable.Range(0, 100).Max(x => EaseCurve.At(Ease.OutBack, x / 100f)), 2);
        Assert.True(EaseCurve.At(Ease.OutBack, 0.6f, 3) > EaseCurve.At(Ease.OutBack, 0.6f));
    }

    [Fact]
    public void What_is_over_can_start_again_from_where_its_target_is_then()
    {
        var step = _thing.TweenTurn(90, 0.25f);
        var whole = _world.Tweens.Sequence().Append(step).Call(() => Note("turned")).Append(_thing.TweenX(8, 0.5f).With(Ease.Linear));
        Run(1);
        Assert.Equal((90, 8, false), (_thing.Rotation, _thing.Position.X, whole.IsAlive));
        _thing.Position = Vector2.Zero;
        whole.Restart();
        // A second restart begins again without adding a second run. After 0.5 seconds the turn
        // has gone from 90 to 180 in its quarter second, and X is halfway from 0 to 8.
        whole.Restart();
        Run(0.5);
        Assert.Equal((180, 4, true), (_thing.Rotation, _thing.Position.X, whole.IsAlive));
        whole.Kill();
        // Restarting also works after a kill, and again from the present values: the turn goes
        // from 180 to 270, X from 4 to 8.
        whole.Restart();
        Run(2);
        Assert.Equal((270, 8, "turned turned turned"), (_thing.Rotation, _thing.Position.X, string.Join(' ', _lines)));
        // A tween that is a step of a sequence can't be restarted alone.
        Assert.Throws<InvalidOperationException>(step.Restart);

        var rounds = 0;
        Tween? again = null;
        again = _world.Tweens.Value(0, 1, 0.25f, _ => { }).OnComplete(() =>
        {
            if (++rounds < 3)
            {
                again!.Restart();
            }
        });
        Run(0.5);
        // Two frames have completed two rounds, and each callback started the next. Completing by
        // force ends the third, where the callback no longer restarts.
        again.Kill(complete: true);
        Assert.Equal((3, false), (rounds, again.IsAlive));
        // Note adds to _lines here too. A fourth entry still fits the list's first four places; a
        // fifth would make it grow and be counted.
        Assert.Equal(0, Allocations.Of(() =>
        {
            whole.Restart();
            Run(1);
        }));
    }

    [Fact]
    public void Allocates_nothing_while_running()
    {
        for (var i = 0; i < 100; i++)
        {
            _world.Tweens.Sequence().Append(_thing.TweenPosition(Vector2.One, 1)).Join(_thing.TweenScale(2, 2)).Loop(-1, yoyo: true);
            _thing.TweenRotation(90, 1).Loop();
        }
        // Ten seconds take the two-second sequences through five rounds, there and back, so
        // whatever is set up on first use exists before the measuring.
        Run(10);
        Assert.Equal(0, Allocations.Of(() => Run(10)));
    }
}
