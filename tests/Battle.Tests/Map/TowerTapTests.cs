using System.Numerics;
using System.Reflection;
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class TowerTapTests
{
    private readonly BattleMap m_map = new("a\n*");
    private readonly Camera m_camera = new SceneObject("camera").Add<Camera>();
    private readonly Canvas m_canvas = new SceneObject("Canvas").Add<Canvas>();
    private readonly List<TowerBase> m_told = [];

    public TowerTapTests()
    {
        // The proxy writes into the list of the test itself, so the checks can read it directly.
        GameManager.Screens = DispatchProxy.Create<IBattleScreens, Screens>();
        ((Screens)GameManager.Screens).Told = m_told;
        new TemplateReader(AssetPacks.Current, World.Current).Read("field", """
            <Object size="2000">
              <HitArea/>
              <JoyStick circle="#ring" point="#ring/knob"/>
              <Object name="ring" size="180"><Object name="knob" size="80"/></Object>
            </Object>
            """)!.Make(m_canvas.Object, active: true).Get<JoyStick>()!.Init();
    }

    [Fact]
    public void A_tap_tells_about_the_tower_below_unless_something_else_was_meant()
    {
        // The towers are one unit wide and stand three apart, so that a touch at a given place can
        // meet at most one of them.
        var cannon = Place(TowerType.Cannon, new Vector2(0, 0));
        var arrow = Place(TowerType.Arrow, new Vector2(3, 0));
        Place(TowerType.Obstacles, new Vector2(-3, 0));
        // A finger is never quite still.
        Tap(new Vector2(0.4f, 0.4f), new Vector2(0.35f, 0.4f));
        Tap(new Vector2(3, 0), new Vector2(3, 0));
        Assert.Equal([cannon, arrow], m_told);

        // A stroke that steers the hero, also within a tower; an obstacle, the ground.
        Tap(new Vector2(0.4f, 0.4f), new Vector2(-0.4f, 0.4f));
        // These two begin on the cannon and end on open ground and on the arrow tower; neither end
        // may count as a tap.
        Tap(new Vector2(0, 0), new Vector2(0, 2));
        Tap(new Vector2(0, 0), new Vector2(3, 0));
        Tap(new Vector2(-3, 0), new Vector2(-3, 0));
        Tap(new Vector2(0, 2), new Vector2(0, 2));

        // A window over all is meant itself, even if the tap closes it within one frame.
        var window = UiScene.Place("window", m_canvas.Object);
        window.Add<HitArea>();
        // The window closes itself on the click, so it may already be gone when the field looks
        // for what lies under the finger.
        window.Add<Button>().Clicked += () => window.SetActive(false);
        // Press and release are posted before a single frame runs, unlike in Tap, which spreads
        // them over two.
        Post(InputKind.PointerDown, new Vector2(0, 0));
        Post(InputKind.PointerUp, new Vector2(0, 0));
        m_map.Run(1);
        // Proves that the click reached the window; otherwise the unchanged list would say little.
        Assert.False(window.ActiveSelf);
        Assert.Equal([cannon, arrow], m_told);
    }

    /// <summary>
    /// The collider sits on a child in the layer "Tower" and the tower component on its parent, so
    /// a hit has to be traced upwards to find the tower.
    /// </summary>
    private static TowerBase Place(TowerType type, Vector2 position)
    {
        SceneObject tower = new(type.ToString()) { Position = position };
        var part = new SceneObject("body", tower) { Layer = Layers.Of("Tower") };
        part.Add<BoxCollider>().Size = Vector2.One;
        var made = tower.Add<TowerBase>();
        made.m_towerType = type;
        return made;
    }

    private void Tap(Vector2 press, Vector2 release)
    {
        Post(InputKind.PointerDown, press);
        m_map.Run(1);
        Post(InputKind.PointerMove, release);
        Post(InputKind.PointerUp, release);
        m_map.Run(1);
    }

    /// <summary>
    /// Points are given in world units and turned into screen places by the camera. The pointer id
    /// stays 1, so press, move and release belong to one finger.
    /// </summary>
    private void Post(InputKind kind, Vector2 point) => World.Current.Input.Post(new InputEvent(kind, 1, m_camera.ToScreen(point)));

    /// <summary>
    /// DispatchProxy derives a class from this one at run time, so it must not be sealed and needs
    /// a constructor without parameters.
    /// </summary>
    public class Screens : DispatchProxy
    {
        public List<TowerBase> Told { get; set; } = [];

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            // Whatever method is called, its first argument is taken as a tower; a call with
            // anything else would throw here.
            Told.Add((TowerBase)arguments![0]!);
            return null;
        }
    }
}
