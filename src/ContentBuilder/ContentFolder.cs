using System.Security.Cryptography;
using System.Text;
using Game;

namespace ContentBuilder;

/// <summary>Finds the content files of a kind and the label that each belongs to.</summary>
public sealed class ContentFolder(string root)
{
    private readonly IncrementalHash _read = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);

    /// <summary>Another one when anything that was read by now is another.</summary>
    public string Fingerprint => Convert.ToHexStringLower(_read.GetCurrentHash());

    /// <summary>The files below a folder in a stable order, by their names relative to the content folder.</summary>
    public IReadOnlyList<string> Find(string folder, string pattern)
    {
        var path = Path.Combine(root, folder);
        return !Directory.Exists(path)
            ? []
            : [.. Directory.EnumerateFiles(path, pattern, SearchOption.AllDirectories)
                .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/'))
                .Order(StringComparer.Ordinal)];
    }

    public string ReadText(string file)
    {
        var text = File.ReadAllText(Path.Combine(root, file));
        _read.AppendData(Encoding.UTF8.GetBytes($"{file}\n{text}\n"));
        return text;
    }

    /// <summary>The lines that say something: without empty ones and those that begin with "#".</summary>
    public IEnumerable<(Place Where, string Text)> ReadLines(string file)
    {
        using var lines = new StringReader(ReadText(file));
        for (var number = 1; lines.ReadLine() is { } line; number++)
        {
            if (line.Length > 0 && line[0] != '#' && !string.IsNullOrWhiteSpace(line))
            {
                yield return (new Place(file, number), line);
            }
        }
    }

    /// <summary>The nearest folder that is named like a label decides.</summary>
    public static AssetBundleName LabelOf(string file, AssetBundleName otherwise)
    {
        foreach (var part in file.Split('/').SkipLast(1).Reverse())
        {
            if (Enum.TryParse<AssetBundleName>(part, out var label) && label.ToString() == part)
            {
                return label;
            }
        }
        return otherwise;
    }
}
