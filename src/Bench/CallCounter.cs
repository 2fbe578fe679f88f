using Engine;

namespace Bench;

/// <summary>Takes the place of the screen, so that everything is drawn up to the last step.</summary>
internal sealed class CallCounter : IGraphicsDevice
{
    public int Calls { get; private set; }

    public void Draw(DrawList list, Screen screen) => Calls = list.CommandCount;
}
