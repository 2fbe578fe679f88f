using System.Numerics;

namespace Game;

/// <summary>A ring on the ground that shows how near one has to come.</summary>
public sealed class RangeRing : Component
{
    public void Show(float radius)
    {
        var sprite = Get<SpriteRenderer>()!.Sprite!;
        Object.Scale = new Vector2(2 * radius * Sprite.UnitsPerCell / sprite.Size.X);
        Object.SetActive(true);
    }
}
