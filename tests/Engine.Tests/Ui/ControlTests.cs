/*
 * Checks scroll views, toggles and sliders by feeding them presses, moves and wheel events through
 * a UiStage. The list tests share List, which builds a view 400 high with content of a given
 * height and records the offset at each Moved event. Movement after a release, and changes made by
 * code, take effect in the frames that follow.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ControlTests
{
    private readonly UiStage _stage = new();

    private ScrollView List(float height, out List<float> moves)
    {
        var view = _stage.Place("view", 0, 0, 300, 400).Add<ScrollView>();
        var content = new SceneObject("content", view.Object).Add<Box>();
        // Anchored and pivoted at the top, the content shows its beginning at offset 0 and its end
        // at its height minus 400.
        content.AnchorMin = content.AnchorMax = content.Pivot = new Vector2(0.5f, 1);
        content.ExtraSize = new Vector2(300, height);
        view.Content = content;
        // A lambda can't capture an out parameter, so the handler uses this second reference to
        // the same list.
        var heard = moves = [];
        view.Moved += () => heard.Add(content.Offset.Y);
        _stage.Frame();
        return view;
    }

    [Fact]
    public void A_list_follows_the_finger_and_runs_out()
    {
        var view = List(2000, out var moves);
        _stage.Press(100, 100);
        for (var y = 120; y <= 200; y += 20)
        {
            _stage.Move(100, y);
        }
        // From where the press became a drag.
        Assert.Equal(80, view.Content!.Offset.Y, 0.01f);
        _stage.Release(100, 200);
        Assert.True(view.Velocity.Y > 300, $"{view.Velocity}");

        for (var i = 0; i < 600 && view.Velocity != Vector2.Zero; i++)
        {
            _stage.Frame();
        }
        Assert.Equal(Vector2.Zero, view.Velocity);
        // The list must run on past the place of release but not beyond its end, 2000 - 400 =
        // 1600. The sorted comparison below shows that it never turned back on the way.
        Assert.InRange(view.Content.Offset.Y, 200, 1600);
        Assert.Equal(moves.Order(), moves);
    }

    [Fact]
    public void An_end_gives_way_and_springs_back()
    {
        var view = List(2000, out _);
        _stage.Press(100, 390);
        _stage.Move(100, 380);
        _stage.Move(100, 180);
        // The finger pulls 200 past the beginning, but the content follows only part of the way.
        Assert.InRange(view.Content!.Offset.Y, -150, -50);
        _stage.Release(100, 190);
        for (var i = 0; i < 120; i++)
        {
            _stage.Frame();
        }
        Assert.Equal(0, view.Content.Offset.Y, 0.02f);
    }

    [Fact]
    public void Wheel_and_code_move_within_the_ends_and_every_change_is_told()
    {
        // There are 550 - 400 = 150 units to scroll. The first turn of the wheel moves 120, the
        // second only the 30 that are left. Position counts from the other side: 1 is the top, so
        // an offset of 50 gives 1 - 50 / 150 = 2 / 3.
        var view = List(550, out var moves);
        _stage.Move(100, 100, finger: 0);
        _stage.World.Input.Post(new InputEvent(InputKind.Wheel, Position: new Vector2(0, -1)));
        _stage.Frame();
        _stage.World.Input.Post(new InputEvent(InputKind.Wheel, Position: new Vector2(0, -1)));
        _stage.Frame();
        view.Position = new Vector2(0, 1);
        _stage.Frame();
        view.Content!.Offset = new Vector2(0, 50);
        _stage.Frame();
        Assert.Equal([120, 150, 0, 50], moves);
        Assert.Equal(2 / 3f, view.Position.Y, 0.001f);
    }

    [Fact]
    public void The_wheel_turns_the_list_also_over_a_strip_in_it()
    {
        var view = List(2000, out _);
        var strip = new SceneObject("strip", view.Content!.Object);
        // The strip fills the whole content, so the pointer is certainly over it. It scrolls only
        // sideways and has to leave the vertical wheel to the list around it.
        strip.Add<Box>().ExtraSize = new Vector2(300, 2000);
        (strip.Add<ScrollView>().Horizontal, strip.Get<ScrollView>()!.Vertical) = (true, false);
        _stage.Move(100, 100, finger: 0);
        _stage.World.Input.Post(new InputEvent(InputKind.Wheel, Position: new Vector2(0, -1)));
        _stage.Frame();
        Assert.Equal(120, view.Content.Offset.Y);
    }

    [Fact]
    public void Short_content_stays_at_the_top()
    {
        var view = List(100, out _);
        // Content of 100 in a view of 400 has nowhere to scroll, so it returns from any offset.
        view.Content!.Offset = new Vector2(0, 60);
        for (var i = 0; i < 120; i++)
        {
            _stage.Frame();
        }
        Assert.Equal(0, view.Content.Offset.Y, 0.02f);
    }

    [Fact]
    public void A_group_keeps_one_toggle_on()
    {
        var reader = new TemplateReader(new NoAssets(), _stage.World);
        var template = reader.Read("tabs", """
            <Object size="300 100">
              <ToggleGroup/>
              <Object name="a" rect="0 0 100 100"><Toggle isOn="true" group="#"/></Object>
              <Object name="b" rect="100 0 100 100"><Toggle group="#" whenOn="#b/mark"/><Object name="mark"/></Object>
            </Object>
            """);
        Assert.Empty(reader.Problems);
        var tabs = template!.Make(_stage.Canvas.Object);
        var (a, b) = (tabs.Find("a")!.Get<Toggle>()!, tabs.Find("b")!.Get<Toggle>()!);
        Assert.False(tabs.Find("b/mark")!.ActiveSelf);
        var heard = new List<string>();
        a.Changed += isOn => heard.Add("a " + isOn);
        b.Changed += isOn => heard.Add("b " + isOn);

        _stage.Tap(360, 720);
        // The second tap hits the toggle that is already on. The group doesn't let it go off, so
        // nothing more is heard; the first tap switched a off before b came on.
        _stage.Tap(360, 720);
        Assert.Equal(["a False", "b True"], heard);
        Assert.True(tabs.Find("b/mark")!.ActiveSelf);
    }

    [Fact]
    public void A_slider_follows_the_finger_along_its_width()
    {
        var slider = _stage.Place("slider", 100, 0, 200, 40).Add<Slider>();
        var heard = new List<float>();
        slider.Changed += heard.Add;
        // The slider reaches from 100 to 300, so 150 gives 50 / 200 = 0.25. Once pressed, it
        // follows the finger at any height, and 900 is held at 1. The release changes no value and
        // isn't told.
        _stage.Press(150, 20);
        _stage.Move(200, 900);
        _stage.Move(900, 20);
        _stage.Release(900, 20);
        Assert.Equal([0.25f, 0.5f, 1], heard.Select(value => MathF.Round(value, 3)));
    }
}
