using System.Numerics;

namespace Game;

/// <summary>Makes a full-screen background cover the whole canvas without changing its shape.</summary>
public sealed class UIScaleBackground : Component
{
    private (Vector2 Canvas, Vector2 Own) m_fitted;

    public void UpdateBackgroundScale()
    {
        if (UiManager.Peek?.m_uiCanvas?.Box is not { } canvas || Box is not { Size: { X: > 0, Y: > 0 } size })
        {
            return;
        }
        m_fitted = (canvas.Size, size);
        var scale = Math.Max(canvas.Size.X / size.X, canvas.Size.Y / size.Y);
        Object.Scale = new Vector2(scale);
        // What is too much hangs over at the bottom.
        Box.Offset = new Vector2(0, (canvas.Size.Y - scale * size.Y) * 0.5f);
    }

    protected override void Started() => UpdateBackgroundScale();

    protected override void LateUpdate()
    {
        if (UiManager.Peek?.m_uiCanvas?.Box is { } canvas && m_fitted != (canvas.Size, Box!.Size))
        {
            UpdateBackgroundScale();
        }
    }
}
