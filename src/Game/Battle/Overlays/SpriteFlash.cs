namespace Game;

/// <summary>From one whiteness to another, where it stays.</summary>
public sealed class SpriteFlash : TimedFlash
{
    /// <summary>That of the picture below the white.</summary>
    public void SetColor(Colour colour) => Renderers.ForEach(renderer => renderer.Colour = colour);

    protected override float ProgressAt(float part) => float.Lerp(StartProgress, EndProgress, part);
}
