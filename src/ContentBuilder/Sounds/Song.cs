namespace ContentBuilder;

/// <summary>Players with their parts, played in a loop by hands that are never quite exact.</summary>
internal sealed class Song
{
    /// <summary>Seconds that a hand is early or late at most.</summary>
    private const float Looseness = 0.006f;

    /// <summary>Seconds that a tongue or a bow needs before it begins anew.</summary>
    private const float Breath = 0.02f;

    /// <summary>Who holds his notes for less than this part of them plays them short on purpose.</summary>
    private const float Singing = 0.8f;

    private readonly Dictionary<string, Player> _players = [];
    private readonly List<SongPart> _parts = [];
    private readonly List<(SongPart Part, float BeatsPerMinute)> _plan = [];

    public required float BeatsPerMinute { get; init; }

    /// <summary>How much longer the first of two eighths is; a third is a full swing.</summary>
    public float Swing { get; init; }

    /// <summary>Eighths.</summary>
    public int BarLength { get; init; } = 8;

    public IReadOnlyDictionary<string, Player> Players => _players;

    public IReadOnlyList<SongPart> Parts => _parts;

    /// <summary>Another one of the same name plays the same notes.</summary>
    public void AddPlayer(string name, Player player) =>
        _players[name] = _players.TryGetValue(name, out var first) ? first with { Tones = [.. first.Tones, .. player.Tones] } : player;

    public void AddPart(SongPart part) => _parts.Add(part);

    /// <summary>Without a plan the parts follow each other as they are written.</summary>
    public void PlanPart(SongPart part, float beatsPerMinute) => _plan.Add((part, beatsPerMinute));

    private IEnumerable<(SongPart Part, float BeatsPerMinute)> Plan => _plan.Count > 0 ? _plan : _parts.Select(part => (part, BeatsPerMinute));

    public float Length => Plan.Sum(x => x.Part.Length * 30 / x.BeatsPerMinute);

    /// <summary>All notes, player by player in each part.</summary>
    public IEnumerable<Note> Notes()
    {
        var start = 0f;
        foreach (var (part, beatsPerMinute) in Plan)
        {
            foreach (var player in part.Players)
            {
                foreach (var note in NotesOf(player, part, start, 30 / beatsPerMinute))
                {
                    yield return note;
                }
            }
            start += part.Length * 30 / beatsPerMinute;
        }
    }

    public Recording Play(string? onlyPlayer = null)
    {
        var recording = new Recording((int)(Length * AudioClip.Rate), 2, loops: true);
        var seed = 0;
        foreach (var player in Notes().GroupBy(note => note.Player).Where(x => onlyPlayer is null || x.Key == onlyPlayer))
        {
            var chords = player.GroupBy(note => note.Start).Select(chord => chord.ToArray()).ToList();
            for (var i = 0; i < chords.Count; i++)
            {
                var (last, next) = (chords.ElementAtOrDefault(i - 1)?[0], chords.ElementAtOrDefault(i + 1)?[0]);
                Strike(recording, _players[player.Key], chords[i], last, next, new Random(seed++));
            }
        }
        recording.AddRoom();
        return recording;
    }

    private IEnumerable<Note> NotesOf(string player, SongPart part, float start, float eighth)
    {
        var line = part.LineOf(player);
        var strokes = new List<(string Sign, float From, float To)>();
        for (var at = 0; at < part.Length; at++)
        {
            var signs = line[at % line.Count].Split(',');
            for (var i = 0; i < signs.Length; i++)
            {
                var from = at + i / (float)signs.Length;
                var to = at + (i + 1) / (float)signs.Length;
                if (signs[i] != "-")
                {
                    strokes.Add((signs[i], from, to));
                }
                else if (strokes.Count > 0)
                {
                    strokes[^1] = strokes[^1] with { To = to };
                }
            }
        }
        foreach (var (sign, from, to) in strokes)
        {
            if (sign == ".")
            {
                continue;
            }
            var (begin, end) = (start + Swung(from) * eighth, start + Swung(to) * eighth);
            foreach (var pitch in Notation.PitchesOf(sign, part.ChordAt(from), _players[player].Lowest))
            {
                yield return new Note(player, part, from, to - from, pitch, begin, end - begin, Notation.ForceOf(sign) * Weight(from));
            }
        }
    }

    private float Swung(float eighth)
    {
        var pair = MathF.Floor(eighth / 2) * 2;
        var inside = eighth - pair;
        return pair + (inside < 1 ? inside * (1 + Swing) : 1 + Swing + (inside - 1) * (1 - Swing));
    }

    // Bars and beats are felt because hands weigh them, and a phrase of four bars rises and falls.
    private float Weight(float eighth)
    {
        var inBar = eighth % BarLength;
        var beat = inBar == 0 ? 1 : inBar % 2 == 0 ? 0.93f : inBar % 1 == 0 ? 0.85f : 0.78f;
        return beat * (0.92f + 0.12f * MathF.Sin(MathF.PI * (eighth / BarLength / 4 % 1)));
    }

    private static void Strike(Recording recording, Player player, Note[] chord, Note? last, Note? next, Random hand)
    {
        var late = Looseness * (hand.NextSingle() + hand.NextSingle() - 1);
        // Down on the beat, up beside it.
        var strings = chord[0].Eighth % 2 == 0 ? chord.OrderBy(note => note.Pitch) : chord.OrderByDescending(note => note.Pitch);
        foreach (var note in strings)
        {
            var force = note.Force * (0.94f + 0.12f * hand.NextSingle());
            foreach (var tone in player.Tones)
            {
                var played = Fit(tone, note, player, last, next) with { Force = force };
                for (var i = 0; i < tone.Times; i++)
                {
                    var stroke = played with { Force = force * tone.StrokeForce(i) };
                    recording.Add(ToneGenerator.Make(stroke, hand.Next()),
                        (int)((note.Start + late + tone.Start + i * tone.Interval) * AudioClip.Rate), tone.Pan, tone.Room);
                }
            }
            late += player.Strum;
        }
    }

    private static Tone Fit(Tone tone, Note note, Player player, Note? last, Note? next)
    {
        var played = tone with { Hold = HoldOf(tone, note, next) };
        if (tone.Frequency is not null || note.Pitch is not { } pitch)
        {
            return played;
        }
        var frequency = Pitch.Frequency(pitch);
        played = played with { Frequency = [frequency] };
        if (tone.RingsByItself)
        {
            // Short strings and bars are soon still.
            played = played with { Decay = tone.Decay * MathF.Pow(440 / frequency, 0.4f) };
        }
        return player.Slide > 0 && last is { Pitch: { } before } && IsTied(last, note)
            ? played with { Bend = before - pitch, BendLength = player.Slide }
            : played;
    }

    // What is blown or bowed sings: steps melt into each other, and before anything else a long note leaves no longer gap than a short one.
    private static float HoldOf(Tone tone, Note note, Note? next)
    {
        var hold = tone.Hold * note.Length;
        if (tone.Wave != Wave.Blown || tone.Hold < Singing)
        {
            return hold;
        }
        var isStep = next is not null && IsTied(note, next) && Math.Abs((next.Pitch - note.Pitch) ?? 0) is 1 or 2;
        return Math.Max(hold, note.Length - (isStep ? tone.Attack / 2 : tone.Attack + Breath));
    }

    private static bool IsTied(Note first, Note second) => MathF.Abs(first.Start + first.Length - second.Start) < 0.01f;
}
