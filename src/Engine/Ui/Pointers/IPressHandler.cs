namespace Engine;

/// <summary>Hears of presses on its object, or on something below it that does not listen itself.</summary>
public interface IPressHandler
{
    void OnPointerDown(PointerEvent pointer);

    /// <summary>Comes for every press, also when the pointer has left the object or a drag took the press over.</summary>
    void OnPointerUp(PointerEvent pointer);
}
