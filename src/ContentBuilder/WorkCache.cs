using System.Security.Cryptography;
using System.Text;

namespace ContentBuilder;

/// <summary>
/// Keeps what took long to make, under a hash of everything it was made from. What a run did not use is thrown away at its end.
/// </summary>
public sealed class WorkCache
{
    private readonly string _folder;
    private readonly System.Collections.Concurrent.ConcurrentDictionary<string, bool> _used = new();

    public WorkCache(string folder)
    {
        _folder = folder;
        Directory.CreateDirectory(folder);
    }

    /// <summary>Another one when something may look or sound different.</summary>
    public static string Maker { get; } = HashOf("maker/");

    /// <summary>The program carries the sources that draw, compose and pack, since a change of them may show. No other change of it does.</summary>
    public static string HashOf(string sources)
    {
        var program = typeof(WorkCache).Assembly;
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var name in program.GetManifestResourceNames().Where(name => name.StartsWith(sources)).Order(StringComparer.Ordinal))
        {
            using var source = program.GetManifestResourceStream(name)!;
            hash.AppendData(SHA256.HashData(source));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    public T Get<T>(string recipe, Func<Stream, T> read, Func<T> make, Action<T, Stream> write)
    {
        var name = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{Maker}\n{recipe}")).AsSpan(0, 16));
        _used[name] = true;
        var path = Path.Combine(_folder, name);
        if (File.Exists(path))
        {
            using var kept = File.OpenRead(path);
            return read(kept);
        }
        var made = make();
        // Two things of one recipe may be made at the same time.
        var trial = $"{path}.{Guid.NewGuid():n}";
        using (var file = File.Create(trial))
        {
            write(made, file);
        }
        File.Move(trial, path, overwrite: true);
        return made;
    }

    public void Prune()
    {
        foreach (var path in Directory.EnumerateFiles(_folder))
        {
            if (!_used.ContainsKey(Path.GetFileName(path)))
            {
                File.Delete(path);
            }
        }
    }
}
