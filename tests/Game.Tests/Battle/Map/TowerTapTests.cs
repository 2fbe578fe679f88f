/*
 * Tests which taps on the battle map open the screen about a tower. A proxy replaces
 * GameManager.Screens and records the first argument of each call in m_told, so the towers told
 * about can be compared in order. Tap posts a press and a release through the world's input and
 * lets the map run after each. Dispose puts the real screens back, because the property is static
 * and outlives the test.
 */
using System.Numerics;
using System.Reflection;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class TowerTapTests : IDisposable
{
    private readonly BattleMap m_map = new("a\n*");
    private readonly Camera m_camera = new SceneObject("camera").Add<Camera>();
    private readonly List<TowerBase> m_told = [];

    public TowerTapTests()
    {
        // The proxy object derives from Screens, which is why the cast below works; Screens must
        // stay unsealed and keep a parameterless constructor for this.
        GameManager.Screens = DispatchProxy.Create<IBattleScreens, Screens>();
        ((Screens)GameManager.Screens).Told = m_told;
    }

    public void Dispose() => GameManager.Screens = new UiBattleScreens();

    [Fact]
    public void A_tap_tells_about_the_tower_below_unless_something_else_was_meant()
    {
        var cannon = Place(TowerType.Cannon, new Vector2(0, 0));
        var arrow = Place(TowerType.Arrow, new Vector2(3, 0));
        Place(TowerType.Obstacles, new Vector2(-3, 0));
        // Both points lie within the cannon's box, which reaches 0.5 from its middle, so a finger
        // that moves a little still taps.
        Tap(new Vector2(0.4f, 0.4f), new Vector2(-0.4f, 0.4f));
        Tap(new Vector2(3, 0), new Vector2(3, 0));
        Assert.Equal([cannon, arrow], m_told);

        // Off the tower, on another one, an obstacle, the ground.
        Tap(new Vector2(0, 0), new Vector2(0, 2));
        Tap(new Vector2(0, 0), new Vector2(3, 0));
        Tap(new Vector2(-3, 0), new Vector2(-3, 0));
        Tap(new Vector2(0, 2), new Vector2(0, 2));

        // The joystick lies over all; a button on it is meant itself.
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        // The two hit areas are placed alike except for their names: the first lets the tap
        // through to the cannon, the second keeps it.
        UiScene.Place("joystick", canvas.Object).Add<HitArea>();
        Tap(new Vector2(0, 0), new Vector2(0, 0));
        UiScene.Place("button", canvas.Object).Add<HitArea>();
        Tap(new Vector2(0, 0), new Vector2(0, 0));
        Assert.Equal([cannon, arrow, cannon], m_told);
    }

    private static TowerBase Place(TowerType type, Vector2 position)
    {
        SceneObject tower = new(type.ToString()) { Position = position };
        // The collider sits on a child in the Tower layer while TowerBase sits on the parent, so a
        // hit has to be traced upwards.
        var part = new SceneObject("body", tower) { Layer = Layers.Of("Tower") };
        part.Add<BoxCollider>().Size = Vector2.One;
        var made = tower.Add<TowerBase>();
        made.m_towerType = type;
        return made;
    }

    private void Tap(Vector2 press, Vector2 release)
    {
        World.Current.Input.Post(new InputEvent(InputKind.PointerDown, 1, m_camera.ToScreen(press)));
        // Press and release are handled in separate runs, with the same pointer number to join
        // them.
        m_map.Run(1);
        World.Current.Input.Post(new InputEvent(InputKind.PointerUp, 1, m_camera.ToScreen(release)));
        m_map.Run(1);
    }

    public class Screens : DispatchProxy
    {
        public List<TowerBase> Told { get; set; } = [];

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            // Any screen call whose first argument is not a tower would fail on this cast.
            Told.Add((TowerBase)arguments![0]!);
            return null;
        }
    }
}
