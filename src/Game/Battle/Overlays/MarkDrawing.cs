using System.Numerics;

namespace Game;

/// <summary>Marks keep their size on the screen however near the board is, so they are measured in pixels of a screen of a certain size.</summary>
internal static class MarkDrawing
{
    /// <summary>How long such a pixel is in the world at this moment.</summary>
    public static float UnitsPerPixel(Vector2 referenceResolution)
    {
        if (PositionTools.MainCamera is not { } camera)
        {
            return 0;
        }
        var screen = camera.World.Screen;
        var factor = Math.Min(screen.Width / referenceResolution.X, screen.Height / referenceResolution.Y);
        return factor * 2 * camera.HalfHeight / screen.Height;
    }

    public static Rect Around(Vector2 centre, Vector2 size) => new(centre.X - size.X / 2, centre.Y - size.Y / 2, size.X, size.Y);

    /// <summary>An upright picture in the world.</summary>
    /// <param name="area">For the whole picture with its empty margins.</param>
    /// <param name="flash">How white it is, from 0 to 1.</param>
    /// <param name="part">What remains of its width; the rest is cut off at the right.</param>
    public static void AddPicture(this DrawList list, Sprite picture, Rect area, uint colour, float flash = 0, float part = 1)
    {
        var corners = list.Add(picture.Texture, null, 1, out var page);
        var drawn = picture.Drawn;
        var uv = picture.Uv;
        var lower = area.Min + drawn.Min * area.Size;
        var upper = lower + new Vector2(drawn.Width * part, drawn.Height) * area.Size;
        var right = float.Lerp(uv.X, uv.Z, part);
        corners[0] = new Vertex { Position = lower, Uv = new Vector2(uv.X, uv.W) };
        corners[1] = new Vertex { Position = new Vector2(lower.X, upper.Y), Uv = new Vector2(uv.X, uv.Y) };
        corners[2] = new Vertex { Position = upper, Uv = new Vector2(right, uv.Y) };
        corners[3] = new Vertex { Position = new Vector2(upper.X, lower.Y), Uv = new Vector2(right, uv.W) };
        foreach (ref var corner in corners)
        {
            corner.Extra = new Vector2(flash, 0);
            corner.Colour = colour;
            corner.Page = page;
        }
    }
}
