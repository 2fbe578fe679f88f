using System.Numerics;
using Game;

namespace ContentBuilder;

/// <summary>
/// Reads creatures with their layers, side by side:
/// <code>
/// figure Mon_11 size=64 ol=5
/// shadow 64,90 : ol=0 shade       what stands before the first side lies on the ground; the point given comes to lie under the feet
/// instead spoonhand fork : fork   another look: this in the place of a part. The hidden layer body/spoon/fork has it, and pictures
///                                 named Mon_11.fork_0 and so on of all sides that are shown larger
/// front
/// footL 47,106 : foot             layer, the point it turns about, recipe; from the back to the front
/// body : blob eyes
/// body/spoon 100,80 : spoonhand   a layer that moves along with another
/// slant sharp=2 ol=3              the whole picture of this side is also shown twice as large, with an outline of its own
/// </code>
/// The whole pictures are named Mon_11_0 to Mon_11_7, from right against the clock, or as numbers= tells.
/// </summary>
public sealed class FigureReader(RecipeReader recipes, Problems problems, Action<ArtSprite> addSprite)
{
    /// <summary>Only battles move the layers, whoever else shows the whole pictures.</summary>
    private const AssetBundleName PieceLabel = AssetBundleName.Battle;

    private readonly List<ArtFigure> _figures = [];

    // What the lines being read belong to.
    private AssetBundleName _label;
    private ArtFigure? _figure;
    private float _outline;
    private int _side;
    private float _sharpness;
    private float _thinness;
    private readonly List<ArtLayer> _whole = [];

    // Other looks, with all layers of the side being read.
    private readonly List<(string Name, string Part, string Svg, List<ArtLayer> Whole)> _looks = [];

    public IReadOnlyCollection<ArtFigure> Figures => _figures;

    public void Read(IEnumerable<(Place Where, string Text)> lines, AssetBundleName label)
    {
        _label = label;
        foreach (var (where, text) in lines)
        {
            var colon = text.IndexOf(':');
            var words = text[..(colon < 0 ? text.Length : colon)].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (colon > 0 && _figure is not null)
            {
                AddLayer(where, words, text[(colon + 1)..].Trim());
            }
            else if (words is ["figure", var name, ..])
            {
                EndFigure();
                Begin(where, name, words[2..]);
            }
            else if (_figure is not null && Array.IndexOf(ArtFigure.Sides, words[0]) is var side and >= 0)
            {
                EndSide();
                _side = side;
                var settings = ReadOptions(where, words[1..], "sharp", "ol");
                _sharpness = settings.Number("sharp", 1);
                _thinness = _outline > 0 ? settings.Number("ol", _outline) / _outline : 1;
            }
            else
            {
                problems.Add(where, $"This must be: figure NAME, a side ({string.Join(", ", ArtFigure.Sides)}), or LAYER x,y : recipe.");
            }
        }
        EndFigure();
    }

    private void Begin(Place where, string name, string[] options)
    {
        var settings = ReadOptions(where, options, "size", "ol", "numbers");
        _outline = settings.Number("ol", RecipeReader.UsualOutline);
        var numbers = settings.Text("numbers", "0,1,2,3,4,5,6,7").Split(',');
        if (numbers.Distinct().Count() != TurningFigure.Views.Count)
        {
            problems.Add(where, "numbers= needs eight different ones, from right against the clock.");
            numbers = [.. Enumerable.Range(0, TurningFigure.Views.Count).Select(x => $"{x}")];
        }
        _figure = new ArtFigure(where, name, settings.Number("size", ArtSprite.UsualSize))
        {
            Pictures = [.. numbers.Select(number => $"{name}_{number}")],
        };
        _figures.Add(_figure);
        _side = -1;
    }

