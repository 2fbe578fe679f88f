namespace Engine;

/// <summary>Hears the mouse wheel while the mouse is over its object.</summary>
public interface IWheelHandler
{
    /// <summary>Steps of the wheel, away from the player is positive.</summary>
    void OnWheel(float steps);
}
