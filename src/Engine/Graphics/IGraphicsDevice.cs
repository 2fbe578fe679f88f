namespace Engine;

/// <summary>What shows a finished draw list: the window, or a recorder in tests.</summary>
public interface IGraphicsDevice
{
    void Draw(DrawList list, Screen screen);
}
