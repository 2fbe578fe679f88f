using System.Numerics;
using System.Text;
using Game;

namespace ContentBuilder;

/// <summary>Everything that content/art says: parts, pictures made of them, borders, rigs and painted scenes.</summary>
public sealed class ArtBook
{
    private readonly ContentFolder _content;
    private readonly Problems _problems;
    private readonly Dictionary<string, ArtPart> _parts = [];
    /// <summary>
    /// The language is null for labels below Localized_ZH_CN, so a name in Battle collides with the
    /// same name in Common, while two languages may each have their own. This rests on the order of
    /// the enum: labels of languages must come last.
    /// </summary>
    private readonly Dictionary<(AssetBundleName? Language, string Name), ArtSprite> _sprites = [];
    private readonly Dictionary<string, Slice> _slices = [];
    private readonly Dictionary<string, ArtScene> _scenes = [];
    private readonly List<ArtRig> _rigs = [];
    private readonly RecipeReader _recipes;
    private readonly FigureReader _figures;
    /// <summary>
    /// Built at the first call of Has and fixed from then on, so nothing may ask for it before all
    /// pictures and scenes are read. CheckUses, the last step of the constructor, is the earliest
    /// caller.
    /// </summary>
    private readonly Lazy<HashSet<string>> _names;

    public ArtBook(ContentFolder content, Signs signs, Problems problems)
    {
        _content = content;
        _problems = problems;
        // The reader gets the dictionary while it is still empty; ReadParts fills it before the
        // first recipe is read.
        _recipes = new RecipeReader(_parts, signs, problems);
        _figures = new FigureReader(_recipes, problems, AddSprite);
        _names = new(() => [.. _sprites.Keys.Select(x => x.Name), .. _scenes.Keys]);
        ReadFiles("parts*.txt", ReadParts);
        // Rigs come before sprites because a recipe "rig NAME" in a sprites file takes the layers
        // of a rig that is already there.
        ReadFiles("rigs*.txt", ReadRigs);
        ReadFiles("sprites*.txt", ReadSprites);
        ReadFiles("figures*.txt", file => _figures.Read(content.ReadLines(file), ContentFolder.LabelOf(file, AssetBundleName.Battle)));
        ReadFiles("slices*.txt", ReadSlices);
        var scenes = new SceneReader(problems, AddScene);
        ReadFiles("scenes*.txt", file => scenes.Read(content.ReadLines(file), ContentFolder.LabelOf(file, AssetBundleName.Common)));
        CheckUses();
    }

    public IReadOnlyCollection<ArtSprite> Sprites => _sprites.Values;

    public IReadOnlyCollection<ArtScene> Scenes => _scenes.Values;

    public IReadOnlyCollection<ArtRig> Rigs => _rigs;

    public IReadOnlyCollection<ArtFigure> Figures => _figures.Figures;

    public Slice? FindSlice(string sprite) => _slices.GetValueOrDefault(sprite);

    /// <summary>
    /// The picture in the label's own language wins over the one for all. For a label without a
    /// language both lookups use the same key.
    /// </summary>
    public ArtSprite? FindSprite(AssetBundleName label, string name) =>
        _sprites.GetValueOrDefault((LanguageOf(label), name)) ?? _sprites.GetValueOrDefault((null, name));

    /// <summary>Everything that is drawn for a figure at rest.</summary>
    public List<ArtLayer> LayersOf(ArtRig rig) => [.. rig.Layers.SelectMany(layer => FindSprite(rig.Label, rig.SpriteOf(layer))!.Layers)];

    /// <summary>True for pictures and scenes of any language.</summary>
    public bool Has(string name) => _names.Value.Contains(name);

    private void ReadFiles(string pattern, Action<string> read)
    {
        // A pattern without a matching file simply reads nothing.
        foreach (var file in _content.Find("art", pattern))
        {
            read(file);
        }
    }

    // part NAME parameter=default ...     and then SVG
    private void ReadParts(string file)
    {
        (string Name, Place Where, Dictionary<string, string> Defaults)? open = null;
        // Gathers the lines of the open part. Its text is complete only when the next "part" line
        // or the end of the file comes, so Close stores it then.
        var svg = new StringBuilder();
        foreach (var (where, text) in _content.ReadLines(file))
        {
            if (!text.StartsWith("part "))
            {
                svg.Append(text).Append('\n');
                continue;
            }
            // Must run before open is replaced, or the gathered SVG would go to the new part.
            Close();
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var defaults = new Dictionary<string, string>();
            foreach (var word in words.Skip(2))
            {
                var equals = word.IndexOf('=');
                // Below 1 means no '=' or no name before it. "fill=" is accepted with an empty
                // default, and only the first '=' splits: "a=b=c" gives a the default "b=c".
                if (equals < 1 || !defaults.TryAdd(word[..equals], word[(equals + 1)..]))
                {
                    _problems.Add(where, $"'{word}' must be parameter=default, each parameter once.");
                }
            }
            open = (words.Length > 1 ? words[1] : "", where, defaults);
        }
        // No further "part" line closes the last part of the file.
        Close();

        void Close()
        {
            // The first part of a name stays and the second is only reported. Text above the first
            // "part" line has no open part and is dropped by the Clear below.
            if (open is { } part && !_parts.TryAdd(part.Name, new ArtPart(part.Where, part.Defaults, svg.ToString())))
            {
                _problems.Add(part.Where, $"There are two parts '{part.Name}', the other in {_parts[part.Name].Where}. Rename one.");
            }
            svg.Clear();
        }
    }

