namespace Engine;

/// <summary>A component that knows how much room its object needs.</summary>
public interface ILayoutSize
{
    float PreferredWidth { get; }

    /// <summary>At the width that the object has now.</summary>
    float PreferredHeight { get; }
}
