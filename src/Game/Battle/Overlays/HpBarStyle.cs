using System.Numerics;

namespace Game;

/// <summary>How the health bars of one rank look. Sizes count on a screen of 1080 to 1920.</summary>
[AuthoredRecord]
public sealed class HpBarStyle
{
    public Sprite background = null!;
    public Sprite? fill;
    public Sprite? icon;

    public float scale = 1;

    /// <summary>0 stands for that of its picture.</summary>
    public Vector2 fillSize;

    /// <summary>From the middle of the bar.</summary>
    public Vector2 fillOffset;

    /// <summary>From the lower left corner of the bar to that of the icon.</summary>
    public Vector2 iconOffset;

    public Colour bgTint = Colour.White;
    public Colour fillTint = Colour.White;
    public Colour iconTint = Colour.White;

    internal Vector2 SizeOf(Sprite itsFill) =>
        new(fillSize.X > 0 ? fillSize.X : itsFill.Size.X, fillSize.Y > 0 ? fillSize.Y : itsFill.Size.Y);
}