    private void AddLayer(Place where, string[] words, string recipe)
    {
        if (_side < 0 && words is ["instead", var replaced, var name])
        {
            _looks.Add((name, replaced, string.Concat(recipes.Read(where, recipe).Select(layer => layer.Svg)), []));
            return;
        }
        var pivot = ArtRig.Feet;
        if (words.Length == 2 && Numbers.TryReadAll(words[1].Split(','), out var numbers) && numbers.Length == 2)
        {
            pivot = new Vector2(numbers[0], numbers[1]);
        }
        else if (words.Length != 1)
        {
            problems.Add(where, "A layer is written: NAME x,y : recipe, with the point that it turns about.");
            return;
        }
        var path = words[0];
        var layers = recipes.Read(where, recipe, _outline);
        if (_side < 0)
        {
            var ground = $"{_figure!.Name}/{path}";
            _figure.Ground.Add(ground);
            addSprite(new ArtSprite(where, PieceLabel, "", ground, _figure.Size, layers, pivot));
            return;
        }
        var sprite = $"{_figure!.Name}/{ArtFigure.Sides[_side]}/{path}";
        addSprite(new ArtSprite(where, PieceLabel, "", sprite, _figure.Size, layers, pivot));
        ViewsOf(path)[_side] = new ArtFigure.View(sprite, pivot, _whole.Count);
        foreach (var (look, part, svg, whole) in _looks)
        {
            var others = recipes.Read(where, recipe, _outline, (part, svg));
            whole.AddRange(others);
            if (!others.SequenceEqual(layers))
            {
                addSprite(new ArtSprite(where, PieceLabel, "", $"{sprite}/{look}", _figure.Size, others, pivot));
                ViewsOf($"{path}/{look}")[_side] = new ArtFigure.View($"{sprite}/{look}", pivot, _whole.Count);
                _figure.Choices.Add($"{path}/{look}");
            }
        }
        _whole.AddRange(layers);
    }

    private ArtFigure.View?[] ViewsOf(string path)
    {
        var known = _figure!.Layers.Find(layer => layer.Path == path);
        if (known.Views is null)
        {
            known = (path, new ArtFigure.View?[ArtFigure.Sides.Length]);
            _figure.Layers.Add(known);
        }
        return known.Views;
    }

    // The layers of one side together are a picture of their own, as are their mirror images.
    private void EndSide()
    {
        if (_whole.Count == 0)
        {
            return;
        }
        AddPictures(_whole, static picture => picture);
        foreach (var look in _looks)
        {
            if (_sharpness > 1)
            {
                AddPictures(look.Whole, picture => picture.Insert(_figure!.Name.Length, $".{look.Name}"));
            }
            look.Whole.Clear();
        }
        _whole.Clear();
    }

    private void AddPictures(List<ArtLayer> whole, Func<string, string> name)
    {
        var figure = _figure!;
        var layers = whole.ConvertAll(layer => layer with { Outline = layer.Outline * _thinness });
        var original = name(figure.PictureOf(_side));
        for (var direction = 0; direction < TurningFigure.Views.Count; direction++)
        {
            var (side, isMirrored) = TurningFigure.Views[direction];
            if (side == _side)
            {
                addSprite(new ArtSprite(figure.Where, _label, "", name(figure.Pictures[direction]), figure.Size, layers)
                {
                    Sharpness = _sharpness,
                    MirrorOf = isMirrored ? original : "",
                });
            }
        }
    }

    private void EndFigure()
    {
        EndSide();
        foreach (var (path, _) in _figure?.Layers ?? [])
        {
            if (path.LastIndexOf('/') is var slash and > 0 && _figure!.Layers.All(layer => layer.Path != path[..slash]))
            {
                problems.Add(_figure.Where, $"There is no layer '{path[..slash]}' for '{path}' to move along with.");
            }
        }
        foreach (var (name, part, _, _) in _looks)
        {
            if (!_figure!.Choices.Any(path => path.EndsWith($"/{name}")))
            {
                problems.Add(_figure.Where, $"No layer has the part '{part}', so '{name}' looks like the rest.");
            }
        }
        _looks.Clear();
        _figure = null;
    }

    private Options ReadOptions(Place where, string[] words, params string[] known)
    {
        var found = new Dictionary<string, string>();
        foreach (var word in words)
        {
            var equals = word.IndexOf('=');
            if (equals < 0 || !known.Contains(word[..equals]))
            {
                problems.Add(where, $"'{word}' is none of {string.Join(", ", known.Select(x => x + "="))}.");
                continue;
            }
            found[word[..equals]] = word[(equals + 1)..];
        }
        return new Options(where, found, problems);
    }

    private readonly record struct Options(Place Where, Dictionary<string, string> Found, Problems Problems)
    {
        public string Text(string name, string otherwise) => Found.GetValueOrDefault(name, otherwise);

        public float Number(string name, float otherwise)
        {
            if (!Found.TryGetValue(name, out var text))
            {
                return otherwise;
            }
            // Only an outline may be missing.
            if (Numbers.TryRead(text, out var number) && (number > 0 || (number == 0 && name == "ol")))
            {
                return number;
            }
            Problems.Add(Where, $"{name}={text} must be a number above 0.");
            return otherwise;
        }
    }
}
