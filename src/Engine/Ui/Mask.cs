namespace Engine;

/// <summary>Cuts off what its children draw outside of its rectangle, and the touches there.</summary>
public sealed class Mask : Component
{
    [Authored] private float _corners;

    /// <summary>
    /// Radius of the corners in interface units; half the width makes a circle. Of masks within each other the inner one's corners count.
    /// </summary>
    public float Corners { get => _corners; set => _corners = value; }

    protected override void Enabled() => Object.GetOrAdd<Box>().Mask = this;

    protected override void Disabled() => Object.Box!.Mask = null;
}
