using Game;

namespace ContentBuilder;

/// <summary>All sounds and songs of the content folder.</summary>
public sealed class SoundBook
{
    readonly ContentFolder _content;
    readonly Problems _problems;
    readonly Dictionary<string, SoundRecipe> _sounds = [];

    public SoundBook(ContentFolder content, Problems problems)
    {
        _content = content;
        _problems = problems;
        foreach (var file in content.Find("sounds", "sounds*.txt"))
        {
            ReadSounds(file);
        }
        foreach (var file in content.Find("sounds", "music*.txt"))
        {
            ReadSongs(file);
        }
    }

    public IReadOnlyCollection<SoundRecipe> Sounds => _sounds.Values;

    public bool Has(string name) => _sounds.ContainsKey(name);

    // sound NAME SECONDS [loop] [level=DECIBELS]        and then its tones, a line each
    void ReadSounds(string file)
    {
        Head? head = null;
        var tones = new List<Tone>();
        foreach (var (where, text) in _content.ReadLines(file))
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "sound")
            {
                Close();
                head = ReadHead(where, words, "loop", "sound NAME SECONDS [loop] [level=DECIBELS]");
            }
            else if (Tone.Read(where, words, _problems) is { } tone)
            {
                tones.Add(tone);
            }
        }
        Close();

        void Close()
        {
            if (head is not null)
            {
                if (tones.Count == 0)
                {
                    _problems.Add(head.Where, $"The sound '{head.Name}' has no tone. Write one below it, such as: sine f=440 d=.2");
                }
                var (sound, played) = (head, tones.ToArray());
                Add(file, sound, false, $"{sound.Number} {sound.Marked}\n{string.Join<Tone>('\n', played)}", () => Play(sound, played));
            }
            tones.Clear();
        }
    }

    static Recording Play(Head sound, Tone[] tones)
    {
        var recording = new Recording((int)(sound.Number * AudioClip.Rate), 1, sound.Marked);
        for (var i = 0; i < tones.Length; i++)
        {
            recording.Add(ToneGenerator.Make(tones[i], i), (int)(tones[i].Start * AudioClip.Rate));
        }
        return recording;
    }

    // song NAME BEATS [dry] [level=DECIBELS]        inst NAME tone        NAME notes
    void ReadSongs(string file)
    {
        Head? head = null;
        var song = new Song(120, 0);
        foreach (var (where, text) in _content.ReadLines(file))
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "song")
            {
                Close();
                head = ReadHead(where, words, "dry", "song NAME BEATS-A-MINUTE [dry] [level=DECIBELS]");
                song = new Song(head?.Number ?? 120, head is { Marked: true } ? 0 : 0.28f);
            }
            else if (words[0] == "inst" && words.Length > 2)
            {
                if (Tone.Read(where, words.AsSpan(2), _problems) is { } tone)
                {
                    song.AddInstrument(words[1], tone);
                }
            }
            else if (song.PartOf(words[0]) is { } part)
            {
                ReadNotes(where, words.AsSpan(1), part);
            }
            else
            {
                _problems.Add(where, $"There is no instrument '{words[0]}'. Write before its notes: inst {words[0]} TONE");
            }
        }
        Close();

        void Close()
        {
            if (head is null)
            {
                return;
            }
            foreach (var part in song.UnevenParts())
            {
                _problems.Add(head.Where, $"The notes of '{part}' in '{head.Name}' do not fill the {song.Length} eighths of the song evenly.");
            }
            Add(file, head, true, song.Describe(), song.Play);
        }
    }

    // "|" is only for the eye; "x4" at the beginning repeats the line.
    void ReadNotes(Place where, ReadOnlySpan<string> words, List<string> part)
    {
        var times = 1;
        if (words.Length > 0 && words[0].Length > 1 && words[0][0] == 'x' && int.TryParse(words[0].AsSpan(1), out times))
        {
            words = words[1..];
        }
        var notes = new List<string>();
        foreach (var word in words)
        {
            if (word is "." or "-" || Song.IsNote(word))
            {
                notes.Add(word);
            }
            else if (word != "|")
            {
                _problems.Add(where, $"'{word}' is no note. Write c4, f#3, c4+e4+g4, x to strike, - to hold, or . for silence.");
            }
        }
        for (; times > 0; times--)
        {
            part.AddRange(notes);
        }
    }

    sealed record Head(Place Where, string Name, float Number, bool Marked, float Level);

    Head? ReadHead(Place where, string[] words, string mark, string form)
    {
        var level = 0f;
        if (words.Length < 3 || !Numbers.TryRead(words[2], out var number) || number <= 0
            || words.Skip(3).Any(word => word != mark && !(word.StartsWith("level=") && Numbers.TryRead(word.AsSpan(6), out level))))
        {
            _problems.Add(where, $"This line must be written: {form}");
            return null;
        }
        return new Head(where, words[1], number, words.Contains(mark), level);
    }

    void Add(string file, Head head, bool isSong, string text, Func<Recording> make)
    {
        var label = ContentFolder.LabelOf(file, AssetBundleName.Audio);
        if (!_sounds.TryAdd(head.Name, new SoundRecipe(head.Where, label, head.Name, isSong, head.Level, text, make)))
        {
            _problems.Add(head.Where, $"There is a sound '{head.Name}' in {_sounds[head.Name].Where} too. Rename one.");
        }
    }
}
