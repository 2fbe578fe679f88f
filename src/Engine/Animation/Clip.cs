using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A short motion, shared by everything that has objects of these names. It is written as
/// <code>
/// clip slime.walk 0.6 loop
/// body y 0:0 .5:-7 1:0
/// event .5 OnAttackHit 2
/// </code>
/// with the channels x y r sx sy a, a time from 0 to 1 before each value, y downwards and turns with the clock, as pictures are drawn.
/// </summary>
public sealed class Clip
{
    private readonly List<ClipLayer> _layers = [];
    private readonly List<ClipEvent> _events = [];

    private Clip(string name, float seconds, bool loops)
    {
        Name = name;
        Seconds = seconds;
        Loops = loops;
    }

    public string Name { get; }

    public float Seconds { get; }

    public bool Loops { get; }

    public ReadOnlySpan<ClipLayer> Layers => CollectionsMarshal.AsSpan(_layers);

    /// <summary>In the order of their times.</summary>
    public ReadOnlySpan<ClipEvent> Events => CollectionsMarshal.AsSpan(_events);

    /// <summary>Reads all clips of a text. Mistakes are told with the number of their line, counted from 1.</summary>
    public static List<Clip> ReadAll(string text, Action<int, string> report)
    {
        var clips = new List<Clip>();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#'))
            {
                continue;
            }
            var problem = words[0] == "clip" ? Begin(words, clips)
                : clips.Count > 0 ? clips[^1].Add(words)
                : "This stands before the first clip.";
            if (problem is not null)
            {
                report(number, problem);
            }
        }
        return clips;
    }

    private static string? Begin(string[] words, List<Clip> clips)
    {
        if (words.Length != 4 || !TryRead(words[2], out var seconds) || seconds <= 0 || words[3] is not ("loop" or "once"))
        {
            return "A clip begins with: clip NAME seconds loop, or once.";
        }
        clips.Add(new Clip(words[1], seconds, words[3] == "loop"));
        return null;
    }

    private string? Add(string[] words) => words[0] == "event" ? AddEvent(words) : AddTrack(words);

    private string? AddEvent(string[] words)
    {
        var number = 0;
        if (words.Length is not (3 or 4)
            || !TryRead(words[1], out var at)
            || at is < 0 or > 1
            || (words.Length == 4 && !int.TryParse(words[3], out number)))
        {
            return "An event is written: event TIME NAME, and a whole number if it needs one. Times go from 0 to 1.";
        }
        var place = _events.Count;
        while (place > 0 && _events[place - 1].At > at)
        {
            place--;
        }
        _events.Insert(place, new ClipEvent(at, words[2], number));
        return null;
    }

    private string? AddTrack(string[] words)
    {
        var keys = new (float At, float Value)[Math.Max(0, words.Length - 2)];
        for (var i = 0; i < keys.Length; i++)
        {
            var colon = words[i + 2].IndexOf(':');
            if (colon < 1
                || !TryRead(words[i + 2][..colon], out keys[i].At)
                || !TryRead(words[i + 2][(colon + 1)..], out keys[i].Value)
                || (i > 0 && keys[i].At <= keys[i - 1].At))
            {
                return $"'{words[i + 2]}' must be TIME:value, later than the one before it.";
            }
        }
        if (keys.Length == 0)
        {
            return "A motion is written: LAYER CHANNEL TIME:value TIME:value ...";
        }
        var layer = _layers.Find(known => known.Name == words[0]);
        if (layer is null)
        {
            _layers.Add(layer = new ClipLayer(words[0]));
        }
        switch (words[1])
        {
            case "x": layer.X = new ClipTrack(keys); break;
            case "y": layer.Y = new ClipTrack(Turned(keys)); break;
            case "r": layer.Turn = new ClipTrack(Turned(keys)); break;
            case "sx": layer.ScaleX = new ClipTrack(keys); break;
            case "sy": layer.ScaleY = new ClipTrack(keys); break;
            case "a": layer.Alpha = new ClipTrack(keys); break;
            default: return $"'{words[1]}' is no channel. There are x, y, r, sx, sy and a.";
        }
        return null;
    }

    // Pictures are drawn with y downwards, objects stand with y upwards.
    private static (float At, float Value)[] Turned((float At, float Value)[] keys) => Array.ConvertAll(keys, key => (key.At, -key.Value));

    private static bool TryRead(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
}
