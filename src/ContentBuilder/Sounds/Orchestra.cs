/*
 * Turns lines of words into instruments, each a list of tones plus the text that decided them. The
 * constructor reads the instrument files first and fills one table by name; after that the same
 * public reader serves other callers. A line starts either from a known instrument, whose layers
 * are all adjusted, or from a bare wave, which gives one tone. Mistakes go to the shared problem
 * list and yield null instead of an exception.
 */
namespace ContentBuilder;

/// <summary>The instruments that sounds and songs share, and the reader of all lines that describe a tone.</summary>
public sealed class Orchestra
{
    private readonly Problems _problems;
    /// <summary>
    /// Filled while the files are read, so a line can build only on instruments that already stand
    /// above it or in an earlier file.
    /// </summary>
    private readonly Dictionary<string, Instrument> _instruments = [];

    public Orchestra(ContentFolder content, Problems problems)
    {
        _problems = problems;
        foreach (var file in content.Find("sounds", "instruments*.txt"))
        {
            Read(file, content);
        }
    }

    /// <summary>Reads "WAVE key=value ..." or "INSTRUMENT key=value ..."; null after a mistake.</summary>
    public Instrument? Read(Place where, ReadOnlySpan<string> words)
    {
        var text = string.Join(' ', words!);
        if (!_instruments.TryGetValue(words[0], out var known))
        {
            // Enum.TryParse also takes numbers, so a word like "3" would pass as a wave without
            // the digit check.
            if (!Enum.TryParse<Wave>(words[0], ignoreCase: true, out var wave) || char.IsAsciiDigit(words[0][0]))
            {
                _problems.Add(where, $"There is no wave or instrument '{words[0]}'. Waves are "
                    + $"{string.Join(", ", Enum.GetNames<Wave>()).ToLowerInvariant()}; instruments stand in sounds/instruments.txt.");
                return null;
            }
            return Change(where, new Tone { Wave = wave }, words[1..], isInstrument: false) is { } tone ? new Instrument([tone], text) : null;
        }
        var tones = new List<Tone>();
        foreach (var layer in known.Tones)
        {
            if (Change(where, layer, words[1..], isInstrument: true) is not { } changed)
            {
                return null;
            }
            tones.Add(changed with { Frequency = Tune(known, layer, changed) });
        }
        // The known instrument's text is carried along, so a change in its definition also changes
        // the text of what is built on it.
        return new Instrument(tones, $"{text}\n{known.Text}");
    }

    // A drum is tuned as a whole. Where notes give the pitch, the other layers are the sound of hands and hammers and keep theirs.
    private static IReadOnlyList<float>? Tune(Instrument instrument, Tone layer, Tone changed)
    {
        var leading = instrument.Tones.FirstOrDefault(tone => tone.Wave != Wave.Noise);
        // An untouched frequency stays as it is. Otherwise a layer keeps its ratio to the first
        // layer that is not noise: with that one at 200 and this one at 300>150, a new pitch of
        // 100 gives 150>75.
        return changed.Frequency == layer.Frequency || layer.Frequency is null || leading is null ? changed.Frequency
            : leading.Frequency is null ? layer.Frequency
            : leading == layer ? changed.Frequency
            : [.. layer.Frequency.Select(frequency => frequency * changed.Frequency![0] / leading.Frequency[0])];
    }

    // instrument NAME        and then its tones, a line each
    private void Read(string file, ContentFolder content)
    {
        var name = "";
        foreach (var (where, text) in content.ReadLines(file))
        {
            var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "instrument" && words.Length == 2)
            {
                name = words[1];
                if (!_instruments.TryAdd(name, new Instrument([], "")))
                {
                    _problems.Add(where, $"There is another instrument '{name}'. Rename one.");
                }
            }
            else if (name.Length == 0)
            {
                _problems.Add(where, "Write the instrument's name first: instrument NAME");
            }
            else if (Read(where, words) is { } layer)
            {
                var known = _instruments[name];
                // A line that names another instrument adds all of that one's tones as layers.
                _instruments[name] = new Instrument([.. known.Tones, .. layer.Tones], $"{known.Text}{layer.Text}\n");
            }
        }
    }

    private Tone? Change(Place where, Tone tone, ReadOnlySpan<string> words, bool isInstrument)
    {
        // Settings apply from left to right, and the first bad word ends the line. On an
        // instrument, volume and decay multiply: 0.5 on a layer of 0.8 gives 0.4, while start
        // times add up.
        foreach (var word in words)
        {
            var equals = word.IndexOf('=');
            var key = equals < 0 ? word : word[..equals];
            if (equals < 0
                || !Numbers.TryReadAll(word[(equals + 1)..].Split(',', '>', ':'), out var numbers)
                || tone.With(key, numbers) is not { } changed)
            {
                _problems.Add(where, $"'{word}' is no setting of a sound. There are: {Tone.Settings}.");
                return null;
            }
            // An instrument keeps the balance of its layers.
            tone = !isInstrument ? changed : key switch
            {
                "v" => tone with { Volume = tone.Volume * changed.Volume },
                "d" => tone with { Decay = tone.Decay * changed.Decay },
                "at" => tone with { Start = tone.Start + changed.Start },
                _ => changed,
            };
        }
        return tone;
    }
}
