using System.Numerics;

namespace Engine;

/// <summary>
/// A component that is asked for each touch on its object or below it. Refusing lets the touch fall through to what lies behind.
/// </summary>
public interface IHitFilter
{
    bool Accepts(Vector2 pixel, Camera camera);
}
