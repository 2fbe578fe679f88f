using System.Numerics;

namespace Game;

/// <summary>Lets a background span its parent's width on tall screens and its height on others, in the shape of its picture.</summary>
public sealed class BackgroundFitter : Component
{
    /// <summary>Height over width of the parent, above which a screen counts as tall.</summary>
    private const float PHONE_ASPECT_RATIO_THRESHOLD = 1.8f;

    private Box? parentRect;
    private Image? backgroundImage;
    private (int Width, int Height) lastResolution;

    private (int Width, int Height) Resolution => (World.Screen.Width, World.Screen.Height);

    public void AdjustScale()
    {
        if (backgroundImage?.Sprite is not { Size: var picture } || parentRect is not { Size: { X: > 0, Y: > 0 } room })
        {
            return;
        }
        var aspect = picture.Y / picture.X;
        Box!.ExtraSize = room.Y / room.X > PHONE_ASPECT_RATIO_THRESHOLD
            ? new Vector2(0, room.X * aspect - room.Y)
            : new Vector2(room.Y / aspect - room.X, 0);
    }

    protected override void Started()
    {
        parentRect = Object.Parent?.Box;
        backgroundImage = Get<Image>();
        if (parentRect == null)
        {
            GiveUp("needs a parent rectangle");
        }
        else if (backgroundImage?.Sprite == null)
        {
            GiveUp("needs an image with a picture");
        }
        lastResolution = Resolution;
        AdjustScale();
    }

    protected override void Update()
    {
        if (lastResolution != Resolution)
        {
            lastResolution = Resolution;
            AdjustScale();
        }
    }

    private void GiveUp(string reason)
    {
        ZyLog.LogError(LogModule.Sys, $"BackgroundFitter {reason}", Object);
        SwitchedOn = false;
    }
}
