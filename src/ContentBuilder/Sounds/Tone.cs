namespace ContentBuilder;

/// <summary>One layer of a sound, or the voice of an instrument: a wave with its envelope and filters, as its line says.</summary>
public sealed record Tone
{
    public const string Settings = "f=HZ or f=HZ>HZ, a, hold, d, v, at, lp=HZ>HZ, hp, drive, vib=HZ,DEPTH, steps=0,4,7, every, bend=SEMITONES,SECONDS, "
        + "repeat=TIMES,SECONDS,FIRST, pan, room, body=HZ,HZ, modes=RATIO:VOLUME:LENGTH, harmonics=1,.5, breath, pick, soft";

    /// <summary>A value that glides from the beginning to the end.</summary>
    public readonly record struct Glide(float From, float To)
    {
        public bool IsSteady => From == To;
    }

    /// <summary>An overtone of something struck: times the frequency, how loud, and how much of the decay it lasts.</summary>
    public readonly record struct Mode(float Ratio, float Volume, float Length);

    public required Wave Wave { get; init; }

    /// <summary>Seconds to the full volume.</summary>
    public float Attack { get; init; } = 0.002f;

    /// <summary>Seconds at full volume. What is plucked or struck rings by itself and is damped after this time; at 0 it rings out.</summary>
    public float Hold { get; init; }

    /// <summary>Seconds until a hundredth is left.</summary>
    public float Decay { get; init; } = 0.2f;

    public float Volume { get; init; } = 0.5f;

    /// <summary>How hard it is played; harder is louder and brighter.</summary>
    public float Force { get; init; } = 1;

    public float Start { get; init; }

    /// <summary>The points that the pitch runs through. Null leaves it to the notes of a song.</summary>
    public IReadOnlyList<float>? Frequency { get; init; }

    public Glide LowPass { get; init; } = new(20000, 20000);

    public float HighPass { get; init; }

    public float Drive { get; init; }

    public float VibratoRate { get; init; }

    public float VibratoDepth { get; init; }

    /// <summary>Semitones that the tone runs through, one after another.</summary>
    public IReadOnlyList<float> Steps { get; init; } = [0];

    public float StepLength { get; init; } = 0.05f;

    /// <summary>Semitones beside the pitch at the beginning.</summary>
    public float Bend { get; init; }

    public float BendLength { get; init; } = 0.05f;

    public int Times { get; init; } = 1;

    public float Interval { get; init; }

    /// <summary>How loud the first of several strokes is beside the last.</summary>
    public float FirstStroke { get; init; } = 1;

    /// <summary>From -1, left, to 1, right. Only songs are in stereo.</summary>
    public float Pan { get; init; }

    /// <summary>How much of it the room gives back.</summary>
    public float Room { get; init; }

    /// <summary>What the body of the instrument makes louder, in hertz.</summary>
    public IReadOnlyList<float> Body { get; init; } = [];

    public IReadOnlyList<Mode> Modes { get; init; } = [new(1, 1, 1)];

    public IReadOnlyList<float> Harmonics { get; init; } = [1];

    /// <summary>How much air is heard in what is blown.</summary>
    public float Breath { get; init; }

    /// <summary>Where the finger plucks, as a part of the string.</summary>
    public float Pick { get; init; } = 0.2f;

    /// <summary>From 0, steel, to 0.5, a soft string that soon loses its sharpness.</summary>
    public float Softness { get; init; } = 0.3f;

    public bool RingsByItself => Wave is Wave.Pluck or Wave.Struck;

    public float Length => RingsByItself && Hold > 0 ? Math.Min(Attack + Hold + 0.12f, Attack + Decay * 1.6f) : Attack + Hold + Decay * 1.6f;

    /// <summary>How hard one of several strokes is; they swell from the first to the last.</summary>
    public float StrokeForce(int stroke) => Times == 1 ? 1 : FirstStroke + (1 - FirstStroke) * stroke / (Times - 1);

    /// <summary>Null when there is no such setting, or not with these numbers.</summary>
    public Tone? With(string key, float[] numbers)
    {
        var first = numbers[0];
        var glide = new Glide(first, numbers[^1]);
        return (key, numbers.Length) switch
        {
            ("steps", _) => this with { Steps = numbers },
            ("f", _) when numbers.All(x => x > 0) => this with { Frequency = numbers },
            ("body", _) when numbers.All(x => x > 0) => this with { Body = numbers },
            ("harmonics", _) => this with { Harmonics = numbers },
            ("modes", _) when numbers.Length % 3 == 0 && numbers.All(x => x > 0) =>
                this with { Modes = [.. numbers.Chunk(3).Select(x => new Mode(x[0], x[1], x[2]))] },
            ("lp", 1 or 2) when first > 0 && glide.To > 0 => this with { LowPass = glide },
            ("vib", 2) => this with { VibratoRate = first, VibratoDepth = numbers[1] },
            ("bend", 2) when numbers[1] > 0 => this with { Bend = first, BendLength = numbers[1] },
            ("repeat", 2 or 3) when first >= 1 && numbers[1] > 0 =>
                this with { Times = (int)first, Interval = numbers[1], FirstStroke = numbers.Length == 3 ? numbers[2] : 1 },
            ("a", 1) when first >= 0 => this with { Attack = first },
            ("hold", 1) when first >= 0 => this with { Hold = first },
            ("d", 1) when first > 0 => this with { Decay = first },
            ("v", 1) => this with { Volume = first },
            ("at", 1) when first >= 0 => this with { Start = first },
            ("hp", 1) when first >= 0 => this with { HighPass = first },
            ("drive", 1) when first >= 0 => this with { Drive = first },
            ("every", 1) when first > 0 => this with { StepLength = first },
            ("pan", 1) when first is >= -1 and <= 1 => this with { Pan = first },
            ("room", 1) when first >= 0 => this with { Room = first },
            ("breath", 1) when first >= 0 => this with { Breath = first },
            ("pick", 1) when first is > 0 and < 1 => this with { Pick = first },
            ("soft", 1) when first is >= 0 and <= 0.5f => this with { Softness = first },
            _ => null,
        };
    }
}
