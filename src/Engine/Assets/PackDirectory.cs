/*
 * Writes and reads the table of contents at the beginning of a pack: textures, sprites, sounds and
 * texts, in this order. Write gathers the entries in memory first, because the header before them
 * states their length. Read checks the header against the file at hand, then ReadEntries fills the
 * four lists again. Nothing in the bytes names a field, so both sides must keep the same order and
 * the same types.
 */
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>
/// What a pack holds and where, written at its beginning. A pack is one file: a header with the file's length, this directory, then
/// the bytes of all assets.
/// </summary>
public sealed class PackDirectory
{
    private const uint Mark = 0x314b5047;
    /// <summary>
    /// The mark takes 4 bytes, the length of the entries 4 and that of the whole file 8.
    /// </summary>
    private const int HeaderLength = 16;

    /// <summary>A piece of the file, counted from the end of the directory.</summary>
    public readonly record struct Piece(long Start, int Length);

    /// <summary>
    /// Pieces count from the end of the directory, so a writer can settle them before it knows how
    /// long the directory becomes.
    /// </summary>
    public readonly record struct TextureEntry(string Name, int Width, int Height, Piece Data)
    {
        public bool IsPage => Width == Texture.PageSize && Height == Texture.PageSize;
    }

    public readonly record struct SpriteEntry(
        string Name, string Atlas, int Texture, Vector4 Uv, Vector2 Size, Rect Drawn, Vector2 Pivot, Vector4 Border);

    /// <param name="SongLength">All samples of a packed song; 0 for sounds, which are stored as they are.</param>
    public readonly record struct SoundEntry(string Name, int SongLength, bool Varies, Piece Data);

    public readonly record struct TextEntry(string Name, PackedText Kind, Piece Data);

    public List<TextureEntry> Textures { get; } = [];

    public List<SpriteEntry> Sprites { get; } = [];

    public List<SoundEntry> Sounds { get; } = [];

    public List<TextEntry> Texts { get; } = [];

    /// <summary>
    /// The data itself is not written here. The caller must append exactly dataLength bytes, or
    /// Read refuses the file because its length differs from the one in the header.
    /// </summary>
    public void Write(Stream file, long dataLength)
    {
        var entries = new MemoryStream();
        // Disposing the writer flushes it before the length is taken below; the stream has to stay
        // open for that.
        using (var writer = new BinaryWriter(entries, Encoding.UTF8, leaveOpen: true))
        {
            WriteList(writer, Textures, entry =>
            {
                writer.Write(entry.Name);
                writer.Write(entry.Width);
                writer.Write(entry.Height);
                WritePiece(writer, entry.Data);
            });
            WriteList(writer, Sprites, entry =>
            {
                writer.Write(entry.Name);
                writer.Write(entry.Atlas);
                writer.Write(entry.Texture);
                // The three calls put down sixteen floats in a row. Their grouping leaves no trace
                // in the file, but their order must match the vectors and the rectangle that
                // ReadEntries takes.
                WriteNumbers(writer, entry.Uv.X, entry.Uv.Y, entry.Uv.Z, entry.Uv.W, entry.Size.X, entry.Size.Y);
                WriteNumbers(writer, entry.Drawn.X, entry.Drawn.Y, entry.Drawn.Width, entry.Drawn.Height, entry.Pivot.X, entry.Pivot.Y);
                WriteNumbers(writer, entry.Border.X, entry.Border.Y, entry.Border.Z, entry.Border.W);
            });
            WriteList(writer, Sounds, entry =>
            {
                writer.Write(entry.Name);
                writer.Write(entry.SongLength);
                writer.Write(entry.Varies);
                WritePiece(writer, entry.Data);
            });
            WriteList(writer, Texts, entry =>
            {
                writer.Write(entry.Name);
                // The number of the kind is part of the file format. Reordering the members of
                // PackedText would change the meaning of packs already written.
                writer.Write((byte)entry.Kind);
                WritePiece(writer, entry.Data);
            });
        }
        using var header = new BinaryWriter(file, Encoding.UTF8, leaveOpen: true);
        header.Write(Mark);
        header.Write((int)entries.Length);
        // A long, as Read expects 8 bytes here. With 200 bytes of entries and 1000 of data it is
        // 16 + 200 + 1000 = 1216.
        header.Write(HeaderLength + entries.Length + dataLength);
        entries.WriteTo(file);
    }

    /// <summary>Also gives the place where the assets' bytes begin. A file that is no whole pack is refused.</summary>
    internal static PackDirectory Read(PackBytes file, out long dataStart)
    {
        var header = new byte[HeaderLength];
        // A file shorter than the header fails in TryRead and is refused like one with a wrong
        // mark.
        if (!file.TryRead(0, header) || BitConverter.ToUInt32(header) != Mark)
        {
            throw new InvalidDataException("This is no pack.");
        }
        var entriesLength = BitConverter.ToInt32(header, 4);
        var fileLength = BitConverter.ToInt64(header, 8);
        // The length must match exactly, so a file that is too long is refused too. The bounds
        // keep a damaged number from asking for a negative array or one larger than the file.
        if (file.Length != fileLength || entriesLength < 0 || entriesLength > fileLength)
        {
            throw new InvalidDataException($"The pack is cut off: {file.Length} of {fileLength} bytes are there.");
        }
        dataStart = HeaderLength + entriesLength;
        var entries = new byte[entriesLength];
        // Catches entries that fit the file only without its header: 90 bytes of them in a file of
        // 100 pass the check above, but 16 + 90 is past the end.
        return file.TryRead(HeaderLength, entries)
            ? ReadEntries(new BinaryReader(new MemoryStream(entries)))
            : throw new InvalidDataException("Its directory is cut off.");
    }

    private static PackDirectory ReadEntries(BinaryReader reader)
    {
        var directory = new PackDirectory();
        // Each list starts with its count, and 0 leaves it empty. C# evaluates arguments from left
        // to right, so the fields are read in the order in which they stand here.
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            directory.Textures.Add(new TextureEntry(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), ReadPiece(reader)));
        }
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            directory.Sprites.Add(new SpriteEntry(
                reader.ReadString(), reader.ReadString(), reader.ReadInt32(), ReadVector4(reader), ReadVector2(reader), ReadRect(reader),
                ReadVector2(reader), ReadVector4(reader)));
        }
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            directory.Sounds.Add(new SoundEntry(reader.ReadString(), reader.ReadInt32(), reader.ReadBoolean(), ReadPiece(reader)));
        }
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            directory.Texts.Add(new TextEntry(reader.ReadString(), (PackedText)reader.ReadByte(), ReadPiece(reader)));
        }
        return directory;
    }

    private static void WriteList<T>(BinaryWriter writer, List<T> entries, Action<T> write)
    {
        writer.Write(entries.Count);
        entries.ForEach(write);
    }

    private static void WritePiece(BinaryWriter writer, Piece piece)
    {
        // Twelve bytes: the start is a long, the length an int.
        writer.Write(piece.Start);
        writer.Write(piece.Length);
    }

    private static Piece ReadPiece(BinaryReader reader) => new(reader.ReadInt64(), reader.ReadInt32());

    private static void WriteNumbers(BinaryWriter writer, params ReadOnlySpan<float> numbers)
    {
        foreach (var number in numbers)
        {
            writer.Write(number);
        }
    }

    /// <summary>
    /// Relies on the constructor taking X, Y, width and height, the order in which Write puts them
    /// down.
    /// </summary>
    private static Rect ReadRect(BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    private static Vector2 ReadVector2(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle());

    private static Vector4 ReadVector4(BinaryReader reader) =>
        new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
}
