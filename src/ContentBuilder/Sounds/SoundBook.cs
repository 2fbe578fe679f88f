/*
 * Reads the sound files and then the music files into recipes, one for each name, without playing
 * anything yet. Both readers go line by line: a head line closes the entry before it and opens the
 * next, the lines below it are collected, and a local Close hands the finished entry to Add.
 * Because the last entry has no head line after it, Close is called once more at the end of the
 * file. Each recipe carries a text that stands for its content and a function that makes the
 * recording when SoundBuild asks for it.
 */
using Game;

namespace ContentBuilder;

/// <summary>All sounds and songs of the content folder.</summary>
public sealed class SoundBook
{
    private readonly ContentFolder _content;
    private readonly Problems _problems;
    private readonly Orchestra _orchestra;
    /// <summary>
    /// Sounds and songs share these names, so neither may take a name of the other.
    /// </summary>
    private readonly Dictionary<string, SoundRecipe> _sounds = [];

    public SoundBook(ContentFolder content, Problems problems)
    {
        _content = content;
        _problems = problems;
        _orchestra = new Orchestra(content, problems);
        foreach (var file in content.Find("sounds", "sounds*.txt"))
        {
            ReadSounds(file);
        }
        foreach (var file in content.Find("sounds", "music*.txt"))
        {
            ReadSongs(file);
        }
    }

    internal IReadOnlyCollection<SoundRecipe> Sounds => _sounds.Values;

    public bool Has(string name) => _sounds.ContainsKey(name);

