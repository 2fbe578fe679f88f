using System.Text.RegularExpressions;
using Game;

namespace ContentBuilder;

/// <summary>The program's source code, and the assets that it looks up. It is read as text, so a name counts that stands in the call itself.</summary>
public sealed partial class SourceCode
{
    private readonly List<LookUp> _lookUps = [];

    /// <param name="folder">Without it there is no code, and nothing can be said about what is in use.</param>
    public SourceCode(string folder)
    {
        if (Directory.Exists(folder))
        {
            Files = [.. Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
                .Select(file => ("../src/" + Path.GetRelativePath(folder, file).Replace('\\', '/'), File.ReadAllText(file)))];
        }
        foreach (var (name, text) in Files)
        {
            ReadLookUps(name, text);
        }
    }

    /// <param name="Kind">As in <see cref="WantedAssets"/>.</param>
    public readonly record struct LookUp(Place Where, AssetBundleName Label, string Kind, string Name);

    public IReadOnlyList<(string Name, string Text)> Files { get; } = [];

    public IReadOnlyList<LookUp> LookUps => _lookUps;

    /// <summary>Whether any text in the code begins so.</summary>
    public bool HasTextFrom(string beginning) => Files.Any(file => file.Text.Contains('"' + beginning, StringComparison.Ordinal));

    private void ReadLookUps(string file, string text)
    {
        foreach (Match call in Call().Matches(text))
        {
            var kind = call.Groups["type"].Success ? call.Groups["type"].Value.ToLowerInvariant()
                : call.Groups["method"].Value == nameof(AssetBundleManager.GetSprite) ? "picture" : "template";
            Add(call.Groups["name"], Enum.Parse<AssetBundleName>(call.Groups["label"].Value), kind);
        }
        foreach (var sound in Sound().Matches(text).SelectMany(static call => call.Groups["name"].Captures))
        {
            Add(sound, AssetBundleName.Audio, "sound");
        }

        void Add(Capture name, AssetBundleName label, string kind) =>
            _lookUps.Add(new LookUp(new Place(file, text.AsSpan(0, name.Index).Count('\n') + 1), label, kind, name.Value));
    }

    // A picture or a screen with its label behind it, or an asset of a type with its label before it.
    [GeneratedRegex("""(?<method>\w+)\("(?<name>[^"{}]+)", AssetBundleName\.(?<label>\w+)|<(?<type>Template|Material)>\(AssetBundleName\.(?<label>\w+), "(?<name>[^"{}]+)""")]
    private static partial Regex Call();

    // Also with a choice between two.
    [GeneratedRegex("""Play(?:Sound|Music)\((?:[^;"]*"(?<name>[^"{}]+)")+[^;"]*;""")]
    private static partial Regex Sound();
}
