namespace Window;

/// <summary>Whether a window has to be seen.</summary>
public enum DisplayUse
{
    /// <summary>Without a display there is no window.</summary>
    Needed,

    /// <summary>Draws all the same without one.</summary>
    IfThere,

    /// <summary>Never shows itself.</summary>
    None,
}
