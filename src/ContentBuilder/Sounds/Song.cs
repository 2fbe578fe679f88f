namespace ContentBuilder;

/// <summary>Instruments with their notes, an eighth each, played in a loop.</summary>
public sealed class Song(float beatsPerMinute, float echo)
{
    const string Scale = "c d ef g a b";
    const int ConcertA = 57;

    readonly Dictionary<string, List<Tone>> _instruments = [];
    readonly Dictionary<string, List<string>> _parts = [];

    public float Eighth => 30 / beatsPerMinute;

    /// <summary>Another tone of the same name sounds together with the first.</summary>
    public void AddInstrument(string name, Tone tone)
    {
        if (!_instruments.TryGetValue(name, out var tones))
        {
            _instruments.Add(name, tones = []);
            _parts.Add(name, []);
        }
        tones.Add(tone);
    }

    /// <summary>The notes of an instrument so far; null when there is no such instrument.</summary>
    public List<string>? PartOf(string instrument) => _parts.GetValueOrDefault(instrument);

    /// <summary>Eighths until the loop begins again. Shorter parts are repeated up to there.</summary>
    public int Length => _parts.Values.Select(part => part.Count).DefaultIfEmpty().Max();

    public IEnumerable<string> UnevenParts() => _parts.Where(x => x.Value.Count == 0 || Length % x.Value.Count != 0).Select(x => x.Key);

    /// <summary>"c4", "f#3", several with "+"; "x" strikes what has a pitch of its own.</summary>
    public static bool IsNote(string token) => token == "x" || token.Split('+').All(note => PitchOf(note) is not null);

    public string Describe() => $"{beatsPerMinute} {echo}\n" + string.Join('\n', _instruments.Select(x =>
        $"{string.Join(" | ", x.Value)} : {string.Join(' ', _parts[x.Key])}"));

    public Recording Play()
    {
        var recording = new Recording((int)(Length * Eighth * AudioClip.Rate), 2, loops: true);
        foreach (var (name, tones) in _instruments)
        {
            var part = _parts[name];
            for (var at = 0; at < Length; at++)
            {
                var token = part[at % part.Count];
                if (token is "." or "-")
                {
                    continue;
                }
                var held = 1;
                while (held < part.Count && part[(at + held) % part.Count] == "-")
                {
                    held++;
                }
                foreach (var note in token.Split('+'))
                {
                    Strike(recording, tones, PitchOf(note), at, held);
                }
            }
        }
        if (echo > 0)
        {
            recording.AddEcho(Eighth * 1.5f, echo);
        }
        return recording;
    }

    void Strike(Recording recording, List<Tone> tones, float? pitch, int at, int held)
    {
        var start = (int)(at * Eighth * AudioClip.Rate);
        foreach (var tone in tones)
        {
            var played = tone with
            {
                Hold = tone.Hold * held * Eighth,
                Decay = tone.Hold > 0 ? tone.Decay : tone.Decay * (1 + 0.5f * (held - 1)),
            };
            if (tone.Frequency is not null || pitch is not { } frequency)
            {
                recording.Add(ToneGenerator.Make(played, at), start, tone.Pan);
                continue;
            }
            // Two voices a little apart sound wide and warm.
            foreach (var side in new[] { -1, 1 })
            {
                var tuned = frequency * (1 + side * 0.0015f);
                var voice = played with { Frequency = new Tone.Glide(tuned, tuned), Volume = tone.Volume / 2 };
                recording.Add(ToneGenerator.Make(voice, at * 2 + side), start, Math.Clamp(tone.Pan + side * 0.3f, -1, 1));
            }
        }
    }

    static float? PitchOf(string note)
    {
        // The scale's text has one place for each half tone.
        var place = note.Length > 0 && note[0] != ' ' ? Scale.IndexOf(note[0]) : -1;
        var isSharp = note.Length == 3 && note[1] == '#';
        if (place < 0 || (note.Length != 2 && !isSharp) || !char.IsAsciiDigit(note[^1]))
        {
            return null;
        }
        var halfTone = place + (isSharp ? 1 : 0) + 12 * (note[^1] - '0');
        return 440 * MathF.Pow(2, (halfTone - ConcertA) / 12f);
    }
}
