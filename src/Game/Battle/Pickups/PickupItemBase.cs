namespace Game;

/// <summary>Something on the ground that the hero can have.</summary>
public abstract class PickupItemBase : Component
{
    /// <summary>He is near enough: it flies to him.</summary>
    public abstract void OnPickup(UnitAttributes hero);
}
