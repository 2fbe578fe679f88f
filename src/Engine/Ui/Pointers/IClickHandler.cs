namespace Engine;

/// <summary>Hears when a press and its release both hit its object without a drag in between.</summary>
public interface IClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}
