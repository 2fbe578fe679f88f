namespace Game;

/// <summary>How a screen appears and leaves.</summary>
public enum UiActionType
{
    /// <summary>At once. As an argument of a show: as the screen's descriptor says.</summary>
    Empty = 0,

    /// <summary>Slides in from the right edge.</summary>
    ToRight = 1,

    /// <summary>Slides in from the left edge.</summary>
    ToLeft = 2,

    Pop = 3,

    /// <summary>With the screen's own animation.</summary>
    Anything = 4,
}
