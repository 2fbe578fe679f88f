/*
 * Checks the motions that templates attach to objects: swings, pulses, turns, flashes, wiggles,
 * shines and flowing textures. Most tests call Make for an object with a picture and one or more
 * motions, step the scene by exact times and compare the result with a value worked out from the
 * motion's length. Many first pass a frame of no length and count time from there. Where the
 * clock's speed is 0, the motion has to run on real time. Stopping or hiding a motion must give
 * the object its first state back.
 */
using System.Numerics;
using Engine.Tests;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class MotionTests
{
    private readonly UiScene _scene = new();

    /// <summary>
    /// The group's template names Counter.Count as text, so a new name here has to be changed there
    /// as well.
    /// </summary>
    private sealed class Counter : Component
    {
        [Runtime] public int Counted;

        public void Count() => Counted++;
    }

    /// <summary>
    /// The Image stands before the given components, so motions that colour or shade a picture find
    /// one on their own object.
    /// </summary>
    private SceneObject Make(string components)
        => _scene.Read("template", $"""<Object size="100 100"><Image/>{components}</Object>""").Make(_scene.Canvas.Object);

    [Fact]
    public void A_motion_swings_from_the_state_it_found_and_puts_it_back()
    {
        var made = Make("""<PositionLoopTweenAnimation space="Anchored" positionOffset="0 20" ease="Linear" ignoreTimeScale="true"/>""");
        _scene.World.Clock.Speed = 0;
        _scene.Pass(0);
        // A linear way of 20 in half a second is at 10 after 0.25, and at 10 again after 0.75 on
        // the way back.
        _scene.Pass(0.25);
        Assert.Equal(10, made.Box!.Offset.Y, 0.01f);
        _scene.Pass(0.5);
        Assert.Equal(10, made.Box.Offset.Y, 0.01f);
        made.SetActive(false);
        Assert.Equal(0, made.Box.Offset.Y);

        // With AutoPlay off the motion still resumes, because it was playing when the object was
        // hidden. One that was paused beforehand stays still after hiding and showing, at the
        // offset it started from.
        made.Get<PositionLoopTweenAnimation>()!.AutoPlay = false;
        made.SetActive(true);
        _scene.Pass(0);
        _scene.Pass(0.25);
        Assert.Equal(10, made.Box.Offset.Y, 0.01f);
        made.Get<PositionLoopTweenAnimation>()!.PauseAnimation();
        made.SetActive(false);
        made.SetActive(true);
        _scene.Pass(0.25);
        Assert.Equal(0, made.Box.Offset.Y);
    }

    /// <summary>
    /// LoopCount counts half cycles: the first 0.1 seconds grow to 1.1, the second shrink back to
    /// 1, and then the motion ends by itself.
    /// </summary>
    [Fact]
    public void Two_half_cycles_pulse_once()
    {
        var made = Make("""<ScaleLoopTweenAnimation autoPlay="false"/>""");
        var pulse = made.Get<ScaleLoopTweenAnimation>()!;
        (pulse.LoopCount, pulse.HalfCycleDuration, pulse.IgnoreTimeScale) = (2, 0.1f, true);
        pulse.RefreshInitialState();
        pulse.PlayAnimation();
        _scene.Pass(0);
        _scene.Pass(0.1);
        Assert.Equal(1.1f, made.Scale.X, 0.001f);
        _scene.Pass(0.1);
        Assert.Equal(1, made.Scale.X, 0.001f);
        Assert.False(pulse.IsPlaying);
        // A length of zero is raised to 0.01, so a half cycle keeps some duration.
        pulse.HalfCycleDuration = 0;
        Assert.Equal(0.01f, pulse.HalfCycleDuration);
    }

    [Fact]
    public void A_turning_object_and_a_breathing_colour_keep_going()
    {
        var made = Make("""<RotateLoopTweenAnimation/><ImageBreathTweenAnimation toColor="#ffffff00" ease="Linear"/>""");
        _scene.Pass(0);
        _scene.Pass(0.2);
        // One turn takes a second, so 0.2 seconds make 72 degrees, counted negative. The alpha
        // goes from 1 to 0 in 0.8 seconds and has lost a quarter by now.
        Assert.Equal(-72, made.Rotation, 0.1f);
        Assert.Equal(0.75f, made.Get<Image>()!.Colour.A, 0.01f);
        _scene.Pass(1);
        // The remainder takes whole turns away: -432 and -72 are the same angle.
        Assert.Equal(-72, MathF.IEEERemainder(made.Rotation, 360), 0.1f);
    }

    [Theory]
    [InlineData("Local", 90 - 72)]
    [InlineData("World", -72)]
    public void An_object_turns_with_its_parent_or_in_the_world(string space, float expected)
    {
        SceneObject parent = new("parent", _scene.Canvas.Object);
        var turning = _scene.Read("template", $"""<Object><RotateLoopTweenAnimation space="{space}"/></Object>""").Make(parent);
        _scene.Pass(0);
        // The parent turns after the motion has started. In Local space its 90 degrees are added
        // to the -72; in World space the motion makes up for them.
        parent.Rotation = 90;
        _scene.Pass(0.2);
        Assert.Equal(expected, turning.WorldRotation, 0.1f);
    }

    /// <summary>
    /// The delay of the second step counts from the first, so the sign shows at once and turns
    /// after half a second. A rotation starts by itself elsewhere, but the group holds this one
    /// back until its step.
    /// </summary>
    [Fact]
    public void A_group_plays_its_steps_in_their_time()
    {
        var made = _scene.Read("template", """
            <Object size="100 100">
              <TweenAnimationGroupController onCompleted="#:Counter.Count">
                <steps>
                  <Step action="SetObjectActive" objectTarget="#sign"/>
                  <Step delayBefore="0.5" action="PlayAnimation" animationTarget="#sign"/>
                </steps>
              </TweenAnimationGroupController>
              <Counter/>
              <Object name="sign" active="false"><RotateLoopTweenAnimation/></Object>
            </Object>
            """).Make(_scene.Canvas.Object);
        var group = made.Get<TweenAnimationGroupController>()!;
        var sign = made.Find("sign")!;
        _scene.Pass(0.1);
        _scene.Pass(0.1);
        Assert.True(sign.IsActive);
        _scene.Pass(0.2);
        Assert.False(sign.Get<RotateLoopTweenAnimation>()!.IsPlaying);
        _scene.Pass(0.2);
        Assert.True(sign.Get<RotateLoopTweenAnimation>()!.IsPlaying);
        // The group is complete once its last step has started; it does not wait for a rotation
        // that has no end.
        Assert.Equal(1, made.Get<Counter>()!.Counted);

        // Pausing the group also halts the motion it started. Stopping it undoes the steps: the
        // sign is hidden again and its angle is back at 0.
        group.PauseAnimation();
        _scene.Pass(0.1);
        var angle = sign.Rotation;
        _scene.Pass(0.1);
        Assert.Equal(angle, sign.Rotation);
        group.StopAnimation();
        Assert.False(sign.ActiveSelf);
        Assert.Equal(0, sign.Rotation);
    }

    [Fact]
    public void A_new_flash_ends_the_one_before()
    {
        List<string> ended = [];
        var mask = UiFlashMask.Create(_scene.Canvas.Object, "flash")!.SetDuration(0.1f, 0.3f, 2);
        var image = _scene.Canvas.Object.Find("flash")!.Get<Image>()!;
        mask.Play(() => ended.Add("first"));
        _scene.Pass(0);
        _scene.Pass(0.1);
        Assert.Equal(1, image.Colour.A, 0.01f);
        mask.Play(() => ended.Add("second"));
        // The first callback runs inside the second Play, so a caller waiting for its flash is not
        // forgotten. Stop does the same for the second.
        Assert.Equal(["first"], ended);
        _scene.Pass(0);
        _scene.Pass(0.2);
        // After 0.2 seconds the rise of 0.1 is over and a third of the 0.3 second fall is done, so
        // the alpha lies well between its ends.
        Assert.InRange(image.Colour.A, 0.1f, 0.9f);
        mask.Stop();
        Assert.Equal(["first", "second"], ended);
        Assert.Equal(0, image.Colour.A);
    }

    [Fact]
    public void A_white_flash_is_whitest_at_once_and_fades_while_paused()
    {
        var made = Make("<UiWhiteFlash/>");
        Recorder device = new();
        var ended = 0;
        var flash = made.Get<UiWhiteFlash>()!;
        flash.Init(0.3f, true, 0, 1);
        flash.Play(() => ended++);
        _scene.World.Clock.Speed = 0;
        // No empty frame comes first here: the white falls from the start as 1 - t / 0.3, which
        // gives 0.99 after 0.003 seconds and 0.5 after 0.15.
        _scene.Pass(0.003);
        Assert.Equal(0.99f, White(), 0.001f);
        _scene.Pass(0.147);
        Assert.Equal(0.5f, White(), 0.001f);
        _scene.Pass(0.16);
        Assert.Equal(0, White());
        Assert.Equal(1, ended);

        // Draws a frame and reads the white from the first vertex, so it checks what reaches the
        // device and not a field of the component.
        float White()
        {
            _scene.World.Frame(device);
            return device.Vertices[0].Extra.X;
        }
    }

    [Fact]
    public void A_wiggling_button_ends_where_it_began()
    {
        var made = Make("""<UiButtonLoopMotion loopCount="1" enableScale="true"/>""");
        _scene.Pass(0);
        _scene.Pass(0.055);
        Assert.Equal(8, made.Rotation, 0.1f);
        _scene.Pass(0.03);
        // Stopped in the middle of a wiggle, the button must not stay tilted or enlarged. The
        // second run ends by itself after its single loop and has to arrive at the same state.
        made.Get<UiButtonLoopMotion>()!.Stop();
        Assert.Equal((0, Vector2.One), (made.Rotation, made.Scale));
        made.Get<UiButtonLoopMotion>()!.Play();
        _scene.Run(1.5);
        Assert.Equal(0, made.Rotation, 0.001f);
        Assert.Equal(1, made.Scale.X, 0.001f);
    }

    /// <summary>
    /// The light is halfway across 0.575 seconds after its start and begins anew every 2.5 seconds.
    /// Between sweeps, and during the start delay, the progress rests at -1.
    /// </summary>
    [Theory]
    [InlineData(0, 0.575, 0.5)]
    [InlineData(0, 1.2, -1)]
    [InlineData(0, 2.5 + 0.575, 0.5)]
    [InlineData(2, 1.9, -1)]
    [InlineData(2, 2.575, 0.5)]
    public void Light_sweeps_over_a_picture_and_rests(float delay, double time, float progress)
    {
        var made = Make($"""<UiSweepShine startDelay="{delay}"/>""");
        _scene.Pass(time);
        var material = made.Get<Image>()!.Material!;
        Assert.Equal(progress, material.Get("_ShineProgress").X, 0.001f);
        // Removing the component must also take away the material and the vertex helper it added,
        // or the picture would go on being drawn with them.
        made.Remove(made.Get<UiSweepShine>()!);
        Assert.Null(made.Get<Image>()!.Material);
        Assert.Null(made.Get<UiSweepShineVertexData>());
    }

    [Fact]
    public void A_flowing_picture_wraps_around_and_may_be_a_part_of_its_texture()
    {
        var made = Make("""<UiUvFlow usePixelRect="true"/>""");
        var flow = made.Get<UiUvFlow>()!;
        var material = made.Get<Image>()!.Material!;
        // Without a flow texture the effect is turned down to 0, although the material is already
        // in place.
        Assert.Equal(0, material.Get("_FlowIntensity").X);
        flow.SetFlowTexture(new Sprite
        {
            Name = "flow",
            Texture = new Texture("t", 220, 110, new byte[220 * 110 * 4]),
            Uv = new Vector4(0, 0, 1, 1),
            Size = new Vector2(220, 110),
        });
        // The picture is square and the flow texture twice as wide as high, so half its width is
        // enough. The 1 and -1 run through its height in reverse.
        Assert.Equal(new Vector4(0, 1, 0.5f, -1), material.Get("_FlowUvRect"));
        _scene.Pass(5.5);
        // The offset grows by 0.18 a second: 5.5 seconds give 0.99, and 5.6 give 1.008, which
        // wraps to 0.008.
        Assert.Equal(0.99f, material.Get("_FlowOffset").X, 0.001f);
        _scene.Pass(0.1);
        Assert.Equal(0.008f, material.Get("_FlowOffset").X, 0.001f);
    }

    [Fact]
    public void Elements_pop_in_one_after_another_without_moving()
    {
        // One cell is hidden and the last entry is null; neither may stop the others from popping
        // in.
        List<SceneObject?> cells = [.. Enumerable.Range(0, 4).Select(i => new SceneObject("cell" + i, _scene.Canvas.Object)), null];
        cells.ForEach(cell => cell?.Add<Box>());
        cells[1]!.SetActive(false);
        var corner = cells[0]!.ToWorldPoint(cells[0]!.Box!.Rect.Min);

        UiSequentialPopupAnimator.Prepare(cells, new Vector2(0.5f, 0));
        Assert.Equal(Vector2.Zero, cells[3]!.Scale);
        UiSequentialPopupAnimator.Play(cells, new Vector2(0.5f, 0));
        _scene.Pass(0);
        _scene.Pass(0.1);
        Assert.True(cells[0]!.Scale.X > cells[2]!.Scale.X && cells[2]!.Scale.X > 0);
        Assert.Equal(0, cells[3]!.Scale.X);
        _scene.Pass(0.25);
        Assert.Equal([1, 0, 1, 1], cells.Take(4).Select(cell => cell!.Scale.X));
        Assert.Equal(corner, cells[0]!.ToWorldPoint(cells[0]!.Box!.Rect.Min));
    }
}
