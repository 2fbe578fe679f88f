using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace MessageStruct;

/// <summary>
/// The cipher of message bodies and content packs. It keeps the length of the data and hides it from a casual look;
/// it does not protect: whoever has the program has the key. Secrets need a secure connection.
/// </summary>
/// <remarks>The key is the file content/settings/cipher.key, built into this assembly.</remarks>
public static class BrixLib
{
    private static readonly byte[] _pad = MakePad();

    public static uint Version() => 1;

    [return: NotNullIfNotNull(nameof(plain))]
    public static byte[]? Encrypt(byte[]? plain)
    {
        if (plain is null || plain.Length == 0)
        {
            return plain;
        }
        var copy = plain.AsSpan().ToArray();
        Apply(copy);
        return copy;
    }

    [return: NotNullIfNotNull(nameof(cipher))]
    public static byte[]? Decrypt(byte[]? cipher) => Encrypt(cipher);

    public static byte[] EncryptString(string? text)
    {
        var bytes = Encoding.UTF8.GetBytes(text ?? "");
        Apply(bytes);
        return bytes;
    }

    public static string DecryptToString(byte[]? cipher) => Encoding.UTF8.GetString(Decrypt(cipher) ?? []);

    /// <summary>Enciphers plain data and deciphers enciphered data, in place.</summary>
    /// <param name="at">Where it stands in the whole, for a piece of a larger file.</param>
    public static void Apply(Span<byte> data, long at = 0)
    {
        while (data.Length > 0)
        {
            var pad = _pad.AsSpan((int)(at % _pad.Length));
            var part = data[..Math.Min(data.Length, pad.Length)];
            Apply(part, pad);
            data = data[part.Length..];
            at += part.Length;
        }
    }

    private static void Apply(Span<byte> data, ReadOnlySpan<byte> pad)
    {
        var words = MemoryMarshal.Cast<byte, ulong>(data);
        var padWords = MemoryMarshal.Cast<byte, ulong>(pad);
        for (var i = 0; i < words.Length; i++)
        {
            words[i] ^= padWords[i];
        }
        for (var i = words.Length * sizeof(ulong); i < data.Length; i++)
        {
            data[i] ^= pad[i];
        }
    }

    private static byte[] MakePad()
    {
        using var file = typeof(BrixLib).Assembly.GetManifestResourceStream("cipher.key")!;
        var key = SHA256.HashData(file);
        return HKDF.Expand(HashAlgorithmName.SHA256, key, 4096, "messages and packs"u8.ToArray());
    }
}
