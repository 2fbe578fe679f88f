using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>Enciphers bytes of a pack in place, or makes enciphered ones readable again.</summary>
/// <param name="at">Where in the file they stand.</param>
public delegate void PackCipher(Span<byte> bytes, long at);

/// <summary>The bytes of a pack, on the disk or in memory. What is enciphered there is read as if it were not.</summary>
internal sealed class PackBytes : IDisposable
{
    private readonly SafeFileHandle? _file;
    private readonly PackCipher? _cipher;
    private readonly byte[] _memory = [];

    public PackBytes(string path, PackCipher? cipher)
    {
        _file = File.OpenHandle(path);
        _cipher = cipher;
        Length = RandomAccess.GetLength(_file);
    }

    public PackBytes(byte[] memory)
    {
        _memory = memory;
        Length = memory.Length;
    }

    public long Length { get; }

    public void Dispose() => _file?.Dispose();

    /// <summary>On any thread. False when the file ends before.</summary>
    public bool TryRead(long at, Span<byte> into)
    {
        if (at + into.Length > Length)
        {
            return false;
        }
        if (_file is null)
        {
            _memory.AsSpan((int)at, into.Length).CopyTo(into);
            return true;
        }
        var done = 0;
        while (done < into.Length)
        {
            var count = RandomAccess.Read(_file, into[done..], at + done);
            if (count == 0)
            {
                return false;
            }
            done += count;
        }
        _cipher?.Invoke(into, at);
        return true;
    }
}
