using System.Numerics;

namespace Game;

/// <summary>What monsters drop and the hero picks up.</summary>
public sealed class PickupItemManager : Manager<PickupItemManager>
{
    public void Init(int stage) => base.Init();

    public void Pickup(Vector2 position, PickupItemID item, float[]? floats = null)
    {
    }
}
