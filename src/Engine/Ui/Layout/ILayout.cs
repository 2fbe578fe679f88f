namespace Engine;

/// <summary>
/// A component that arranges the children of its object. Widths are settled in the whole tree before heights, since a text is as
/// high as its width makes it.
/// </summary>
public interface ILayout
{
    void SetLayoutHorizontal();

    void SetLayoutVertical();
}
