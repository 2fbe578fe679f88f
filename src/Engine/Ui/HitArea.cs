namespace Engine;

/// <summary>Takes touches without showing anything.</summary>
public sealed class HitArea : Graphic
{
    public HitArea() => Hits = true;

    public override void Draw(DrawList list, float alpha) { }
}
