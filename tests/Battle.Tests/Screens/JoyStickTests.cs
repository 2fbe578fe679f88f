/*
 * Drives a JoyStick with pointer events and reads the direction from InputManager, once with a
 * ring that comes to the finger and once with a fixed one. Do takes the finger's shift from the
 * point of the press, so both settings must give the same direction.
 */
using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class JoyStickTests
{
    private readonly GuideScene _guide = new();

    [Theory]
    [InlineData("", -100, 50)]
    [InlineData("isFixedArea='true'", 0, 0)]
    public void The_ring_comes_under_the_finger_or_stays_and_steers_as_far_as_the_finger_pulls(string setting, float x, float y)
    {
        GuideScene.Load("");
        var field = _guide.Scene.Read("field", $"""
            <Object size="700 1000">
              <HitArea/>
              <JoyStick circle="#ring" point="#ring/knob" {setting}/>
              <Object name="ring" size="180"><Object name="knob" size="80"/></Object>
            </Object>
            """).Make(_guide.Scene.Canvas.Object, active: true);
        field.Get<JoyStick>()!.Init();
        var ring = field.Find("ring")!;
        Vector2 press = new(-100, 50);

        Assert.Equal((0, 0, false), Do(InputKind.PointerDown, 0, 0));
        // A pull of 4 is too small to bring up the ring.
        Assert.Equal((0, 0, false), Do(InputKind.PointerMove, 4, 0));
        // The ring is 180 wide and the knob 80, which leaves the knob 50 to move. A pull of 25 is
        // therefore one half, and 400 is cut to 1 with the knob at -50.
        Assert.Equal((0.5f, 0, true), Do(InputKind.PointerMove, 25, 0));
        Assert.True(Vector2.Distance(new Vector2(x, y), ring.Position) < 0.01f);
        Assert.Equal((0, -1, true), Do(InputKind.PointerMove, 0, -400));
        Assert.Equal(-50, ring.Find("knob")!.Position.Y, 0.01f);
        // Back within the small range the direction is zero, but the ring stays until the finger
        // lifts.
        Assert.Equal((0, 0, true), Do(InputKind.PointerMove, 0, 4));
        Do(InputKind.PointerMove, 25, 0);
        Assert.Equal((0, 0, false), Do(InputKind.PointerUp, 25, 0));

        (float X, float Y, bool IsShown) Do(InputKind kind, float x, float y)
        {
            _guide.Scene.Post(kind, _guide.Scene.Canvas.Camera.ToScreen(field.ToWorldPoint(press + new Vector2(x, y))));
            var way = InputManager.JoyStick;
            return (MathF.Round(way.X, 2), MathF.Round(way.Y, 2), ring.ActiveSelf);
        }
    }
}
