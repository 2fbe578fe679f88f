namespace Engine;

/// <summary>
/// Lifts its object with everything below it out of the drawing order of the tree. Higher orders lie on top; the rest of the
/// canvas has order 0.
/// </summary>
public sealed class CanvasLayer : Component
{
    [Authored] private int _order;

    public int Order { get => _order; set => _order = value; }

    protected override void Enabled() => Object.GetOrAdd<Box>().Layer = this;

    protected override void Disabled() => Object.Box!.Layer = null;
}
