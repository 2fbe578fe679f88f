namespace Game;

/// <summary>White at once, and then less and less.</summary>
public sealed class SpriteWhiteFlash : TimedFlash
{
    protected override float ProgressAt(float part) => float.Lerp(EndProgress, StartProgress, part);
}
