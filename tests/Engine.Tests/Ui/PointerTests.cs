/*
 * Checks which objects hear a press, click or drag and in what order graphics are hit. The stage
 * posts an input event and runs a frame for it, and small listener components write what they hear
 * into one shared list. Comparing that list shows the order of calls across several objects.
 * Canvas units equal screen pixels here, so places of images and fingers can be compared directly.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class PointerTests
{
    private readonly UiStage _stage = new();
    private readonly List<string> _heard = [];

    private sealed class Listener : Component, IPressHandler, IClickHandler
    {
        /// <summary>
        /// `Listen` replaces this with the test's list, so that calls on different objects end up
        /// in one sequence.
        /// </summary>
        [Runtime] public List<string> Heard = [];

        public void OnPointerDown(PointerEvent pointer) => Heard.Add(Name + " down");

        public void OnPointerUp(PointerEvent pointer) => Heard.Add(Name + " up");

        public void OnPointerClick(PointerEvent pointer) => Heard.Add(Name + " click");
    }

    private sealed class Dragger : Component, IDragHandler
    {
        /// <summary>
        /// A test that leaves this list alone keeps the dragger's calls out of the comparison.
        /// </summary>
        [Runtime] public List<string> Heard = [];

        public void OnPotentialDrag(PointerEvent pointer) => Heard.Add(Name + " potential");

        public void OnBeginDrag(PointerEvent pointer) => Heard.Add(Name + " begin");

        /// <summary>
        /// Writes the distance from the press and not from the last move, so moves from 100 to 110
        /// and then 130 give 10 and 30.
        /// </summary>
        public void OnDrag(PointerEvent pointer) => Heard.Add($"{Name} drag {pointer.Position.X - pointer.PressPosition.X}");

        public void OnEndDrag(PointerEvent pointer) => Heard.Add(Name + " end");
    }

    [Fact]
    public void A_click_beside_the_frame_reaches_only_what_covers_its_whole_width()
    {
        Listen(_stage.PlaceImage("sheet", 0, 0, 720, 1440));
        Listen(_stage.PlaceImage("tab", 600, 0, 120, 100));
        // Both taps lie outside the 720 units of the canvas. The tab touches the right edge but
        // does not span the width, so it hears nothing, even at a height where it lies.
        _stage.Tap(900, 50);
        _stage.Tap(-50, 700);
        Assert.Equal(["sheet down", "sheet up", "sheet click", "sheet down", "sheet up", "sheet click"], _heard);
    }

    private SceneObject Listen(Graphic graphic)
    {
        graphic.Object.Add<Listener>().Heard = _heard;
        return graphic.Object;
    }

    [Fact]
    public void A_click_needs_press_and_release_on_the_same_object()
    {
        var button = _stage.PlaceImage("button", 100, 100, 200, 80);
        Listen(button);
        // The sign covers the place of the first tap but handles nothing, so the press goes up to
        // its parent, the button.
        _stage.PlaceImage("sign", 10, 10, 40, 40, button.Object);

        _stage.Tap(120, 120);
        Assert.Equal(["button down", "button up", "button click"], _heard);

        _heard.Clear();
        _stage.Press(150, 120);
        // Released away from the button, the press still ends with an up, but there is no click.
        _stage.Release(600, 900);
        Assert.Equal(["button down", "button up"], _heard);
    }

    [Fact]
    public void A_drag_takes_the_press_over_and_stays_with_its_object()
    {
        var list = _stage.PlaceImage("list", 0, 0, 700, 700);
        list.Object.Add<Dragger>().Heard = _heard;
        var row = Listen(_stage.PlaceImage("row", 0, 100, 700, 100, list.Object));

        _stage.Press(100, 150);
        // Nine pixels are not yet a drag: the list has only been told that one may come. The tenth
        // begins it.
        _stage.Move(109, 150);
        Assert.Equal(["row down", "list potential"], _heard);

        _heard.Clear();
        _stage.Move(110, 150);
        // Moving the row elsewhere, switching the list off and leaving its area must not break the
        // drag, since it stays with the object it began on.
        row.SetParent(_stage.Canvas.Object);
        list.Object.SetActive(false);
        _stage.Move(130, 1000);
        _stage.Frame();
        _stage.Release(130, 1000);
        // The row's press ends before the list's drag begins. The frame without input adds no drag
        // call.
        Assert.Equal(["row up", "list begin", "list drag 10", "list drag 30", "list end"], _heard);
    }

    [Fact]
    public void A_press_that_has_become_a_drag_clicks_nothing()
    {
        var list = _stage.PlaceImage("list", 0, 0, 700, 700);
        list.Object.Add<Dragger>();
        Listen(_stage.PlaceImage("row", 0, 100, 700, 100, list.Object));
        _stage.Press(100, 150);
        _stage.Move(130, 150);
        _stage.Release(130, 150);
        Assert.Equal(["row down", "row up"], _heard);
    }

    [Fact]
    public void What_is_destroyed_under_the_finger_hears_nothing_more()
    {
        var card = _stage.PlaceImage("card", 0, 0, 100, 100).Object;
        card.Add<Dragger>().Heard = _heard;
        _stage.Press(50, 50);
        _stage.Move(80, 50);
        card.Destroy();
        // Cleared after the destruction, so only calls caused by the later move and release would
        // count.
        _heard.Clear();
        _stage.Move(90, 50);
        _stage.Release(90, 50);
        Assert.Empty(_heard);
    }

    [Fact]
    public void Each_finger_has_its_own_press()
    {
        Listen(_stage.PlaceImage("a", 0, 0, 100, 100));
        Listen(_stage.PlaceImage("b", 200, 0, 100, 100));

        _stage.Press(50, 50, finger: 1);
        _stage.Press(250, 50, finger: 2);
        _stage.Release(50, 50, finger: 1);
        // A cancelled press ends with an up but without a click, although the finger is still over
        // its object.
        _stage.Post(InputKind.PointerCancel, 250, 50, finger: 2);

        Assert.Equal(["a down", "b down", "a up", "a click", "b up"], _heard);
    }

    /// <summary>
    /// Refuses hits in the left 50 pixels, so they pass through to what lies behind.
    /// </summary>
    private sealed class Hole : Component, IHitFilter
    {
        public bool Accepts(Vector2 pixel, Camera camera) => pixel.X > 50;
    }

    [Fact]
    public void Hits_are_front_most_first_and_respect_masks_groups_layers_and_filters()
    {
        // Later images lie in front of earlier ones, except that the layer's order of 5 lifts
        // `top` above `front`. The mask cuts `wide` down to the window's 200 units, so it is hit
        // at 100 but not at 250.
        _stage.PlaceImage("ground", 0, 0, 720, 1440);
        var top = _stage.PlaceImage("top", 0, 0, 300, 300);
        top.Object.Add<CanvasLayer>().Order = 5;
        var window = _stage.Place("window", 0, 0, 200, 200);
        window.Add<Mask>();
        _stage.PlaceImage("wide", 0, 0, 400, 400, window);
        var front = _stage.PlaceImage("front", 0, 0, 500, 500);

        Assert.Equal("top front wide ground", Hits(100, 100));
        Assert.Equal("top front ground", Hits(250, 250));
        front.Object.Add<CanvasGroup>().BlocksHits = false;
        Assert.Equal("top wide ground", Hits(100, 100));
        top.Object.Add<Hole>();
        Assert.Equal("wide ground", Hits(40, 100));
    }

    /// <summary>
    /// Joins the names in the order in which `CollectHits` delivers them, which is the order under
    /// test.
    /// </summary>
    private string Hits(float x, float y)
    {
        var hits = new List<Graphic>();
        _stage.World.Pointers.CollectHits(new Vector2(x, y), hits);
        return string.Join(' ', hits.Select(hit => hit.Name));
    }

    [Fact]
    public void A_locked_group_silences_buttons_but_keeps_the_touch()
    {
        var clicks = 0;
        var group = _stage.Place("group", 0, 0, 700, 700).Add<CanvasGroup>();
        var button = _stage.Place("button", 0, 0, 100, 100, group.Object).Add<Button>();
        button.Clicked += () => clicks++;

        _stage.Tap(50, 50);
        group.Interactable = false;
        _stage.Tap(50, 50);
        Assert.Equal(1, clicks);
        // The locked button is still hit, so the touch does not fall through to something behind
        // it.
        Assert.Equal("button", Hits(50, 50));
    }
}