    // sound NAME [loop=SECONDS] [varies] [level=DECIBELS]        and then its tones, a line each
    private void ReadSounds(string file)
    {
        Head? head = null;
        var layers = new List<Instrument>();
        foreach (var (where, text) in _content.ReadLines(file))
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "sound")
            {
                // Must run before head changes, as the layers collected so far belong to the old
                // one.
                Close();
                head = ReadHead(where, words, 2, "sound NAME [loop=SECONDS] [varies] [level=DECIBELS]", ["varies"], ["loop", "level"]);
            }
            else if (_orchestra.Read(where, words) is { } layer)
            {
                layers.Add(layer);
            }
        }
        Close();

        void Close()
        {
            if (head is not null)
            {
                if (layers.Count == 0)
                {
                    _problems.Add(head.Where, $"The sound '{head.Name}' has no tone. Write one below it, such as: sine f=440 d=.2");
                }
                // The recording is made long after this method has moved on: head is overwritten
                // and layers is cleared below, so the function gets its own copies.
                var (sound, tones) = (head, layers.SelectMany(layer => layer.Tones).ToArray());
                var loop = sound.Settings.GetValueOrDefault("loop");
                Add(file, sound, $"{loop}\n{string.Join('\n', layers.Select(layer => layer.Text))}", null, () => Play(tones, loop));
            }
            // Also done without a valid head, so that tones below a faulty line do not slip into
            // the next sound.
            layers.Clear();
        }
    }

    private static Recording Play(Tone[] tones, float loop)
    {
        // A loop has exactly the length asked for. Otherwise the tone that ends last decides:
        // start .1, 3 times every .2 and length .5 give 1.2 seconds, and the reverberation comes
        // on top.
        var length = loop > 0 ? loop : tones.Max(tone => tone.Start + tone.Times * tone.Interval + tone.Length) + Room.Reverberation;
        var recording = new Recording((int)(length * AudioClip.Rate), 1, loop > 0);
        // Counts on through all strokes of all tones, so each has a seed of its own, and the same
        // recipe gets the same seeds each time it is played.
        var seed = 0;
        foreach (var tone in tones)
        {
            for (var i = 0; i < tone.Times; i++)
            {
                var stroke = tone with { Force = tone.StrokeForce(i) };
                recording.Add(ToneGenerator.Make(stroke, seed++), (int)((tone.Start + i * tone.Interval) * AudioClip.Rate), 0, tone.Room);
            }
        }
        recording.AddRoom();
        return loop > 0 ? recording : recording.WithoutSilence();
    }

    // song NAME BEATS [swing=PART] [beats=IN-A-BAR] [level=DECIBELS]        and then what SongReader reads
    private void ReadSongs(string file)
    {
        Head? head = null;
        SongReader? reader = null;
        foreach (var (where, text) in _content.ReadLines(file))
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "song")
            {
                Close();
                head = ReadHead(where, words, 3, "song NAME BEATS-A-MINUTE [swing=PART] [beats=IN-A-BAR] [level=DECIBELS]", [], ["swing", "beats", "level"]);
                // A faulty head still gets a song with stand-by values, so that the lines below it
                // are read and their problems reported. BarLength is in eighths: beats=3 gives 6,
                // no setting gives 8.
                var song = new Song
                {
                    BeatsPerMinute = head?.Number ?? 120,
                    Swing = head?.Settings.GetValueOrDefault("swing") ?? 0,
                    BarLength = (int)(2 * (head?.Settings.GetValueOrDefault("beats", 4) ?? 4)),
                };
                reader = new SongReader(where, song, _orchestra, _problems);
            }
            else if (reader is null)
            {
                _problems.Add(where, "Write the song's name first: song NAME BEATS-A-MINUTE");
            }
            else
            {
                reader.Read(where, text, words);
            }
        }
        Close();

        void Close()
        {
            // The parts are checked even if the head was faulty; only the recipe is left out then.
            reader?.Close();
            if (head is not null)
            {
                var song = reader!.Song;
                // The song line itself never reaches the reader, so its numbers that shape the
                // sound are put before the text. The level is missing here because SoundBuild adds
                // it to the key itself.
                Add(file, head, $"{head.Number} {song.Swing} {song.BarLength}\n{reader.Text}", song, () => song.Play());
            }
        }
    }

    /// <summary>
    /// Number stays 0 for sounds, whose form has none.
    /// </summary>
    private sealed record Head(Place Where, string Name, float Number, HashSet<string> Marks, Dictionary<string, float> Settings);

    /// <param name="fixedWords">The kind, the name and perhaps a number.</param>
    private Head? ReadHead(Place where, string[] words, int fixedWords, string form, string[] marks, string[] settings)
    {
        var head = new Head(where, words.ElementAtOrDefault(1) ?? "", 0, [], []);
        var number = 0f;
        // With three fixed words the third must be a number above zero. The length is tested
        // first, so that words[2] exists.
        var isGood = words.Length >= fixedWords && (fixedWords < 3 || (Numbers.TryRead(words[2], out number) && number > 0));
        foreach (var word in words.Skip(fixedWords))
        {
            var parts = word.Split('=');
            if (marks.Contains(word))
            {
                head.Marks.Add(word);
            }
            else if (parts.Length == 2 && settings.Contains(parts[0]) && Numbers.TryRead(parts[1], out var value))
            {
                head.Settings[parts[0]] = value;
            }
            else
            {
                // Reading goes on, but a single unknown word makes the whole line invalid, and it
                // is reported once below.
                isGood = false;
            }
        }
        if (!isGood)
        {
            _problems.Add(where, $"This line must be written: {form}");
            return null;
        }
        return head with { Number = number };
    }

    private void Add(string file, Head head, string text, Song? song, Func<Recording> make)
    {
        var label = ContentFolder.LabelOf(file, AssetBundleName.Audio);
        var recipe = new SoundRecipe(head.Where, label, head.Name, head.Settings.GetValueOrDefault("level"), head.Marks.Contains("varies"), text, song, make);
        // The first recipe of a name stays. Since sounds are read before music, a song that
        // repeats a sound's name is the one reported.
        if (!_sounds.TryAdd(head.Name, recipe))
        {
            _problems.Add(head.Where, $"There is a sound '{head.Name}' in {_sounds[head.Name].Where} too. Rename one.");
        }
    }
}
