using System.Numerics;

namespace Game;

/// <summary>
/// Escape presses this button wherever the player could press it himself, and so does Space unless he types. Every screen has it on what
/// is named "close" and on the "mask" around its window.
/// </summary>
public sealed class EscapeKey : Component
{
    private const string CloseButton = "close";
    private const string Sheet = "mask";

    // What one button opens or closes would let the next one answer the same key.
    private static int s_lastFrame = -1;

    /// <summary>For a screen whose buttons are wired.</summary>
    public static void AddTo(SceneObject screen)
    {
        foreach (var button in screen.GetAllBelow<Button>())
        {
            if (button.Object.Name is CloseButton or Sheet)
            {
                button.Object.GetOrAdd<EscapeKey>();
            }
        }
    }

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => s_lastFrame = -1;

    protected override void Update()
    {
        if (Object.Name != Sheet)
        {
            Answer();
        }
    }

    /// <summary>The sheet comes after the button, which not every window has at all times.</summary>
    protected override void LateUpdate()
    {
        if (Object.Name == Sheet)
        {
            Answer();
        }
    }

    private void Answer()
    {
        var input = World.Input;
        var isPressed = input.IsPressed(Key.Escape) || (input.IsPressed(Key.Space) && input.Field == null);
        if (!isPressed || s_lastFrame == Clock.Frame || !IsInReach())
        {
            return;
        }
        s_lastFrame = Clock.Frame;
        Get<Button>()?.Click();
    }

    /// <summary>A sheet is covered by its window in the middle, and free at its corners.</summary>
    private bool IsInReach()
    {
        var area = Box!.Rect;
        return IsHitAt(area.Centre) || IsHitAt(area.Min) || IsHitAt(area.Max);
    }

    private bool IsHitAt(Vector2 point)
    {
        var lastPixel = new Vector2(World.Screen.Width, World.Screen.Height) - Vector2.One;
        var pixel = Vector2.Clamp(Object.GetAbove<Canvas>()!.Camera.ToScreen(Object.ToWorldPoint(point)), Vector2.Zero, lastPixel);
        return World.Pointers.PressableAt(pixel)?.Object.IsIn(Object) == true;
    }
}
