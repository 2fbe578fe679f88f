/*
 * Turns the lines below a song's head into players, parts and a playing order in the given Song,
 * and reports what it cannot read. Read takes the lines in file order and sends each to a method
 * by its first word; ReadPart makes a new part the current one, and ReadNotes adds to whichever is
 * current. Players and parts are looked up among what was read so far, so a line cannot use a name
 * from below it. Close must come after the last line, as its checks need finished parts.
 */
namespace ContentBuilder;

/// <summary>Reads one song line by line: its players, its parts with chords and notes, and the order they are played in.</summary>
internal sealed class SongReader(Place where, Song song, Orchestra orchestra, Problems problems)
{
    private readonly List<string> _text = [];
    /// <summary>
    /// Takes the notes of a song that has no 'part' line before them; ReadNotes adds it to the song
    /// only then.
    /// </summary>
    private SongPart _part = new(where, "", song.BarLength);

    public Song Song => song;

    /// <summary>Everything that decides how it sounds.</summary>
    public string Text => string.Join('\n', _text);

    public void Read(Place at, string line, string[] words)
    {
        // SoundBuild caches under this text, so each line is kept before it is judged.
        _text.Add(line);
        switch (words[0])
        {
            case "inst" when words.Length > 2:
                ReadPlayer(at, words);
                break;
            case "part" when words.Length > 1:
                ReadPart(at, words);
                break;
            case "play" when words.Length > 1:
                ReadPlan(at, words);
                break;
            case var name when song.Players.ContainsKey(name):
                ReadNotes(at, name, words[1..]);
                break;
            default:
                problems.Add(at, $"There is no instrument '{words[0]}'. Write before its notes: inst {words[0]} TONE");
                break;
        }
    }

    public void Close()
    {
        foreach (var part in song.Parts)
        {
            // Two bars of 8 make 16 eighths: a line of 8 signs fits twice, one of 6 leaves 4 over
            // and is reported, as is an empty one.
            foreach (var player in part.UnevenLines())
            {
                problems.Add(part.Where, $"The notes of '{player}' do not fill the {part.Length} eighths of the part '{part.Name}' evenly.");
            }
            if (part.ChordAt(0) is null && part.Players.Any(player => part.LineOf(player).Any(Notation.NeedsChord)))
            {
                problems.Add(part.Where, $"The part '{part.Name}' has notes that need chords. Write them behind its name: part {part.Name} C Am F G7");
            }
        }
    }

    // inst NAME INSTRUMENT-or-WAVE [low=PITCH] [strum=SECONDS] [slide=SECONDS] [settings of the tone]
    private void ReadPlayer(Place at, string[] words)
    {
        var player = new Player([]);
        var tone = new List<string>();
        foreach (var word in words[2..])
        {
            if (player.With(word) is { } changed)
            {
                player = changed;
            }
            else
            {
                tone.Add(word);
            }
        }
        if (tone.Count > 0 && orchestra.Read(at, [.. tone]) is { } instrument)
        {
            // The instrument's own text joins the song's, so that a change there changes the cache
            // key too.
            _text.Add(instrument.Text);
            song.AddPlayer(words[1], player with { Tones = instrument.Tones });
        }
    }

    // part NAME [like OTHER] [CHORDS]
    private void ReadPart(Place at, string[] words)
    {
        _part = new SongPart(at, words[1], song.BarLength);
        song.AddPart(_part);
        var chords = words[2..];
        if (chords.Length > 1 && chords[0] == "like")
        {
            if (FindPart(at, chords[1]) is { } other)
            {
                // Hands over the other part's own lists. SongPart.Add starts a new list at the
                // first new notes of a player, so the other part stays as it was.
                _part.Follow(other);
            }
            chords = chords[2..];
        }
        var bars = new List<IReadOnlyList<Chord>>();
        foreach (var bar in chords.Where(word => word != "|"))
        {
            var inBar = bar.Split(',').Select(Chord.Read).OfType<Chord>().ToList();
            // Unreadable chords have dropped out as null: 'F,G7' has one comma and needs two
            // chords, so a single one left means an error.
            if (inBar.Count < bar.Count(sign => sign == ',') + 1)
            {
                problems.Add(at, $"'{bar}' is no chord. Write a note and one of these behind it: {Chord.KnownKinds}; such as C, Am7, F,G7 or C/E.");
                return;
            }
            bars.Add(inBar);
        }
        // Without chords on the line, those taken over by 'like' stay.
        if (bars.Count > 0)
        {
            _part.SetChords(bars);
        }
    }

    // play PART ...        a number among them is a new speed
    private void ReadPlan(Place at, string[] words)
    {
        // Each line starts at the song's own speed: in 'play A 140 B A' the first A keeps it, B
        // and the second A get 140. Numbers are tried before part names.
        var beatsPerMinute = song.BeatsPerMinute;
        foreach (var word in words.Skip(1))
        {
            if (Numbers.TryRead(word, out var number) && number > 0)
            {
                beatsPerMinute = number;
            }
            else if (FindPart(at, word) is { } part)
            {
                song.PlanPart(part, beatsPerMinute);
            }
        }
    }

    private SongPart? FindPart(Place at, string name)
    {
        var part = song.Parts.FirstOrDefault(x => x.Name == name);
        if (part is null)
        {
            problems.Add(at, $"There is no part '{name}' before this line.");
        }
        return part;
    }

    // "x4" at the beginning repeats the line.
    private void ReadNotes(Place at, string player, string[] words)
    {
        if (song.Parts.Count == 0)
        {
            song.AddPart(_part);
        }
        // A lone 'x' has no number behind it, so it gives 0 and stays in the line as a strike.
        // 'x4' is cut off below.
        var repeats = words.Length > 0 && words[0][0] == 'x' && int.TryParse(words[0].AsSpan(1), out var times) ? times : 0;
        if (repeats > 0)
        {
            words = words[1..];
        }
        var signs = new List<string>();
        foreach (var word in words)
        {
            if (word == "|")
            {
                // Counts from the start of the line: with bars of 8, a '|' after 8 or 16 signs is
                // fine, after 15 it reports 7 and the whole line is dropped.
                if (signs.Count % song.BarLength != 0)
                {
                    problems.Add(at, $"There is a bar of {signs.Count % song.BarLength} eighths before a '|'; it needs {song.BarLength}.");
                    return;
                }
            }
            else if (Notation.IsSign(word))
            {
                signs.Add(word);
            }
            else
            {
                problems.Add(at, $"'{word}' is no note. Write c4, f#3, c4+e4+g4, x to strike, - to hold, . for silence, or notes of the chord: "
                    + "1 to 9 from below, * for four, R T Q S O.");
            }
        }
        for (var i = 0; i < Math.Max(1, repeats); i++)
        {
            // The first call may replace a line inherited by 'like'; further calls append to it.
            _part.Add(player, signs);
        }
    }
}
