namespace Engine;

/// <summary>Puts the children side by side.</summary>
public sealed class RowLayout : LineLayout
{
    private protected override Axis Line => Axis.Across;
}
