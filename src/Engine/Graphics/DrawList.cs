using System.Numerics;

namespace Engine;

/// <summary>
/// Collects the quads of one frame in drawing order. Neighbours with the same view, clip, material and texture array become one
/// draw call. A triangle is a quad whose last two corners coincide.
/// </summary>
public sealed class DrawList
{
    Vertex[] _vertices = new Vertex[4096 * 4];
    DrawCommand[] _commands = new DrawCommand[64];
    Matrix3x2 _view = Matrix3x2.Identity;
    Rect? _clip;

    public int QuadCount { get; private set; }

    public int CommandCount { get; private set; }

    public ReadOnlySpan<Vertex> Vertices => _vertices.AsSpan(0, QuadCount * 4);

    public ReadOnlySpan<DrawCommand> Commands => _commands.AsSpan(0, CommandCount);

    /// <summary>Every texture used since the last <see cref="Clear"/> that the renderer must have at hand.</summary>
    public List<Texture> Textures { get; } = [];

    public void Clear()
    {
        QuadCount = 0;
        CommandCount = 0;
        Textures.Clear();
        _clip = null;
    }

    public Matrix3x2 View
    {
        get => _view;
        set => _view = value;
    }

    /// <summary>Set by masks; whoever sets it puts the old value back.</summary>
    public Rect? Clip
    {
        get => _clip;
        set => _clip = value;
    }

    /// <summary>
    /// Room for quads, four vertices each: lower left, upper left, upper right, lower right. The caller fills them in before the
    /// next call. <see cref="Vertex.Page"/> must be set to the returned page (plus <see cref="Vertex.Glyph"/> for glyphs).
    /// </summary>
    public Span<Vertex> Add(Texture texture, Material? material, int quads, out float page)
    {
        if ((QuadCount + quads) * 4 > _vertices.Length)
        {
            Array.Resize(ref _vertices, Math.Max(_vertices.Length * 2, (QuadCount + quads) * 4));
        }
        page = PageOf(texture);
        var alone = texture.IsPage ? null : texture;
        ref var last = ref CommandCount > 0 ? ref _commands[CommandCount - 1] : ref System.Runtime.CompilerServices.Unsafe.NullRef<DrawCommand>();
        if (CommandCount == 0 || last.Material != material || last.Texture != alone || last.View != _view || last.Clip != _clip)
        {
            if (CommandCount == _commands.Length)
            {
                Array.Resize(ref _commands, CommandCount * 2);
            }
            last = ref _commands[CommandCount++];
            last = new DrawCommand { FirstQuad = QuadCount, View = _view, Clip = _clip, Material = material, Texture = alone };
        }
        last.QuadCount += quads;
        var room = _vertices.AsSpan(QuadCount * 4, quads * 4);
        QuadCount += quads;
        return room;
    }

    float PageOf(Texture texture)
    {
        if (texture.HasChanges || texture.Handle < 0)
        {
            if (!Textures.Contains(texture))
            {
                Textures.Add(texture);
            }
            if (texture.IsPage && texture.Handle < 0)
            {
                texture.Handle = _nextPage++;
            }
        }
        return texture.IsPage ? texture.Handle : 0;
    }

    // Pages keep their layer for the whole run.
    int _nextPage;
}
