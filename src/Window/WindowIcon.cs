using Engine;
using SDL;
using static SDL.SDL3;

namespace Window;

/// <summary>Shows a picture of the game on the window and in the system's lists of programs.</summary>
internal static unsafe class WindowIcon
{
    public static void Set(SDL_Window* window, Sprite picture)
    {
        var texture = picture.Texture;
        var (left, top) = ((int)(picture.Uv.X * texture.Width), (int)(picture.Uv.Y * texture.Height));
        var (width, height) = ((int)(picture.Uv.Z * texture.Width) - left, (int)(picture.Uv.W * texture.Height) - top);
        // Square, since some systems stretch it.
        var size = Math.Max(width, height);
        var icon = new byte[size * size * 4];
        for (var y = 0; y < height; y++)
        {
            var from = texture.Pixels.AsSpan(((top + y) * texture.Width + left) * 4, width * 4);
            var to = icon.AsSpan(((y + (size - height) / 2) * size + (size - width) / 2) * 4);
            for (var x = 0; x < from.Length; x += 4)
            {
                var alpha = from[x + 3];
                to[x + 3] = alpha;
                for (var colour = x; colour < x + 3 && alpha > 0; colour++)
                {
                    // The game's pictures are multiplied by alpha, icons are not.
                    to[colour] = (byte)Math.Min(255, from[colour] * 255 / alpha);
                }
            }
        }
        fixed (byte* pixels = icon)
        {
            var surface = SDL_CreateSurfaceFrom(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, (nint)pixels, size * 4);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }
}
