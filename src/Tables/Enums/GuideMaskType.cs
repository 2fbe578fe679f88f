namespace Tables;

/// <summary>Shape of the hole in the tutorial's dark sheet.</summary>
public enum GuideMaskType
{
    None = 0,
    Rectangle = 1,
    Circle = 2,
}
