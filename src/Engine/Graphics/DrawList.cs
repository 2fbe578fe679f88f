using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Collects the quads of one frame in drawing order. Neighbours with the same view, clip, material and texture array become one
/// draw call. A triangle is a quad whose last two corners coincide.
/// </summary>
public sealed class DrawList
{
    private Vertex[] _vertices = new Vertex[4096 * 4];
    private Vertex[] _lastVertices = new Vertex[4096 * 4];
    private DrawCommand[] _commands = new DrawCommand[64];
    private DrawCommand[] _lastCommands = new DrawCommand[64];
    private int _lastQuadCount;
    private int _lastCommandCount;
    private Texture? _lastTexture;

    public int QuadCount { get; private set; }

    public int CommandCount { get; private set; }

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, QuadCount * 4);

    public ReadOnlySpan<DrawCommand> Commands => _commands.AsSpan(0, CommandCount);

    /// <summary>Every texture used or prepared since the last <see cref="Clear"/>.</summary>
    public List<Texture> Textures { get; } = [];

    /// <summary>From the positions that follow to the game's frame, see <see cref="DrawCommand.View"/>.</summary>
    public Matrix3x2 View { get; set; } = Matrix3x2.Identity;

    /// <summary>Set by masks; whoever sets it puts the old value back.</summary>
    public Rect? Clip { get; set; }

    /// <summary>Set and put back like <see cref="Clip"/>.</summary>
    public RoundClip? Round { get; set; }

    /// <summary>Lets the scenery reach the parts of a wide window beside the game's frame.</summary>
    public bool BesideFrame { get; set; }

    /// <summary>Begins a new frame and remembers the one before for <see cref="IsSameAsBefore"/>.</summary>
    public void Clear()
    {
        (_vertices, _lastVertices) = (_lastVertices, _vertices);
        (_commands, _lastCommands) = (_lastCommands, _commands);
        _lastQuadCount = QuadCount;
        _lastCommandCount = CommandCount;
        QuadCount = 0;
        CommandCount = 0;
        Textures.Clear();
        _lastTexture = null;
        Clip = null;
        Round = null;
        BesideFrame = false;
    }

    /// <summary>True when this frame would look like the one before, so that drawing can be spared.</summary>
    public bool IsSameAsBefore()
    {
        if (QuadCount != _lastQuadCount || CommandCount != _lastCommandCount)
        {
            return false;
        }
        foreach (var texture in Textures)
        {
            if (texture.HasChanges)
            {
                return false;
            }
        }
        return Commands.SequenceEqual(_lastCommands.AsSpan(0, CommandCount))
            && MemoryMarshal.AsBytes(Vertices).SequenceEqual(MemoryMarshal.AsBytes(_lastVertices.AsSpan(0, QuadCount * 4)));
    }

    /// <summary>
    /// Room for quads, four vertices each: lower left, upper left, upper right, lower right. The caller fills them in before the
    /// next call. <see cref="Vertex.Page"/> must be set to the returned page (plus <see cref="Vertex.Glyph"/> for glyphs).
    /// Without a texture they show their colour and join whatever was drawn before them.
    /// </summary>
    public Span<Vertex> Add(Texture? texture, Material? material, int quads, out float page)
    {
        if ((QuadCount + quads) * 4 > _vertices.Length)
        {
            Array.Resize(ref _vertices, Math.Max(_vertices.Length * 2, (QuadCount + quads) * 4));
        }
        if (texture is not null && texture != _lastTexture)
        {
            _lastTexture = texture;
            Prepare(texture);
        }
        page = texture is null ? Vertex.Plain : texture.IsPage ? texture.Layer : 0;
        var alone = texture switch
        {
            null => CommandCount > 0 ? _commands[CommandCount - 1].Texture : null,
            { IsPage: true } => null,
            _ => texture,
        };
        if (CommandCount == 0 || !Continues(_commands[CommandCount - 1], alone, material))
        {
            BeginCommand(alone, material);
        }
        _commands[CommandCount - 1].QuadCount += quads;
        var room = _vertices.AsSpan(QuadCount * 4, quads * 4);
        QuadCount += quads;
        return room;
    }

    /// <summary>Has the renderer take a page now that will soon be drawn. A picture that stands alone waits for its first quad.</summary>
    public void Prepare(Texture texture)
    {
        if (!Textures.Contains(texture))
        {
            Textures.Add(texture);
        }
    }

    private void BeginCommand(Texture? alone, Material? material)
    {
        if (CommandCount == _commands.Length)
        {
            Array.Resize(ref _commands, CommandCount * 2);
        }
        _commands[CommandCount++] = new DrawCommand
        {
            FirstQuad = QuadCount,
            View = View,
            Clip = Clip,
            Round = Round,
            BesideFrame = BesideFrame,
            Material = material,
            MaterialVersion = material?.Version ?? 0,
            Texture = alone,
        };
    }

    private bool Continues(in DrawCommand command, Texture? alone, Material? material) =>
        command.Material == material && command.Texture == alone && command.View == View
        && command.Clip == Clip && command.Round == Round && command.BesideFrame == BesideFrame;
}
