using System.Globalization;
using System.Text;

namespace ContentBuilder;

/// <summary>One layer of a sound, or the voice of an instrument: a wave with its envelope and filters, as its line says.</summary>
public sealed record Tone
{
    /// <summary>A value that glides from the beginning to the end.</summary>
    public readonly record struct Glide(float From, float To)
    {
        public bool IsSteady => From == To;
    }

    public required Wave Wave { get; init; }

    /// <summary>Seconds to the full volume.</summary>
    public float Attack { get; init; } = 0.002f;

    /// <summary>Seconds at full volume.</summary>
    public float Hold { get; init; }

    /// <summary>Seconds until a hundredth is left.</summary>
    public float Decay { get; init; } = 0.2f;

    public float Volume { get; init; } = 0.5f;

    public float Start { get; init; }

    /// <summary>Null leaves it to the notes of a song.</summary>
    public Glide? Frequency { get; init; }

    public Glide LowPass { get; init; } = new(20000, 20000);

    public float HighPass { get; init; }

    public float Drive { get; init; }

    public float VibratoRate { get; init; }

    public float VibratoDepth { get; init; }

    /// <summary>Semitones that the tone runs through, one after another.</summary>
    public IReadOnlyList<float> Steps { get; init; } = [0];

    public float StepLength { get; init; } = 0.05f;

    /// <summary>From -1, left, to 1, right. Only songs are in stereo.</summary>
    public float Pan { get; init; }

    public float Length => Attack + Hold + Decay * 1.6f;

    /// <summary>Reads "WAVE key=value ..."; null after a mistake.</summary>
    public static Tone? Read(Place where, ReadOnlySpan<string> words, Problems problems)
    {
        if (!Enum.TryParse<Wave>(words[0], ignoreCase: true, out var wave))
        {
            problems.Add(where, $"There is no wave '{words[0]}'. There are: {string.Join(", ", Enum.GetNames<Wave>()).ToLowerInvariant()}.");
            return null;
        }
        var tone = new Tone { Wave = wave };
        foreach (var word in words[1..])
        {
            var equals = word.IndexOf('=');
            var key = equals < 0 ? word : word[..equals];
            if (equals < 0
                || !Numbers.TryReadAll(word[(equals + 1)..].Split(',', '>'), out var numbers)
                || tone.With(key, numbers) is not { } changed)
            {
                problems.Add(where, $"'{word}' is no setting of a sound. There are: "
                    + "f=HZ or f=HZ>HZ, a, hold, d, v, at, lp=HZ>HZ, hp, drive, vib=HZ,DEPTH, steps=0,4,7, every, pan.");
                return null;
            }
            tone = changed;
        }
        return tone;
    }

    Tone? With(string key, float[] numbers)
    {
        var first = numbers[0];
        var glide = new Glide(first, numbers[^1]);
        return (key, numbers.Length) switch
        {
            ("steps", _) => this with { Steps = numbers },
            ("f", 1 or 2) when first > 0 && glide.To > 0 => this with { Frequency = glide },
            ("lp", 1 or 2) when first > 0 && glide.To > 0 => this with { LowPass = glide },
            ("vib", 2) => this with { VibratoRate = first, VibratoDepth = numbers[1] },
            ("a", 1) when first >= 0 => this with { Attack = first },
            ("hold", 1) when first >= 0 => this with { Hold = first },
            ("d", 1) when first > 0 => this with { Decay = first },
            ("v", 1) => this with { Volume = first },
            ("at", 1) when first >= 0 => this with { Start = first },
            ("hp", 1) when first >= 0 => this with { HighPass = first },
            ("drive", 1) when first >= 0 => this with { Drive = first },
            ("every", 1) when first > 0 => this with { StepLength = first },
            ("pan", 1) when first is >= -1 and <= 1 => this with { Pan = first },
            _ => null,
        };
    }

    // The list would print as its type.
    bool PrintMembers(StringBuilder text)
    {
        text.Append(CultureInfo.InvariantCulture, $"{Wave} {Attack} {Hold} {Decay} {Volume} {Start} {Frequency} {LowPass} {HighPass} {Drive} ");
        text.Append(CultureInfo.InvariantCulture, $"{VibratoRate} {VibratoDepth} {string.Join(',', Steps)} {StepLength} {Pan}");
        return true;
    }
}
