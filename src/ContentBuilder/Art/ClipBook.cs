/*
 * Keeps the raw lines of each clip under its name, read once by the constructor. Every file is
 * gone through twice: Clip.ReadAll checks it whole and reports mistakes with their lines, then
 * Split cuts it into entries. An entry's text is parsed again whenever its Read is called.
 */
using System.Text;
using Game;

namespace ContentBuilder;

/// <summary>The motions of content/art.</summary>
public sealed class ClipBook
{
    /// <summary>The lines of one clip, which the game loads by its name.</summary>
    public sealed record Entry(Place Where, AssetBundleName Label, string Name)
    {
        public string Text { get; set; } = "";

        /// <summary>Its mistakes were told when the book was read.</summary>
        public Clip Read() => Clip.ReadAll(Text, static (_, _) => { })[0];
    }

    private readonly Dictionary<string, Entry> _clips = [];

    public ClipBook(ContentFolder content, Problems problems)
    {
        foreach (var file in content.Find("art", "clips*.txt"))
        {
            Clip.ReadAll(content.ReadText(file), (line, problem) => problems.Add(new Place(file, line), problem));
            Split(content, file, problems);
        }
    }

    public IReadOnlyCollection<Entry> Clips => _clips.Values;

    public Entry? Find(string name) => _clips.GetValueOrDefault(name);

    private void Split(ContentFolder content, string file, Problems problems)
    {
        var label = ContentFolder.LabelOf(file, AssetBundleName.Battle);
        var text = new StringBuilder();
        Entry? open = null;
        foreach (var (where, line) in content.ReadLines(file))
        {
            if (line.StartsWith("clip ") && line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [_, var name, ..])
            {
                open = new Entry(where, label, name);
                text.Clear();
                // The first clip of a name stays in the book. The second still becomes the open
                // one, so its lines don't run on into the clip before it.
                if (!_clips.TryAdd(name, open))
                {
                    problems.Add(where, $"There are two clips '{name}', the other in {_clips[name].Where}. Rename one.");
                }
            }
            text.Append(line).Append('\n');
            if (open is not null)
            {
                // Set anew after each line, so the last clip of a file needs no closing step.
                open.Text = text.ToString();
            }
        }
    }
}
