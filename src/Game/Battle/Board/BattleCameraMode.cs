/*
 * Two camera choices with explicit numbers, Fixed being the default value.
 */
namespace Game;

public enum BattleCameraMode
{
    Fixed = 0,
    Follow = 1,
}
