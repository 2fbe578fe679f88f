using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Collects the assets of one label and writes them as one file.</summary>
public sealed class PackWriter
{
    readonly PackDirectory _directory = new();
    readonly List<ReadOnlyMemory<byte>> _data = [];
    long _length;

    public int TextureCount => _directory.Textures.Count;

    public void AddTexture(string name, int width, int height, byte[] pixels) =>
        _directory.Textures.Add(new PackDirectory.TextureEntry(name, width, height, Add(pixels)));

    public void AddSprite(PackDirectory.SpriteEntry sprite) => _directory.Sprites.Add(sprite);

    public void AddSound(string name, int channels, short[] samples) =>
        _directory.Sounds.Add(new PackDirectory.SoundEntry(name, channels, Add(MemoryMarshal.AsBytes(samples.AsSpan()).ToArray())));

    public void AddTemplate(string name, string text) =>
        _directory.Templates.Add(new PackDirectory.TextEntry(name, Add(Encoding.UTF8.GetBytes(text))));

    public void AddText(string name, string text) =>
        _directory.Texts.Add(new PackDirectory.TextEntry(name, Add(Encoding.UTF8.GetBytes(text))));

    public void Write(string path)
    {
        using var file = File.Create(path);
        _directory.Write(file, _length);
        foreach (var piece in _data)
        {
            file.Write(piece.Span);
        }
    }

    PackDirectory.Piece Add(byte[] bytes)
    {
        var piece = new PackDirectory.Piece(_length, bytes.Length);
        _data.Add(bytes);
        _length += bytes.Length;
        return piece;
    }
}
