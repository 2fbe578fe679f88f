namespace Engine;

/// <summary>Where a layout puts its children when there is room left.</summary>
public enum ChildAlign
{
    TopLeft, TopCentre, TopRight,
    MiddleLeft, MiddleCentre, MiddleRight,
    BottomLeft, BottomCentre, BottomRight,
}
