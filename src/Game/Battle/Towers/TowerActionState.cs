/*
 * Names the states TowerBase's plan moves between, starting at Idle.
 */
namespace Game;

public enum TowerActionState
{
    Idle = 0,
    Attacking = 1,
}
