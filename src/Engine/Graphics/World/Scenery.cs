using System.Numerics;

namespace Engine;

/// <summary>
/// The painted land that a wide window shows beside the game's frame. The picture is as high as the window and stands in its middle;
/// where it is not wide enough, it goes on mirrored.
/// </summary>
public sealed class Scenery : Component, IDrawer
{
    /// <summary>Width of the shadow that lifts the frame off the land, as a part of the window's height.</summary>
    private const float ShadowWidth = 0.02f;

    internal const int Order = -1000;

    [Authored] private Sprite? _picture;

    private SceneObject? _moving;

    public Sprite? Picture { get => _picture; set => _picture = value; }

    /// <summary>What moves on the picture; made when a wide window first shows it.</summary>
    public Template? Moving { get; set; }

    public int DrawOrder => Order;

    public void Draw(DrawList list)
    {
        var screen = World.Screen;
        if (_picture is null || screen.Left == 0)
        {
            return;
        }
        // Heights of the window from its middle, in both directions.
        list.View = Matrix3x2.CreateScale(2f * screen.Height / screen.Width, 2);
        list.BesideFrame = true;
        var halfWindow = screen.WindowWidth / 2f / screen.Height;
        var width = _picture.Size.X / _picture.Size.Y;
        DrawCopy(list, _picture, 0, width, isMirrored: false);
        for (var copy = 1; (copy - 0.5f) * width < halfWindow; copy++)
        {
            DrawCopy(list, _picture, -copy * width, width, isMirrored: copy % 2 == 1);
            DrawCopy(list, _picture, copy * width, width, isMirrored: copy % 2 == 1);
        }
        var halfFrame = screen.Width / 2f / screen.Height;
        DrawShadow(list, -halfFrame, -halfFrame - ShadowWidth);
        DrawShadow(list, halfFrame, halfFrame + ShadowWidth);
        list.BesideFrame = false;
    }

    protected override void Update()
    {
        var isSeen = World.Screen.Left > 0;
        if (isSeen && _moving is null && Moving is not null)
        {
            _moving = new SceneObject("MovingLand", Object, active: false);
            _moving.Add<Canvas>().BesideFrame = true;
            Moving.Make(_moving, active: true);
        }
        _moving?.SetActive(isSeen);
    }

    protected override void Enabled() => World.AddDrawer(this);

    protected override void Disabled() => World.RemoveDrawer(this);

    private static void DrawCopy(DrawList list, Sprite picture, float middle, float width, bool isMirrored)
    {
        var quad = new SpriteQuad
        {
            LowerLeft = new Vector4(middle - width / 2, -0.5f, isMirrored ? picture.Uv.Z : picture.Uv.X, picture.Uv.W),
            Right = new Vector4(width, 0, isMirrored ? picture.Uv.X - picture.Uv.Z : picture.Uv.Z - picture.Uv.X, 0),
            Up = new Vector4(0, 1, 0, picture.Uv.Y - picture.Uv.W),
            Shared = new Vector4(0, 0, BitConverter.UInt32BitsToSingle(Colour.White.Packed), 0),
        };
        quad.WriteTo(ref list.Add(picture.Texture, null, 1, out var page)[0], page);
    }

    private static void DrawShadow(DrawList list, float atFrame, float outside)
    {
        var corners = list.Add(null, null, 1, out var page);
        var dark = Colour.Black.WithAlpha(0.5f).Packed;
        corners[0] = new Vertex { Position = new Vector2(atFrame, -0.5f), Colour = dark, Page = page };
        corners[1] = new Vertex { Position = new Vector2(atFrame, 0.5f), Colour = dark, Page = page };
        corners[2] = new Vertex { Position = new Vector2(outside, 0.5f), Page = page };
        corners[3] = new Vertex { Position = new Vector2(outside, -0.5f), Page = page };
    }
}
