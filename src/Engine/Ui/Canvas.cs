using System.Numerics;

namespace Engine;

/// <summary>
/// The sheet that all interface objects lie on: 720 units wide and at least 1440 high, whatever the window. Its own camera
/// sees it so that 20 canvas units are one world unit.
/// </summary>
public sealed class Canvas : Component, IDrawer
{
    /// <summary>In units of its own camera. Pictures in the world are measured by <see cref="Sprite.UnitsPerCell"/>.</summary>
    public const float UnitsPerWorldUnit = 20;

    /// <summary>After the scenery and the world.</summary>
    public const int DefaultDrawOrder = 1000;

    private readonly record struct Lifted(SceneObject Top, int Order, float Alpha);

    private readonly List<Lifted> _lifted = [];
    private int _screenVersion = -1;
    private bool _isBeside;

    public int DrawOrder => BesideFrame ? Scenery.Order + 1 : DefaultDrawOrder;

    /// <summary>Shows what lies beyond the game's frame, on the land beside it. To be set before the canvas is switched on.</summary>
    public bool BesideFrame { get; set; }

    public Camera Camera { get; private set; } = null!;

    protected override void Created()
    {
        Object.GetOrAdd<Box>();
        Camera = Object.GetOrAdd<Camera>();
        Object.Scale = new Vector2(1 / UnitsPerWorldUnit);
        Fit();
    }

    protected override void Enabled()
    {
        World.AddDrawer(this);
        if (!BesideFrame)
        {
            World.Pointers.Add(this);
        }
    }

    protected override void Disabled()
    {
        World.RemoveDrawer(this);
        World.Pointers.Remove(this);
    }

    protected override void Update() => Fit();

    private void Fit()
    {
        var screen = World.Screen;
        if (_screenVersion == screen.Version)
        {
            return;
        }
        _screenVersion = screen.Version;
        var width = Template.DesignSize.X;
        Box!.ExtraSize = new Vector2(width, width * screen.Height / screen.Width);
        Camera.HalfHeight = Box.ExtraSize.Y / 2 / UnitsPerWorldUnit;
    }

    // ---- drawing ----

    public void Draw(DrawList list)
    {
        Fit();
        list.View = Camera.View;
        list.BesideFrame = BesideFrame;
        _lifted.Clear();
        DrawTree(Object, list, 1);
        for (var i = 0; i < _lifted.Count; i++)
        {
            var next = TakeLowest(i);
            DrawTree(next.Top, list, next.Alpha, isLifted: true);
        }
        list.BesideFrame = false;
    }

    // Layers may hold further layers, which join the end of the list while the others are drawn.
    private Lifted TakeLowest(int from)
    {
        var lowest = from;
        for (var i = from + 1; i < _lifted.Count; i++)
        {
            if (_lifted[i].Order < _lifted[lowest].Order)
            {
                lowest = i;
            }
        }
        var found = _lifted[lowest];
        _lifted.RemoveAt(lowest);
        _lifted.Insert(from, found);
        return found;
    }

    private void DrawTree(SceneObject at, DrawList list, float alpha, bool isLifted = false)
    {
        if (!at.ActiveSelf)
        {
            return;
        }
        var (outerClip, outerRound) = (list.Clip, list.Round);
        if (at.Box is { } box)
        {
            if (box.Layer is { } layer && !isLifted)
            {
                _lifted.Add(new Lifted(at, layer.Order, alpha));
                return;
            }
            alpha *= box.Group?.Alpha ?? 1;
            if (alpha <= 0)
            {
                return;
            }
            if (box.Mask is { } mask)
            {
                var window = OnScreen(box);
                list.Clip = outerClip?.Cut(window) ?? window;
                if (mask.Corners > 0)
                {
                    list.Round = new RoundClip(window, mask.Corners * window.Width / box.Size.X);
                }
            }
        }
        var components = at.Components;
        for (var i = 0; i < components.Length; i++)
        {
            if (components[i] is Graphic { IsRunning: true } graphic)
            {
                graphic.Draw(list, alpha);
            }
        }
        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            DrawTree(children[i], list, alpha);
        }
        (list.Clip, list.Round) = (outerClip, outerRound);
    }

    /// <summary>The whole upright pixels that a rectangle covers on the screen.</summary>
    private Rect OnScreen(Box box)
    {
        var area = box.Rect;
        var a = ToScreen(box, area.Min);
        var b = ToScreen(box, area.Max);
        var c = ToScreen(box, new Vector2(area.X, area.Y + area.Height));
        var d = ToScreen(box, new Vector2(area.X + area.Width, area.Y));
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return Rect.FromCorners(Vector2.Round(min), Vector2.Round(max));
    }

    private Vector2 ToScreen(Box box, Vector2 local) => Camera.ToScreen(box.Object.ToWorldPoint(local));

    // ---- touches ----

    /// <summary>
    /// Adds everything that takes a touch at a pixel of the screen, the front-most first. Beside the frame it is only what covers the
    /// frame's whole width, such as the dark sheet around a window.
    /// </summary>
    public void CollectHits(Vector2 pixel, List<Graphic> hits)
    {
        var first = hits.Count;
        _isBeside = pixel.X < 0 || pixel.X >= World.Screen.Width;
        pixel.X = Math.Clamp(pixel.X, 0, World.Screen.Width - 1);
        var point = Camera.ToWorld(pixel);
        _lifted.Clear();
        CollectHits(Object, pixel, point, hits);
        for (var i = 0; i < _lifted.Count; i++)
        {
            CollectHits(TakeLowest(i).Top, pixel, point, hits, isLifted: true);
        }
        hits.Reverse(first, hits.Count - first);
    }

    private void CollectHits(SceneObject at, Vector2 pixel, Vector2 point, List<Graphic> hits, bool isLifted = false)
    {
        if (!at.ActiveSelf || at.Box is not { } box || box.Group is { BlocksHits: false })
        {
            return;
        }
        if (box.Layer is { } layer && !isLifted)
        {
            _lifted.Add(new Lifted(at, layer.Order, 1));
            return;
        }
        var isInside = box.Rect.Contains(at.ToLocal(point)) && (!_isBeside || box.Size.X >= Box!.Size.X);
        if (!isInside && box.Mask is not null)
        {
            return;
        }
        var components = at.Components;
        for (var i = 0; i < components.Length; i++)
        {
            if (components[i] is IHitFilter filter && !filter.Accepts(pixel, Camera))
            {
                return;
            }
        }
        for (var i = 0; i < components.Length && isInside; i++)
        {
            if (components[i] is Graphic { Hits: true, IsRunning: true } graphic)
            {
                hits.Add(graphic);
            }
        }
        var children = at.Children;
        for (var i = 0; i < children.Count; i++)
        {
            CollectHits(children[i], pixel, point, hits);
        }
    }
}
