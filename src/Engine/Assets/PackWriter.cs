using System.Runtime.InteropServices;
using System.Text;
using K4os.Compression.LZ4;

namespace Engine;

/// <summary>Collects the assets of one label and writes them as one file.</summary>
public sealed class PackWriter
{
    private readonly PackDirectory _directory = new();
    private readonly List<(string Name, int Width, int Height, byte[] Pixels)> _textures = [];
    private readonly List<ReadOnlyMemory<byte>> _data = [];
    private long _length;

    public int TextureCount => _textures.Count;

    public void AddTexture(string name, int width, int height, byte[] pixels) => _textures.Add((name, width, height, pixels));

    public void AddSprite(PackDirectory.SpriteEntry sprite) => _directory.Sprites.Add(sprite);

    public void AddSound(string name, ReadOnlySpan<short> samples, bool varies) =>
        _directory.Sounds.Add(new PackDirectory.SoundEntry(name, 0, varies, Add(MemoryMarshal.AsBytes(samples).ToArray())));

    /// <param name="packed">What <see cref="SongCodec"/> made of the samples.</param>
    public void AddSong(string name, int sampleCount, byte[] packed) =>
        _directory.Sounds.Add(new PackDirectory.SoundEntry(name, sampleCount, false, Add(packed)));

    public void AddText(string name, string text, PackedText kind = PackedText.Plain) =>
        _directory.Texts.Add(new PackDirectory.TextEntry(name, kind, Add(Encoding.UTF8.GetBytes(text))));

    /// <param name="cipher">Null for a file that anybody can read.</param>
    public void Write(string path, PackCipher? cipher = null)
    {
        // Drawn pictures shrink to a tenth and are there sooner than from the disk in full.
        foreach (var (texture, packed) in _textures.AsParallel().AsOrdered().Select(x => (x, LZ4Pickler.Pickle(x.Pixels))))
        {
            _directory.Textures.Add(new PackDirectory.TextureEntry(texture.Name, texture.Width, texture.Height, Add(packed)));
        }
        var directory = new MemoryStream();
        _directory.Write(directory, _length);
        using var file = File.Create(path);
        foreach (var piece in _data.Prepend(directory.ToArray()))
        {
            var bytes = piece.ToArray();
            cipher?.Invoke(bytes, file.Position);
            file.Write(bytes);
        }
    }

    private PackDirectory.Piece Add(byte[] bytes)
    {
        var piece = new PackDirectory.Piece(_length, bytes.Length);
        _data.Add(bytes);
        _length += bytes.Length;
        return piece;
    }
}
