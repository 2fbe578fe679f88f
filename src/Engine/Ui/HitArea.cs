namespace Engine;

/// <summary>Takes touches without showing anything.</summary>
public sealed class HitArea : Graphic
{
    public HitArea() => Hits = true;

    public override void Draw(DrawList list, float alpha) { }

    /// <summary>Makes an object that can be pressed take touches: with its picture, or with an area of its own.</summary>
    internal static void Ensure(SceneObject sceneObject)
    {
        if (sceneObject.Get<Graphic>() is { } picture)
        {
            picture.Hits = true;
        }
        else
        {
            sceneObject.Add<HitArea>();
        }
    }
}
