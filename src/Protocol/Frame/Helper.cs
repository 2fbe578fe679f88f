using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace MessageStruct;

/// <summary>Turns records of fixed layout into their bytes and back. The order of the bytes is the machine's: little-endian.</summary>
public static class Helper
{
    public static byte[] StructToBytes<T>(T structure)
        where T : unmanaged
    {
        var bytes = new byte[Unsafe.SizeOf<T>()];
        MemoryMarshal.Write(bytes, structure);
        return bytes;
    }

    /// <summary>Leaves alone what follows the record.</summary>
    /// <exception cref="ArgumentException">There are fewer bytes than the record has.</exception>
    public static T BytesToStruct<T>(ReadOnlySpan<byte> bytes, int offset = 0)
        where T : unmanaged
    {
        if (bytes.Length - offset < Unsafe.SizeOf<T>())
        {
            throw new ArgumentException("Data length is insufficient for the target struct.");
        }
        return MemoryMarshal.Read<T>(bytes[offset..]);
    }
}