    // NAME : recipe          "size N" alone on a line holds for those below it, "size=N" for one; "atlas NAME" puts those below it
    // into an atlas of their own; the recipe "rig NAME" is that figure at rest
    private void ReadSprites(string file)
    {
        var label = ContentFolder.LabelOf(file, AssetBundleName.Common);
        // Size and atlas hold to the end of their file; the next file starts with the usual ones
        // again.
        var usual = ArtSprite.UsualSize;
        var atlas = "";
        foreach (var (where, text) in _content.ReadLines(file))
        {
            // The look for a colon keeps a picture whose own name starts with "size " from being
            // taken for this setting.
            if (text.StartsWith("size ") && !text.Contains(':'))
            {
                usual = ReadSize(where, text[5..].Trim());
                continue;
            }
            if (text.StartsWith("atlas ") && !text.Contains(':'))
            {
                atlas = $"{text[6..].Trim()}_atlas";
                continue;
            }
            // Null means that SplitName has already reported the line.
            if (SplitName(where, text) is not var (name, recipe))
            {
                continue;
            }
            var size = usual;
            if (recipe.StartsWith("size="))
            {
                // For "size=96 tree" the blank is at 7, so the size is "96" and the recipe "tree".
                // Without a blank the size reaches to the end and the recipe is empty.
                var end = recipe.IndexOf(' ') is var blank and > 0 ? blank : recipe.Length;
                size = ReadSize(where, recipe[5..end]);
                recipe = recipe[end..].TrimStart();
            }
            var layers = recipe.StartsWith("rig ") ? LayersOfRig(where, recipe[4..].Trim()) : _recipes.Read(where, recipe);
            AddSprite(new ArtSprite(where, label, atlas, name, size, layers));
        }
    }

    private List<ArtLayer> LayersOfRig(Place where, string name)
    {
        if (_rigs.Find(x => x.Name == name) is { } rig)
        {
            // Copies the layers as they are now, so the picture needs no rig when it is drawn.
            return LayersOf(rig);
        }
        _problems.Add(where, $"There is no rig '{name}'.");
        // With no layers the picture is still entered, so that uses of its name are not reported
        // as well.
        return [];
    }

