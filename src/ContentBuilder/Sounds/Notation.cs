namespace ContentBuilder;

/// <summary>
/// What players read: "c4+e4" notes, "x" a stroke, "-" hold, "." silence; "1" to "9" the chord's notes from below, "*" four of them,
/// "R T Q S O" its root, third, fifth, seventh and upper root. "!" is loud and "?" soft; signs between commas share an eighth.
/// </summary>
internal static class Notation
{
    private const string Degrees = "RTQSO";

    public static bool IsSign(string text) => text.Split(',').All(x => x is "." or "-" || Strokes(x).All(IsNote));

    public static bool NeedsChord(string text) => text.Split(',').SelectMany(Strokes).Any(x => x == "*" || IsChordNote(x));

    public static float ForceOf(string stroke) => stroke[^1] switch
    {
        '!' => 1.2f,
        '?' => 0.6f,
        _ => 1,
    };

    /// <summary>Null for a stroke without pitch.</summary>
    public static IEnumerable<int?> PitchesOf(string stroke, Chord? chord, int lowest) =>
        Strokes(stroke).SelectMany(note => note == "*" ? Enumerable.Range(1, 4).Select(voice => (int?)chord!.Voice(voice, lowest))
            : note == "x" ? [null]
            : [IsChordNote(note) ? PitchOf(note[0], chord!, lowest) : Pitch.Read(note)]);

    private static int PitchOf(char degree, Chord chord, int lowest) => degree switch
    {
        'R' => Pitch.AtOrAbove(lowest, chord.Bass),
        'O' => Pitch.AtOrAbove(lowest, chord.Bass) + 12,
        'T' => Pitch.AtOrAbove(lowest, chord.Notes[1]),
        'Q' => Pitch.AtOrAbove(lowest, chord.Notes[2]),
        'S' => Pitch.AtOrAbove(lowest, chord.Notes[^1]),
        _ => chord.Voice(degree - '0', lowest),
    };

    private static string[] Strokes(string text) => text.TrimEnd('!', '?').Split('+');

    private static bool IsNote(string text) => text is "x" or "*" || IsChordNote(text) || Pitch.Read(text) is not null;

    private static bool IsChordNote(string text) => text.Length == 1 && (text[0] is >= '1' and <= '9' || Degrees.Contains(text[0]));
}
