using System.Numerics;

namespace Game;

/// <summary>How the health bars of one rank look. Sizes count on a screen of 1080 to 1920.</summary>
[AuthoredRecord]
public sealed class HpBarStyle
{
    public Sprite background = null!;
    public Sprite fill = null!;
    public Sprite? icon;

    /// <summary>From the lower left corner of the bar to that of the icon.</summary>
    public Vector2 iconOffset;
}
