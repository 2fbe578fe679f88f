namespace Engine;

/// <summary>A component that arranges the children of its object, or fits its object to them.</summary>
public interface ILayout
{
    void Arrange();
}
