using System.Numerics;

namespace Game;

/// <summary>
/// A question of the battle opens while the player steers his hero, right under his finger. Until he can have seen it, no press reaches
/// what can be pressed on this object, and no key finds it; the sheet behind takes them.
/// </summary>
public sealed class FirstGlance : Component, IHitFilter
{
    private const double Seconds = 0.6;

    private double m_shownAt;

    public bool IsOver => Clock.RealTime - m_shownAt >= Seconds;

    bool IHitFilter.Accepts(Vector2 pixel, Camera camera) => IsOver;

    protected override void Enabled() => m_shownAt = Clock.RealTime;
}
