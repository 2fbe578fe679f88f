namespace ContentBuilder;

/// <summary>Somebody in the band of a song.</summary>
internal sealed record Player(IReadOnlyList<Tone> Tones)
{
    /// <summary>Chords are laid from this pitch upwards.</summary>
    public int Lowest { get; init; } = 60;

    /// <summary>Seconds from one string of a chord to the next.</summary>
    public float Strum { get; init; }

    /// <summary>Seconds from one note to the next without a gap between them.</summary>
    public float Slide { get; init; }

    /// <summary>Null when this is no habit of a player, such as "low=g3" or "strum=.01".</summary>
    public Player? With(string word)
    {
        var parts = word.Split('=');
        var value = 0f;
        var isNumber = parts.Length == 2 && Numbers.TryRead(parts[1], out value) && value >= 0;
        return parts[0] switch
        {
            "low" when Pitch.Read(parts[^1]) is { } pitch => this with { Lowest = pitch },
            "strum" when isNumber => this with { Strum = value },
            "slide" when isNumber => this with { Slide = value },
            _ => null,
        };
    }
}
