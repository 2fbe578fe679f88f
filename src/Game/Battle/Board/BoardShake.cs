namespace Game;

/// <summary>Shakes the picture of the board when something heavy lands or falls.</summary>
public sealed class BoardShake : Component
{
    public enum ShakeTier
    {
        Impact = 0,
        Collapse = 1,
    }
}
