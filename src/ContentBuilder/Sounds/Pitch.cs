namespace ContentBuilder;

/// <summary>Pitches in semitones; 60 is the c4 in the middle of a piano.</summary>
internal static class Pitch
{
    private const string Scale = "c d ef g a b";

    public static float Frequency(int pitch) => 440 * MathF.Pow(2, (pitch - 69) / 12f);

    /// <summary>"c4", "f#3", "bb5".</summary>
    public static int? Read(string note) =>
        note.Length >= 2 && char.IsAsciiDigit(note[^1]) && char.IsAsciiLetterLower(note[0]) && TryReadClass(note[..^1], out var place)
            ? place + 12 * (note[^1] - '0' + 1)
            : null;

    /// <summary>"c", "F#", "Bb": semitones above c.</summary>
    public static bool TryReadClass(string name, out int place)
    {
        // The scale's text has one place for each semitone.
        place = name.Length is 1 or 2 && name[0] != ' ' ? Scale.IndexOf(char.ToLowerInvariant(name[0])) : -1;
        if (place < 0 || (name.Length == 2 && name[1] is not ('#' or 'b')))
        {
            return false;
        }
        place += name.Length == 1 ? 0 : name[1] == '#' ? 1 : -1;
        return true;
    }

    public static string Write(int pitch) =>
        $"{new[] { "c", "c#", "d", "eb", "e", "f", "f#", "g", "ab", "a", "bb", "b" }[pitch % 12]}{pitch / 12 - 1}";

    public static int AtOrAbove(int lowest, int place) => lowest + ((place - lowest) % 12 + 12) % 12;
}
