/*
 * Carries a colour as four floats, kept as given: Lerp and the product do not clamp, only Packed
 * and ToText do. Text comes in through TryParse, which Parse wraps for callers that want an
 * exception instead of false. ToText leaves alpha out, so a transparent colour comes back opaque
 * when its text is parsed again.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A colour with its parts from 0 to 1, not multiplied by alpha.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    /// <summary>
    /// White beneath the zero alpha, so blending towards White changes alpha alone: halfway is (1,
    /// 1, 1, 0.5).
    /// </summary>
    public static readonly Colour Clear = new(1, 1, 1, 0);

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    public static Colour Lerp(Colour from, Colour to, float amount) =>
        FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), amount));

    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public Vector4 ToVector() => new(R, G, B, A);

    public static Colour FromVector(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    /// <summary>Red in the lowest byte, colours multiplied by alpha: what a vertex holds.</summary>
    public uint Packed
    {
        get
        {
            var alpha = Math.Clamp(A, 0, 1);
            // The 1 in fourth place turns into alpha itself, and the added half makes the casts
            // below round to the nearest. (1, 0.5, 0, 0.5) gives 128, 64, 0 and 128; the largest
            // sum, 255.5, still fits a byte.
            var scaled = Vector4.Clamp(new Vector4(R, G, B, 1), Vector4.Zero, Vector4.One) * (alpha * 255) + new Vector4(0.5f);
            return (uint)scaled.X | (uint)scaled.Y << 8 | (uint)scaled.Z << 16 | (uint)scaled.W << 24;
        }
    }

    /// <summary>Reads "#rgb", "#rgba", "#rrggbb" or "#rrggbbaa", the "#" may be missing.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        colour = White;
        if (text.StartsWith("#"))
        {
            text = text[1..];
        }
        // Empty text, signs, spaces and values beyond 32 bits fail here, leaving colour White.
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
        {
            return false;
        }
        switch (text.Length)
        {
            case 3:
                // A digit over 15 equals that digit doubled over 255: 8 / 15 is 0x88 / 255.
                colour = new Colour((value >> 8) / 15f, (value >> 4 & 15) / 15f, (value & 15) / 15f);
                return true;
            case 4:
                colour = new Colour((value >> 12) / 15f, (value >> 8 & 15) / 15f, (value >> 4 & 15) / 15f, (value & 15) / 15f);
                return true;
            case 6:
                // Appends full alpha, so six digits share the split below with eight: 336699
                // becomes 336699ff.
                value = value << 8 | 255;
                break;
            case 8:
                break;
            default:
                return false;
        }
        colour = new Colour((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    /// <summary>"#rrggbb", as tags in texts want it.</summary>
    public string ToText() => $"#{Part(R):x2}{Part(G):x2}{Part(B):x2}";

    public static Colour Parse(string text) =>
        TryParse(text, out var colour) ? colour : throw new FormatException($"'{text}' is no colour. Write #rrggbb or #rrggbbaa.");

    private static int Part(float value) => (int)MathF.Round(Math.Clamp(value, 0, 1) * 255);
}
