using System.Numerics;

namespace Engine;

/// <summary>
/// The game lives in a centred portrait frame, never wider than 1:2. What everybody else calls the screen is this frame: its pixels
/// count from the lower left corner.
/// </summary>
public sealed class Screen
{
    public int WindowWidth { get; private set; } = 720;

    public int WindowHeight { get; private set; } = 1440;

    public int Width { get; private set; } = 720;

    public int Height { get; private set; } = 1440;

    /// <summary>Pixels between the window's left edge and the frame.</summary>
    public int Left => (WindowWidth - Width) / 2;

    /// <summary>Counts the changes of size.</summary>
    public int Version { get; private set; }

    public void Resize(int windowWidth, int windowHeight)
    {
        if (windowWidth <= 0 || windowHeight <= 0 || (windowWidth == WindowWidth && windowHeight == WindowHeight))
        {
            return;
        }
        WindowWidth = windowWidth;
        WindowHeight = windowHeight;
        Width = Math.Min(windowWidth, windowHeight / 2);
        Height = windowHeight;
        Version++;
    }

    /// <summary>From pixels of the window, y downwards, to pixels of the frame, y upwards.</summary>
    public Vector2 FromWindow(Vector2 pixel) => new(pixel.X - Left, Height - pixel.Y);
}
