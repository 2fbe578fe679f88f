namespace Engine;

/// <summary>Cuts off what its children draw outside of its rectangle, and the touches there.</summary>
public sealed class Mask : Component
{
    protected override void Enabled() => Object.GetOrAdd<Box>().Mask = this;

    protected override void Disabled() => Object.Box!.Mask = null;
}
