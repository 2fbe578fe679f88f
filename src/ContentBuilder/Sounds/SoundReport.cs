/*
 * Describes a sound in one line and a song in several, which are made only as the caller asks for
 * them. The first line rests on the finished samples; for a song it is played anew, whole and
 * player by player, and its notes are searched for clashes.
 */
namespace ContentBuilder;

/// <summary>Tells about sounds what the eye does not see on the sheet: how loud they are, how a song's players are balanced and where they rub.</summary>
internal static class SoundReport
{
    public static IEnumerable<string> Describe(SoundRecipe recipe, short[] samples)
    {
        var seconds = samples.Length / recipe.Channels / (float)AudioClip.Rate;
        // Widened to int because the absolute value of -32768 does not fit into a short and would
        // throw.
        var peak = samples.Max(x => Math.Abs((int)x)) / 32768f;
        yield return $"{recipe.Name}  {seconds:f2} s  {Loudness.Measure(ToRecording(recipe, samples), recipe.Song is not null):f1} dB  peak {peak:f2}";
        if (recipe.Song is not { } song)
        {
            yield break;
        }
        // Measured before levelling, like the single players below, so that the differences
        // compare: a whole at -20 and a player at -26 give -6.
        var whole = Loudness.Measure(song.Play(), whole: true);
        var levels = song.Players.Keys.AsParallel().AsOrdered()
            .Select(player => $"{player} {Loudness.Measure(song.Play(player), whole: true) - whole:f0}");
        yield return $"  players beside the whole: {string.Join(", ", levels)}";
        foreach (var clash in Clashes(song).Distinct())
        {
            yield return $"  {clash}";
        }
    }

    /// <summary>Notes a semitone above another player's where the ear expects rest: on the beats.</summary>
    private static IEnumerable<string> Clashes(Song song)
    {
        foreach (var part in song.Notes().Where(note => note.Pitch is not null).GroupBy(note => note.Part))
        {
            // Notes alike in player, eighth and pitch count once, however often the song brings
            // the part.
            var notes = part.DistinctBy(note => (note.Player, note.Eighth, note.Pitch)).ToList();
            for (var eighth = 0; eighth < part.Key.Length; eighth += 2)
            {
                var chord = part.Key.ChordAt(eighth)?.Notes ?? [];
                // A note held into the beat counts, one that ends on it does not: from eighth 0,
                // three eighths still sound at 2, two do not.
                var sounding = notes.Where(note => note.Eighth <= eighth && note.Eighth + note.Eighths > eighth).OrderBy(note => note.Pitch).ToList();
                foreach (var (lower, upper) in sounding.SelectMany(lower => sounding.Select(upper => (lower, upper))))
                {
                    // A semitone that the chord itself contains is no clash. Without a chord
                    // nothing is excused.
                    var isMeant = chord.Contains(lower.Pitch!.Value % 12) && chord.Contains(upper.Pitch!.Value % 12);
                    // The remainder also finds the semitone across octaves: 60 over 59 and 72 over
                    // 59 both give 1.
                    if (upper.Pitch > lower.Pitch && (upper.Pitch - lower.Pitch) % 12 == 1 && !isMeant)
                    {
                        // In bars of 8, eighth 10 is bar 2, beat 2.
                        yield return $"{part.Key.Name} bar {eighth / part.Key.BarLength + 1} beat {eighth % part.Key.BarLength / 2 + 1}: "
                            + $"{upper.Player} {Pitch.Write(upper.Pitch.Value)} rubs against {lower.Player} {Pitch.Write(lower.Pitch.Value)}";
                    }
                }
            }
        }
    }

    private static Recording ToRecording(SoundRecipe recipe, short[] samples)
    {
        var recording = new Recording(samples.Length / recipe.Channels, recipe.Channels, loops: false);
        for (var i = 0; i < samples.Length; i++)
        {
            // Samples of the channels take turns: in a song, sample 5 is number 2 of channel 1.
            recording.Channels[i % recipe.Channels][i / recipe.Channels] = samples[i] / 32768f;
        }
        return recording;
    }
}
