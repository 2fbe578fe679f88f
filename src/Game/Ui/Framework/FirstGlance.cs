namespace Game;

/// <summary>
/// Much opens by itself, right under a finger that steers the hero or was about to press something else. Until the player can have seen it,
/// no press and no key reaches anything on this object. What he has opened himself by a click takes his next one at once.
/// </summary>
public sealed class FirstGlance : Component, IPressGuard
{
    private const float Seconds = 0.6f;

    /// <summary>What opens can hold the game up, and during a long frame he sees nothing new.</summary>
    private const float LongestStep = 0.1f;

    private float m_left;

    public bool IsOver => m_left <= 0;

    bool IPressGuard.TakesPresses => IsOver;

    /// <summary>For whatever appears, or is shown already and now says something else.</summary>
    public void Begin() => m_left = World.Pointers.IsClicking ? 0 : Seconds;

    protected override void Created() => Begin();

    protected override void Update() => m_left -= Math.Min(Clock.RealStep, LongestStep);
}
