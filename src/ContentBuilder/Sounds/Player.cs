namespace ContentBuilder;

/// <summary>Somebody in the band of a song.</summary>
/// <param name="Lowest">Chords are laid from this pitch upwards.</param>
/// <param name="Strum">Seconds from one string of a chord to the next.</param>
/// <param name="Slide">Seconds from one note to the next without a gap between them.</param>
sealed record Player(IReadOnlyList<Tone> Tones, int Lowest, float Strum, float Slide)
{
    /// <summary>Null when a setting is wrong. What is no habit of a player is left to the instrument.</summary>
    public static Player? Read(IReadOnlyList<string> words, Func<string[], IReadOnlyList<Tone>?> readTones)
    {
        var (lowest, strum, slide) = ((int?)60, 0f, 0f);
        var rest = new List<string>();
        var isGood = true;
        foreach (var word in words)
        {
            if (word.StartsWith("low="))
            {
                lowest = Pitch.Read(word[4..]);
            }
            else if (word.StartsWith("strum="))
            {
                isGood &= Numbers.TryRead(word.AsSpan(6), out strum);
            }
            else if (word.StartsWith("slide="))
            {
                isGood &= Numbers.TryRead(word.AsSpan(6), out slide);
            }
            else
            {
                rest.Add(word);
            }
        }
        return isGood && lowest is { } pitch && readTones([.. rest]) is { } tones ? new Player(tones, pitch, strum, slide) : null;
    }
}
