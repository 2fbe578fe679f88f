/*
 * Copies a text into a TextLayout without its known tags and notes for each character kept the
 * number of its style. Read walks the source once and hands what stands between '<' and the next
 * '>' to TryApply, which changes the running style or refuses. After a refusal the '<' is kept
 * like any other character. Add writes a character under the running style. That style, its stacks
 * and its counts are fields that Read resets before it looks for tags, so one reader can take
 * texts in turn but not two at once.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// Takes the tags out of a text before it is shaped, so that letters still join across a change of colour. What is no known tag
/// stays as it is written.
/// </summary>
internal sealed class TagReader
{
    /// <summary>What the tags sprite=0 to sprite=12 stand for.</summary>
    private const string Digits = "0123456789%+-";

    /// <summary>
    /// Each opening tag puts the value it replaces here, so that its closing tag brings back the
    /// one around it.
    /// </summary>
    private readonly List<Colour?> _colours = [];
    private readonly List<float> _sizes = [];
    private CharacterStyle _style;
    /// <summary>
    /// Counts open tags, so in &lt;b&gt;&lt;b&gt;x&lt;/b&gt;y&lt;/b&gt; the y is still bold.
    /// </summary>
    private int _bold;
    private int _italic;

    public void Read(ReadOnlySpan<char> source, TextLayout layout, bool withTags, float fontSize)
    {
        // The source's length is enough: a tag adds nothing, or one character in place of at least
        // ten, as <sprite=0> does.
        layout.Reserve(source.Length);
        layout.CharacterCount = 0;
        layout.Styles.Clear();
        layout.Links.Clear();
        layout.Styles.Add(new CharacterStyle());
        if (!withTags || !source.Contains('<'))
        {
            source.CopyTo(layout.Characters);
            // Zero is the number of the plain style added above.
            layout.StyleOf.AsSpan(0, source.Length).Clear();
            layout.CharacterCount = source.Length;
            return;
        }
        _colours.Clear();
        _sizes.Clear();
        _style = new CharacterStyle();
        _bold = _italic = 0;
        for (var i = 0; i < source.Length; i++)
        {
            // For <b> the length is 2: the tag is "b", and the loop's own step passes the '>'. In
            // "1 < 2 <b>" the first '<' is refused with " 2 <b", and the second still gets its own
            // try.
            if (source[i] == '<' && source[i..].IndexOf('>') is > 0 and var length && TryApply(source.Slice(i + 1, length - 1), layout, fontSize))
            {
                i += length;
                continue;
            }
            Add(layout, source[i]);
        }
    }

    private void Add(TextLayout layout, char character)
    {
        // Compares with the last style only, so tags with no character between them leave no
        // entry.
        if (layout.Styles[^1] != _style)
        {
            layout.Styles.Add(_style);
        }
        layout.StyleOf[layout.CharacterCount] = (ushort)(layout.Styles.Count - 1);
        layout.Characters[layout.CharacterCount++] = character;
    }

    private bool TryApply(ReadOnlySpan<char> tag, TextLayout layout, float fontSize)
    {
        var equals = tag.IndexOf('=');
        var name = equals < 0 ? tag : tag[..equals];
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim('"');
        switch (name)
        {
            case "color":
                if (!TryReadColour(value, out var colour))
                {
                    return false;
                }
                // Comes after the value is read, so a refused tag leaves the stack alone.
                _colours.Add(_style.Colour);
                _style.Colour = colour;
                return true;
            case "/color":
                _style.Colour = Pop(_colours, null);
                return true;
            case "alpha":
                // "#80" gives 128 / 255, about half. It holds until the next alpha tag; /color
                // does not end it.
                if (!value.StartsWith("#") || !byte.TryParse(value[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var alpha))
                {
                    return false;
                }
                _style.Alpha = alpha / 255f;
                return true;
            case "b":
                _style.Bold = ++_bold > 0;
                return true;
            case "/b":
                // Stops at zero, or a stray </b> would cancel the next <b>.
                _bold = Math.Max(0, _bold - 1);
                _style.Bold = _bold > 0;
                return true;
            case "i":
                _style.Italic = ++_italic > 0;
                return true;
            case "/i":
                _italic = Math.Max(0, _italic - 1);
                _style.Italic = _italic > 0;
                return true;
            case "sprite":
                // NumberStyles.None admits no sign, so the number cannot be negative.
                if (!int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var digit) || digit >= Digits.Length)
                {
                    return false;
                }
                // Only this one character is gilded; it keeps the colour, size and link around it.
                var around = _style;
                _style = around with { Gilded = true, Bold = true };
                Add(layout, Digits[digit]);
                _style = around;
                return true;
            case "size":
                if (!TryReadSize(value, fontSize, out var size))
                {
                    return false;
                }
                _sizes.Add(_style.Size);
                _style.Size = size;
                return true;
            case "/size":
                _style.Size = Pop(_sizes, 1);
                return true;
            case "link":
                // The number is the link's index in Links, so it is taken before the link is
                // added.
                _style.Link = layout.Links.Count;
                layout.Links.Add(value.ToString());
                return true;
            case "/link":
                _style.Link = -1;
                return true;
            default:
                return false;
        }
    }

    private static T Pop<T>(List<T> stack, T otherwise)
    {
        if (stack.Count == 0)
        {
            return otherwise;
        }
        var last = stack[^1];
        stack.RemoveAt(stack.Count - 1);
        return last;
    }

    private static bool TryReadColour(ReadOnlySpan<char> value, out Colour colour)
    {
        if (value.StartsWith("#"))
        {
            return Colour.TryParse(value, out colour);
        }
        var found = value switch
        {
            "white" => Colour.White,
            "black" => Colour.Black,
            "red" => new Colour(1, 0, 0),
            "green" => new Colour(0, 1, 0),
            "blue" => new Colour(0, 0, 1),
            "yellow" => new Colour(1, 1, 0),
            "orange" => new Colour(1, 0.5f, 0),
            "purple" => new Colour(0.6f, 0.2f, 0.9f),
            _ => (Colour?)null,
        };
        colour = found ?? Colour.White;
        return found is not null;
    }

    /// <summary>"24" is a size of its own, "+2" and "-2" change that of the text, "150%" multiplies it.</summary>
    private static bool TryReadSize(ReadOnlySpan<char> value, float fontSize, out float factor)
    {
        var isShare = value.EndsWith("%");
        var read = float.TryParse(isShare ? value[..^1] : value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number);
        // At a font size of 24, "12" gives 0.5, "+6" 1.25, "-6" 0.75 and "150%" 1.5. Nested sizes
        // do not multiply.
        factor = isShare ? number / 100
            : value.StartsWith("+") || value.StartsWith("-") ? 1 + number / fontSize
            : number / fontSize;
        // The factor alone does not tell: "+x" fails to parse, yet leaves a factor of 1.
        return read && factor > 0;
    }
}
