namespace ContentBuilder;

/// <summary>A chord by its usual sign: "C", "F#m7", "Bb/D". Its notes count in semitones from C.</summary>
public sealed record Chord(string Sign, int Bass, IReadOnlyList<int> Notes)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["add9"] = [0, 4, 7, 14],
        ["sus4"] = [0, 5, 7],
        ["7sus4"] = [0, 5, 7, 10],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
    };

    public static string KnownKinds => string.Join(' ', Kinds.Keys).Trim();

    public static Chord? Read(string sign)
    {
        var (main, bass) = sign.Split('/') switch
        {
            [var whole] => (whole, ""),
            [var before, var after] => (before, after),
            _ => ("", ""),
        };
        var rootLength = main.Length > 1 && main[1] is '#' or 'b' ? 2 : Math.Min(1, main.Length);
        if (!Pitch.TryReadClass(main[..rootLength], out var root) || !Kinds.TryGetValue(main[rootLength..], out var kind))
        {
            return null;
        }
        var lowest = root;
        return bass.Length > 0 && !Pitch.TryReadClass(bass, out lowest) ? null
            : new Chord(sign, lowest, [.. kind.Select(interval => (root + interval) % 12)]);
    }

    /// <summary>One of its notes, counted from the lowest one that is not below a pitch: 1, 2, 3 and so on.</summary>
    public int Voice(int number, int lowest)
    {
        var voices = Notes.Select(note => Pitch.AtOrAbove(lowest, note)).Order().ToList();
        return voices[(number - 1) % voices.Count] + 12 * ((number - 1) / voices.Count);
    }
}
