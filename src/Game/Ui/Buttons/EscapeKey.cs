namespace Game;

/// <summary>The Escape key presses this button wherever the player could press it himself.</summary>
public sealed class EscapeKey : Component
{
    // What one button opens or closes would let the next one answer the same key.
    private static int s_lastFrame = -1;

    protected override void Update()
    {
        if (!World.Input.IsPressed(Key.Escape) || s_lastFrame == Clock.Frame || !IsInReach())
        {
            return;
        }
        s_lastFrame = Clock.Frame;
        Get<Button>()?.Click();
    }

    private bool IsInReach()
    {
        var pixel = Object.GetAbove<Canvas>()!.Camera.ToScreen(Object.WorldPosition);
        for (var hit = World.Pointers.HitAt(pixel)?.Object; hit != null; hit = hit.Parent)
        {
            if (hit == Object)
            {
                return true;
            }
        }
        return false;
    }
}
