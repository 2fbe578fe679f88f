using System.Numerics;

namespace Engine.Tests;

/// <summary>A canvas of 720 x 1440 units on a screen of as many pixels, with fingers to touch it. Places count from the lower left corner.</summary>
public sealed class UiStage
{
    public readonly ManualTime Time = new();
    public readonly World World;
    public readonly Canvas Canvas;
    public readonly Recorder Device = new();

    public UiStage()
    {
        World = new World(Time);
        Canvas = new SceneObject("Canvas", world: World).Add<Canvas>();
    }

    /// <summary>An interface object whose lower left corner lies at a place of its parent.</summary>
    public SceneObject Place(string name, float left, float bottom, float width, float height, SceneObject? parent = null)
    {
        var made = new SceneObject(name, parent ?? Canvas.Object);
        var box = made.Add<Box>();
        box.AnchorMin = box.AnchorMax = Vector2.Zero;
        box.ExtraSize = new Vector2(width, height);
        box.Offset = new Vector2(left + width / 2, bottom + height / 2);
        return made;
    }

    public Image PlaceImage(string name, float left, float bottom, float width, float height, SceneObject? parent = null)
    {
        var image = Place(name, left, bottom, width, height, parent).Add<Image>();
        image.Hits = true;
        return image;
    }

    public void Frame(double seconds = 1 / 60.0)
    {
        Time.Advance(seconds);
        World.Frame(Device);
    }

    public void Post(InputKind kind, float x, float y, int finger = 1)
    {
        World.Input.Post(new InputEvent(kind, finger, new Vector2(x, y)));
        Frame();
    }

    public void Press(float x, float y, int finger = 1) => Post(InputKind.PointerDown, x, y, finger);

    public void Move(float x, float y, int finger = 1) => Post(InputKind.PointerMove, x, y, finger);

    public void Release(float x, float y, int finger = 1) => Post(InputKind.PointerUp, x, y, finger);

    public void Tap(float x, float y)
    {
        Press(x, y);
        Release(x, y);
    }
}
