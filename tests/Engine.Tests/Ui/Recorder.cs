/*
 * Copies each draw list into arrays of its own, so tests can read it after `Draw` has returned.
 */
namespace Engine.Tests;

/// <summary>Keeps what the last frame drew.</summary>
public sealed class Recorder : IGraphicsDevice
{
    public Vertex[] Vertices { get; private set; } = [];

    public DrawCommand[] Commands { get; private set; } = [];

    public void Draw(DrawList list, Screen screen)
    {
        Vertices = list.Vertices.ToArray();
        Commands = list.Commands.ToArray();
    }
}
