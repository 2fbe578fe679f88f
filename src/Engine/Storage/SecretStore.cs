using System.Security.Cryptography;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Short secrets such as login tokens, in one encrypted file. The key lies beside it, both readable by the player's account
/// only: a copied or attached file tells nothing, but whoever can read everything of the player can read this too. A second copy with
/// a key of its own stands in when one of them is damaged: a guest has nothing else to prove who he is.
/// </summary>
public sealed class SecretStore(IFileStore files)
{
    private const int KeySize = 32;
    private const int NonceSize = 12;
    private const int TagSize = 16;

    private static readonly string[] FileNames = ["secrets", "secrets.copy"];

    private Dictionary<string, string>? _values;

    private Dictionary<string, string> Values => _values ??= Read();

    /// <summary>Null when there is none.</summary>
    public string? Get(string name) => Values.GetValueOrDefault(name);

    public void Set(string name, string value)
    {
        if (Get(name) != value)
        {
            Values[name] = value;
            Save(Values);
        }
    }

    public void Delete(string name)
    {
        if (Values.Remove(name))
        {
            Save(Values);
        }
    }

    private static string KeyOf(string name) => name + ".key";

    private Dictionary<string, string> Read()
    {
        var copies = Array.ConvertAll(FileNames, Read);
        if (Array.Find(copies, static copy => copy is not null) is not { } values)
        {
            return [];
        }
        if (copies.Contains(null))
        {
            Save(values);
        }
        return values;
    }

    private Dictionary<string, string>? Read(string name)
    {
        var key = files.Read(KeyOf(name)) ?? "";
        return files.ReadOrPutAside(name, text => Decrypt(text, key));
    }

    private static Dictionary<string, string>? Decrypt(string text, string key)
    {
        var packed = Convert.FromBase64String(text);
        var body = packed.AsSpan(NonceSize + TagSize);
        var plain = new byte[body.Length];
        using var cipher = new AesGcm(Convert.FromBase64String(key), TagSize);
        cipher.Decrypt(packed.AsSpan(0, NonceSize), body, packed.AsSpan(NonceSize, TagSize), plain);
        return JsonSerializer.Deserialize<Dictionary<string, string>>(plain);
    }

    private void Save(Dictionary<string, string> values)
    {
        var plain = JsonSerializer.SerializeToUtf8Bytes(values);
        try
        {
            foreach (var name in FileNames)
            {
                files.Write(name, Encrypt(plain, KeyFor(name)));
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The secrets could not be stored: {error.Message}");
        }
    }

    private byte[] KeyFor(string name)
    {
        var key = new byte[KeySize];
        if (files.Read(KeyOf(name)) is not { } stored || !Convert.TryFromBase64String(stored, key, out var length) || length != KeySize)
        {
            RandomNumberGenerator.Fill(key);
            files.Write(KeyOf(name), Convert.ToBase64String(key));
        }
        return key;
    }

    private static string Encrypt(byte[] plain, byte[] key)
    {
        var packed = new byte[NonceSize + TagSize + plain.Length];
        var nonce = packed.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(key, TagSize);
        cipher.Encrypt(nonce, plain, packed.AsSpan(NonceSize + TagSize), packed.AsSpan(NonceSize, TagSize));
        return Convert.ToBase64String(packed);
    }
}