    // rig NAME [size=N] [centred] : LAYER=recipe^x,y ; ...          each layer is the picture NAME/LAYER that turns about x,y
    private void ReadRigs(string file)
    {
        var label = ContentFolder.LabelOf(file, AssetBundleName.Battle);
        foreach (var (where, text) in _content.ReadLines(file))
        {
            var colon = text.IndexOf(':');
            // Without a colon the head is empty, which leaves no words and leads to the message
            // below. Skip drops the word "rig" itself.
            var words = text[..Math.Max(0, colon)].Split(' ', StringSplitOptions.RemoveEmptyEntries).Skip(1).ToList();
            // Taken out before the words are counted, so that "centred" may stand before or after
            // the size.
            var isCentred = words.Remove("centred");
            if (!text.StartsWith("rig ") || words.Count == 0)
            {
                _problems.Add(where, "A rig is written: rig NAME [size=N] [centred] : LAYER=recipe^x,y ; ...");
                continue;
            }
            var size = words.Count == 2 && words[1].StartsWith("size=") ? ReadSize(where, words[1][5..]) : ArtSprite.UsualSize;
            var layers = new List<ArtRig.Layer>();
            // The rig holds the same list that the loop below fills. It is made first because
            // SpriteOf needs it to name the pictures.
            var rig = new ArtRig(where, label, words[0], size, isCentred ? new Vector2(64) : ArtRig.Feet, layers);
            foreach (var layerText in text[(colon + 1)..].Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            {
                var equals = layerText.IndexOf('=');
                var hat = layerText.LastIndexOf('^');
                // The first '=' ends the name and the last '^' starts the pivot, so a recipe may
                // contain both signs. "head=circle^64,40" gives "head", "circle" and the point 64,
                // 40. A missing '^' is -1 and thus below equals, so it is caught too.
                if (equals < 1 || hat < equals || !Numbers.TryReadAll(layerText[(hat + 1)..].Split(','), out var pivot) || pivot.Length != 2)
                {
                    _problems.Add(where, $"'{layerText}' must be LAYER=recipe^x,y with the point that the layer turns about.");
                    continue;
                }
                var layer = new ArtRig.Layer(layerText[..equals].Trim(), new Vector2(pivot[0], pivot[1]));
                layers.Add(layer);
                var recipe = _recipes.Read(where, layerText[(equals + 1)..hat]);
                // Each layer becomes a picture of its own under the rig's label. LayersOf relies
                // on this when it looks them up without a test for null.
                AddSprite(new ArtSprite(where, label, "", rig.SpriteOf(layer), size, recipe, layer.Pivot));
            }
            _rigs.Add(rig);
        }
    }

    // NAME : left top right bottom scale
    private void ReadSlices(string file)
    {
        foreach (var (where, text) in _content.ReadLines(file))
        {
            if (SplitName(where, text) is not var (name, numbersText))
            {
                continue;
            }
            if (!Numbers.TryReadAll(numbersText.Split(' ', StringSplitOptions.RemoveEmptyEntries), out var numbers) || numbers.Length != 5)
            {
                _problems.Add(where, $"'{numbersText}' must be five numbers: left top right bottom scale.");
                continue;
            }
            // Scale 0 marks what is stretched in width only. Its upper and lower border fill it, so that it shrinks to any height.
            var slice = new Slice(where, numbers[0], numbers[1], numbers[2], numbers[3], numbers[4] == 0 ? 1 : numbers[4]);
            // The first borders of a name stay in force.
            if (!_slices.TryAdd(name, slice))
            {
                _problems.Add(where, $"'{name}' has borders already, in {_slices[name].Where}. Remove one line.");
            }
        }
    }

    private void AddScene(ArtScene scene)
    {
        if (!_scenes.TryAdd(scene.Name, scene))
        {
            _problems.Add(scene.Where, $"There are two scenes '{scene.Name}', the other in {_scenes[scene.Name].Where}. Rename one.");
        }
    }

    private void AddSprite(ArtSprite sprite)
    {
        // The figure reader adds its pictures through here too, so they obey the same rule of
        // names.
        var key = (LanguageOf(sprite.Label), sprite.Name);
        if (!_sprites.TryAdd(key, sprite))
        {
            _problems.Add(sprite.Where, $"There are two pictures '{sprite.Name}', the other in {_sprites[key].Where}. Rename one.");
        }
    }

    // A picture with words in it has one name in the labels of all languages. Every other name stands for one picture in all labels.
    private static AssetBundleName? LanguageOf(AssetBundleName label) => label >= AssetBundleName.Localized_ZH_CN ? label : null;

    /// <summary>
    /// Runs after all files, since a line may name a picture that a later file defines.
    /// </summary>
    private void CheckUses()
    {
        foreach (var (name, slice) in _slices)
        {
            // Borders belong to a name and not to a label, so a picture in any one language is
            // enough.
            if (!Has(name))
            {
                _problems.Add(slice.Where, $"There is no picture '{name}' to give borders to.");
            }
        }
        foreach (var scene in _scenes.Values)
        {
            foreach (var put in scene.Steps.OfType<ArtScene.Put>())
            {
                // Looks from the scene's own label: a picture that exists only in some other
                // language counts as missing here.
                if (FindSprite(scene.Label, put.Sprite) is null)
                {
                    _problems.Add(put.Where, $"There is no picture '{put.Sprite}'. Draw it in a sprites file.");
                }
            }
            // ArtBuild puts scenes into the packs as pictures, so the two kinds must not share a
            // name.
            if (_sprites.TryGetValue((null, scene.Name), out var twin))
            {
                _problems.Add(scene.Where, $"A picture in {twin.Where} is named '{scene.Name}' too. Rename one.");
            }
        }
    }

    private (string Name, string Content)? SplitName(Place where, string text)
    {
        var colon = text.IndexOf(':');
        // Below 1 is a missing colon or one at the very start. Only the first colon splits, so the
        // content may have more.
        if (colon < 1)
        {
            _problems.Add(where, "This line must be written NAME : ...");
            return null;
        }
        return (text[..colon].Trim(), text[(colon + 1)..].Trim());
    }

    private float ReadSize(Place where, string text)
    {
        if (Numbers.TryRead(text, out var size) && size > 0)
        {
            return size;
        }
        _problems.Add(where, $"The size '{text}' must be a number above 0.");
        // A usable size lets the rest of the line be read and checked.
        return ArtSprite.UsualSize;
    }
}
