/*
 * Parses recipes and gives one ArtLayer for each piece between bars. ReadLayer walks through a
 * piece and takes options and parts in turn; WritePart finds the body of each part, FillIn puts
 * values and shades into it, and Move wraps it in a transform. Mistakes go to problems instead of
 * stopping the work, so a layer comes back even when some of its parts could not be read.
 */
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>
/// Turns a recipe into layers of SVG text: <c>ol=4 part@x,y,scale,turn(parameter=value) :sign | next layer</c>.
/// </summary>
public sealed partial class RecipeReader(IReadOnlyDictionary<string, ArtPart> parts, Signs signs, Problems problems)
{
    /// <summary>
    /// In units of the 144 wide drawing: on a bitmap of 216 pixels the line is 4.8 pixels wide.
    /// </summary>
    public const float UsualOutline = 3.2f;

    /// <param name="instead">What stands in the place of a part, as SVG.</param>
    public List<ArtLayer> Read(Place where, string recipe, float usualOutline = UsualOutline, (string Part, string Svg) instead = default) =>
        [.. recipe.Split('|').Select(layer => ReadLayer(where, layer.Trim(), usualOutline, instead))];

    private ArtLayer ReadLayer(Place where, string text, float outline, (string Part, string Svg) instead)
    {
        var lit = true;
        var svg = new StringBuilder();
        var uses = 0;
        var at = 0;
        while (at < text.Length)
        {
            // Options hold for the whole layer, not for the parts after them: outline and lit are
            // used only at the end, so the last of each counts wherever it stands.
            if (Option().Match(text, at) is { Success: true } option)
            {
                if (!Numbers.TryRead(option.Groups[2].ValueSpan, out var number))
                {
                    problems.Add(where, $"'{option.Value.Trim()}' needs a number.");
                }
                else if (option.Groups[1].Value == "ol")
                {
                    outline = number;
                }
                else
                {
                    lit = number != 0;
                }
                at += option.Length;
            }
            else if (PartUse().Match(text, at) is { Success: true } use)
            {
                svg.Append(WritePart(where, use, uses++, instead));
                at += use.Length;
            }
            else
            {
                problems.Add(where, $"'{text[at..]}' is no recipe. Write part@x,y,scale,turn(parameter=value), or ol=N and sh=0 before the parts.");
                break;
            }
        }
        // When the loop broke off, at is still inside the text and the mistake has been told
        // already. An empty piece never enters the loop and is reported here.
        if (uses == 0 && at >= text.Length)
        {
            problems.Add(where, "A layer has no part. Remove the '|' or name a part.");
        }
        return new ArtLayer(svg.ToString(), outline, lit);
    }

    private string WritePart(Place where, Match use, int number, (string Part, string Svg) instead)
    {
        var name = use.Groups["name"].Value;
        string body;
        // Asked before signs and parts, so the replacement wins over a part of that name. With no
        // replacement given, Part is null and equals no name. Settings in brackets are not used
        // here, but the move below still is.
        if (name == instead.Part)
        {
            body = instead.Svg;
        }
        else if (name[0] == ':')
        {
            if (!signs.Has(name[1..]))
            {
                problems.Add(where, $"There is no sign '{name}'. The names stand in {signs.Version}/names.txt of the user's cache.");
            }
            body = Signs.MarkOf(name[1..]);
        }
        else if (parts.TryGetValue(name, out var part))
        {
            body = FillIn(where, name, part, use.Groups["with"].Value, number);
        }
        else
        {
            problems.Add(where, $"There is no part '{name}'. Draw it in a parts file.");
            return "";
        }
        return use.Groups["at"].Success ? Move(where, use.Groups["at"].Value, body) : body;
    }

    private string FillIn(Place where, string name, ArtPart part, string with, int number)
    {
        // A copy, so that the settings of one use don't change the part's defaults. The defaults
        // also decide which keys are allowed.
        var values = new Dictionary<string, string>(part.Defaults);
        foreach (var setting in with.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var equals = setting.IndexOf('=');
            var key = equals < 0 ? setting : setting[..equals].TrimEnd();
            if (equals < 0 || !values.ContainsKey(key))
            {
                problems.Add(where, $"The part '{name}' has no parameter '{key}'. It has: {string.Join(", ", values.Keys)}.");
                continue;
            }
            values[key] = setting[(equals + 1)..].TrimStart();
        }
        var filled = Parameter().Replace(part.Svg, found =>
        {
            if (!values.TryGetValue(found.Groups[1].Value, out var value))
            {
                problems.Add(part.Where,
                    $"The part '{name}' uses {found.Value} without a default. Write {found.Groups[1].Value}=... in its first line.");
                return "";
            }
            var steps = found.Groups[2].Value;
            if (steps.Length == 0)
            {
                return value;
            }
            if (!SKColor.TryParse(value, out var colour))
            {
                problems.Add(where, $"'{value}' is no colour. Write #rrggbb.");
                return value;
            }
            // {skin++} passes 2 and {skin--} passes -2. Plain {skin} has returned above, so its
            // value need not be a colour.
            return Shades.Of(colour, steps[0] == '+' ? steps.Length : -steps.Length);
        });
        // Parts of one layer share a document: their gradients must not answer to the same name.
        return Identifier().Replace(filled, found => $"{found.Groups[1].Value}{found.Groups[2].Value}-{number}");
    }

    private string Move(Place where, string text, string body)
    {
        var written = text.Split(',');
        if (written.Length is < 2 or > 4 || !Numbers.TryReadAll(written, out var numbers))
        {
            problems.Add(where, $"'@{text}' must be @x,y or @x,y,scale or @x,y,scale,turn. A scale below zero mirrors.");
            return body;
        }
        var scale = numbers.Length > 2 ? numbers[2] : 1;
        var turn = numbers.Length > 3 ? $" rotate({Numbers.Write(numbers[3])} 64 64)" : "";
        return $"<g transform='translate({Numbers.Write(numbers[0])} {Numbers.Write(numbers[1])}) "
            + $"scale({Numbers.Write(scale)} {Numbers.Write(Math.Abs(scale))}){turn}'>{body}</g>";
    }

    [GeneratedRegex(@"\G(ol|sh)=([^\s|]*)\s*")]
    private static partial Regex Option();

    /// <summary>
    /// The place ends at a space or an opening bracket, so it holds no spaces. Settings may hold
    /// spaces but end at the first closing bracket, so no value can contain one.
    /// </summary>
    [GeneratedRegex(@"\G(?<name>:?[\w-]+)(?:@(?<at>[^\s(]+))?(?:\((?<with>[^)]*)\))?(?:\s+|$)")]
    private static partial Regex PartUse();

    [GeneratedRegex(@"\{(\w+)([+-]*)\}")]
    private static partial Regex Parameter();

    /// <summary>
    /// Matches an id and the ways of pointing to it, which must change together or the link breaks:
    /// in the second part of a layer id='glow' becomes id='glow-1' and url(#glow) becomes
    /// url(#glow-1).
    /// </summary>
    [GeneratedRegex(@"(\bid=[""']|url\(#|href=[""']#)([\w-]+)")]
    private static partial Regex Identifier();
}
