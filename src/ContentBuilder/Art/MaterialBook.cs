/*
 * Reads the material lines of all matching files into one dictionary when constructed, and
 * afterwards only answers from it. Each line is split at its first colon, and MaterialText.Read
 * gets both halves just to report problems. An entry is kept even when its text has mistakes, so
 * Has still finds its name.
 */
using Game;

namespace ContentBuilder;

/// <summary>The materials of content/art: "NAME : SHADER PROPERTY=value ...".</summary>
public sealed class MaterialBook
{
    public sealed record Entry(Place Where, AssetBundleName Label, string Name, string Text);

    private readonly Dictionary<string, Entry> _materials = [];

    public MaterialBook(ContentFolder content, Problems problems)
    {
        foreach (var (where, line) in content.Find("art", "materials*.txt").SelectMany(content.ReadLines))
        {
            var colon = line.IndexOf(':');
            // Below zero there is no colon, at zero nothing stands before it.
            if (colon < 1)
            {
                problems.Add(where, "A material is written: NAME : SHADER PROPERTY=value ...");
                continue;
            }
            var label = ContentFolder.LabelOf(where.File, AssetBundleName.Material);
            var entry = new Entry(where, label, line[..colon].Trim(), line[(colon + 1)..].Trim());
            MaterialText.Read(entry.Name, entry.Text, problem => problems.Add(where, problem));
            // Names count across all files, and the first entry stays.
            if (!_materials.TryAdd(entry.Name, entry))
            {
                problems.Add(where, $"There are two materials '{entry.Name}', the other in {_materials[entry.Name].Where}. Rename one.");
            }
        }
    }

    public IReadOnlyCollection<Entry> Materials => _materials.Values;

    public bool Has(string name) => _materials.ContainsKey(name);
}
