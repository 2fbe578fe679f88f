namespace Engine;

/// <summary>A component that hears the events of the clips that play on its object.</summary>
public interface IClipListener
{
    void OnClipEvent(string name, int number);
}
