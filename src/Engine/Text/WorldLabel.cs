namespace Engine;

/// <summary>
/// Shows the label of its object in the world, among the pictures there. 40 units of the label are one unit of the world; the text
/// stands at the object's place instead of in a box.
/// </summary>
public sealed class WorldLabel : WorldGraphic
{
    private Label _label = null!;

    public override void Draw(DrawList list, float alpha) => _label.Draw(list, alpha);

    protected override void Created() => _label = Object.GetOrAdd<Label>();
}
