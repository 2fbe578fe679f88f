/*
 * Makes a material from one line of text: the first word names the shader, the others set
 * properties or switch on additive. Read splits the line and TryRead turns what stands behind an
 * equals sign into a vector. A word it cannot read is reported and skipped, so the rest still
 * counts.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads materials as content files write them: <c>Dissolve _Dissolve=1 _EdgeColor=#ffb52e _Area=0,0,1,1 additive</c>.</summary>
public static class MaterialText
{
    public static Material Read(string name, string text, Action<string> report)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0)
        {
            report("A material needs a shader: write its name first.");
            return new Material("") { Name = name };
        }
        var material = new Material(words[0]) { Name = name, Additive = words.Contains("additive") };
        foreach (var word in words.Skip(1).Where(word => word != "additive"))
        {
            // Below 1 covers a missing sign (-1) as well as a missing name (0).
            var equals = word.IndexOf('=');
            if (equals < 1 || !TryRead(word[(equals + 1)..], out var value))
            {
                report($"'{word}' must be PROPERTY=value: a number, up to four of them with commas, or #rrggbb.");
                continue;
            }
            material.Set(word[..equals], value);
        }
        return material;
    }

    private static bool TryRead(string text, out Vector4 value)
    {
        if (text.StartsWith('#'))
        {
            var isColour = Colour.TryParse(text, out var colour);
            value = colour.ToVector();
            return isColour;
        }
        value = default;
        var parts = text.Split(',');
        for (var i = 0; i < parts.Length; i++)
        {
            // A fifth part fails here, before it could be written outside the vector. Parts that
            // are not given stay 0: "1" becomes 1,0,0,0.
            if (i == 4 || !float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
            {
                return false;
            }
            value[i] = number;
        }
        return true;
    }
}
