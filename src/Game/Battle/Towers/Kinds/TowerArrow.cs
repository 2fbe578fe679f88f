namespace Game;

/// <summary>Shoots at the nearest. What else such towers can do stands in their shots and buffs.</summary>
public sealed class TowerArrow : ShootingTower;
