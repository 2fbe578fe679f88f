using System.Security.Cryptography;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Short secrets such as login tokens, in one encrypted file. The key lies beside it, both readable by the player's account
/// only: a copied or attached file tells nothing, but whoever can read everything of the player can read this too.
/// </summary>
public sealed class SecretStore(IFileStore files)
{
    private const string FileName = "secrets";
    private const string KeyName = "secrets.key";
    private const int NonceSize = 12;
    private const int TagSize = 16;

    private Dictionary<string, string>? _values;

    private Dictionary<string, string> Values => _values ??= Read();

    /// <summary>Null when there is none.</summary>
    public string? Get(string name) => Values.GetValueOrDefault(name);

    public void Set(string name, string value)
    {
        Values[name] = value;
        Save();
    }

    public void Delete(string name)
    {
        if (Values.Remove(name))
        {
            Save();
        }
    }

    private Dictionary<string, string> Read()
    {
        try
        {
            if (files.Read(FileName) is { } text && files.Read(KeyName) is { } key)
            {
                var packed = Convert.FromBase64String(text);
                var body = packed.AsSpan(NonceSize + TagSize);
                var plain = new byte[body.Length];
                using var cipher = new AesGcm(Convert.FromBase64String(key), TagSize);
                cipher.Decrypt(packed.AsSpan(0, NonceSize), body, packed.AsSpan(NonceSize, TagSize), plain);
                return JsonSerializer.Deserialize<Dictionary<string, string>>(plain)!;
            }
        }
        catch (Exception error) when (error is FormatException or CryptographicException or ArgumentException or JsonException)
        {
            Log.Error($"The stored secrets are unreadable and start anew: {error.Message}");
        }
        return [];
    }

    private void Save()
    {
        try
        {
            var key = new byte[32];
            if (files.Read(KeyName) is not { } stored || !Convert.TryFromBase64String(stored, key, out var length) || length != key.Length)
            {
                RandomNumberGenerator.Fill(key);
                files.Write(KeyName, Convert.ToBase64String(key));
            }
            var plain = JsonSerializer.SerializeToUtf8Bytes(Values);
            var packed = new byte[NonceSize + TagSize + plain.Length];
            var nonce = packed.AsSpan(0, NonceSize);
            RandomNumberGenerator.Fill(nonce);
            using var cipher = new AesGcm(key, TagSize);
            cipher.Encrypt(nonce, plain, packed.AsSpan(NonceSize + TagSize), packed.AsSpan(NonceSize, TagSize));
            files.Write(FileName, Convert.ToBase64String(packed));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The secrets could not be stored: {error.Message}");
        }
    }
}
