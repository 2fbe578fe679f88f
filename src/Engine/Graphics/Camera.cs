using System.Numerics;

namespace Engine;

/// <summary>Looks straight at the scene. Its object's position is the middle of the picture.</summary>
public sealed class Camera : Component
{
    /// <summary>World units from the middle to the upper edge of the screen.</summary>
    public float HalfHeight = 18;

    public float HalfWidth => HalfHeight * World.Screen.Width / World.Screen.Height;

    /// <summary>From the world to -1..1 on both axes of the screen.</summary>
    public Matrix3x2 View
    {
        get
        {
            var centre = Object.WorldPosition;
            return Matrix3x2.CreateTranslation(-centre) * Matrix3x2.CreateScale(1 / HalfWidth, 1 / HalfHeight);
        }
    }

    public Vector2 ToScreen(Vector2 world)
    {
        var screen = World.Screen;
        return (Vector2.Transform(world, View) + Vector2.One) / 2 * new Vector2(screen.Width, screen.Height);
    }

    public Vector2 ToWorld(Vector2 pixel)
    {
        var screen = World.Screen;
        var half = new Vector2(screen.Width, screen.Height) / 2;
        return Object.WorldPosition + (pixel - half) / half * new Vector2(HalfWidth, HalfHeight);
    }
}
