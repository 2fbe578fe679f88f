namespace Game;

// Collision layers of the battle. Every search for monsters, pickups or the hero asks by one of these masks.
public sealed partial class GameData
{
    public static readonly int EnemyGroundMask = Layers.Mask("EnemyGround");
    public static readonly int EnemyAirMask = Layers.Mask("EnemyAir");
    public static readonly int EnemyGroundAndAirMask = EnemyGroundMask | EnemyAirMask;
    public static readonly int TowerMask = Layers.Mask("Tower");
    public static readonly int PickupMask = Layers.Mask("Pickup");
    public static readonly int RoleMask = Layers.Mask("Role");
}
