using System.Numerics;
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>
/// All content as written, read and checked. As a finder of assets it answers with empty stand-ins, which is enough to read templates.
/// </summary>
public sealed class Books : IAssetFinder
{
    private readonly Texture _blank = new("blank", 1, 1, new byte[4]);

    public Books(string folder, Signs signs, Problems problems)
    {
        var content = new ContentFolder(folder);
        Tables = TableContent.InFolder(folder);
        foreach (var problem in Tables.Problems)
        {
            problems.Add(new Place(problem.File, problem.Line), problem.Message);
        }
        Art = new ArtBook(content, signs, problems);
        Clips = new ClipBook(content, problems);
        Materials = new MaterialBook(content, problems);
        Sounds = new SoundBook(content, problems);
        Templates = new TemplateBook(content, Art, Tables.Towers, problems);
        CheckNames(problems);
        CheckBuffs(problems);
        var check = new TemplateCheck(this, Tables.ScreenTexts, problems);
        foreach (var template in Templates.Templates)
        {
            check.Run(template);
        }
        if (problems.Count == 0)
        {
            new GuideCheck(this, Templates, problems).Run(Tables);
            CardCheck.Run(Tables.Rows, problems);
        }
        Fingerprint = content.Fingerprint;
    }

    /// <summary>Another one when pictures, sounds or what screens are made of have changed. Tables and texts are not in it.</summary>
    public string Fingerprint { get; }

    public TableContent Tables { get; }

    public ArtBook Art { get; }

    public ClipBook Clips { get; }

    public MaterialBook Materials { get; }

    public SoundBook Sounds { get; }

    public TemplateBook Templates { get; }

    public object? Find(Type type, string name) =>
        type == typeof(Sprite) && Art.Has(name) ? new Sprite { Name = name, Texture = _blank, Uv = Vector4.Zero, Size = Vector2.One }
        : type == typeof(AudioClip) && Sounds.Has(name) ? new AudioClip(name, [], 1)
        : type == typeof(Clip) && Clips.Find(name) is { } clip ? clip.Read()
        : type == typeof(Material) && Materials.Has(name) ? new Material(name)
        : type == typeof(Template) && Templates.Has(name)
            ? new Template(name, world => new SceneObject(name, Template.Holder(world), active: false, world))
        : null;

    private void CheckBuffs(Problems problems)
    {
        foreach (var row in Tables.Rows.Where(static row => row.Values is CsvBuff buff && !BuffKinds.Has(buff.ID)))
        {
            problems.Add(new Place(row.File, row.Line), $"Buff {row.Values.ID} would do nothing. Name its kind in a table of src/Game/Battle/Buffs/Kinds.");
        }
    }

    // The game keeps the assets of a label by their names alone, whatever they are. Only pictures have a list of their own.
    private void CheckNames(Problems problems)
    {
        var all = Clips.Clips.Select(x => (x.Label, x.Name, x.Where))
            .Concat(Materials.Materials.Select(x => (x.Label, x.Name, x.Where)))
            .Concat(Sounds.Sounds.Select(x => (x.Label, x.Name, x.Where)))
            .Concat(Templates.Templates.Select(x => (x.Label, x.Name, new Place(x.File, 1))));
        var known = new Dictionary<(AssetBundleName, string), Place>();
        foreach (var (label, name, where) in all)
        {
            if (!known.TryAdd((label, name), where))
            {
                problems.Add(where, $"There is another asset '{name}' in {label}, from {known[(label, name)]}. Rename one.");
            }
        }
    }
}
