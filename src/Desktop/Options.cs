/*
 * Turns the words after a command into typed settings and refuses what that command does not know.
 * Read goes through the words once, from left to right. An option with a value moves the shared
 * index on, so that its value is not read again as a word of its own. A setting that was not given
 * stays null or false, and its user picks the default.
 */
using System.Globalization;

namespace Desktop;

/// <summary>What the command line asks for. The files in Help describe it to the player, and say which command knows which option.</summary>
internal sealed class Options
{
    public List<string> Names { get; } = [];

    public bool All { get; private set; }

    public bool Hall { get; private set; }

    public bool Fit { get; private set; }

    public string? Data { get; private set; }

    public (int Width, int Height)? Size { get; private set; }

    public int? Frames { get; private set; }

    public string? Picture { get; private set; }

    public string? Language { get; private set; }

    public string? To { get; private set; }

    public string? Player { get; private set; }

    public int? Battles { get; private set; }

    public int? Ahead { get; private set; }

    public int? Health { get; private set; }

    /// <summary>
    /// The command needs an embedded text of its name, since GetManifestResourceStream returns null
    /// for a name it does not find. The caller disposes of the stream.
    /// </summary>
    public static Stream HelpOf(string command) => typeof(Options).Assembly.GetManifestResourceStream(command + ".txt")!;

    /// <exception cref="FormatException">The text says what is wrong.</exception>
    public static Options Read(string command, ReadOnlySpan<string> words)
    {
        var options = new Options();
        for (var i = 0; i < words.Length; i++)
        {
            // Values never come by here, so "--data -x" takes "-x" as the folder.
            if (words[i].StartsWith('-') && !Knows(command, words[i]))
            {
                throw new FormatException($"There is no option '{words[i]}'.");
            }
            switch (words[i])
            {
                case "--all": options.All = true; break;
                case "--hall": options.Hall = true; break;
                case "--fit": options.Fit = true; break;
                case "--data": options.Data = ValueOf(words, ref i); break;
                case "--size": options.Size = ReadSize(ValueOf(words, ref i)); break;
                case "--frames": options.Frames = ReadCount(words, ref i); break;
                case "--picture": options.Picture = ValueOf(words, ref i); break;
                case "--language": options.Language = ValueOf(words, ref i); break;
                case "--to": options.To = ValueOf(words, ref i); break;
                case "--player": options.Player = ValueOf(words, ref i); break;
                case "--battles": options.Battles = ReadCount(words, ref i); break;
                case "--health": options.Health = ReadCount(words, ref i); break;
                case "--ahead": options.Ahead = ReadCount(words, ref i); break;
                // An option that the help lists but that has no case above would land here, among
                // the names.
                case var word: options.Names.Add(word); break;
            }
        }
        return options;
    }

    private static bool Knows(string command, string option)
    {
        using StreamReader help = new(HelpOf(command));
        // The line must begin with two spaces, the option and another space. That last space keeps
        // "--si" from passing for "--size".
        return help.ReadToEnd().Split('\n').Any(line => line.StartsWith($"  {option} ", StringComparison.Ordinal));
    }

    /// <summary>
    /// Leaves the index on the value. If the option was the last word, the index now equals the
    /// length, and the word before it is the option to name.
    /// </summary>
    private static string ValueOf(ReadOnlySpan<string> words, ref int at) =>
        ++at < words.Length ? words[at] : throw new FormatException($"{words[at - 1]} needs a value.");

    private static int ReadCount(ReadOnlySpan<string> words, ref int at)
    {
        // Kept before ValueOf moves the index, so that the message names the option and not its
        // value.
        var option = words[at];
        // "0", "-3", "1.5" and a number too large for an int all end in the same message.
        return int.TryParse(ValueOf(words, ref at), CultureInfo.InvariantCulture, out var count) && count > 0
            ? count
            : throw new FormatException($"{option} needs a number above 0.");
    }

    private static (int, int) ReadSize(string text)
    {
        var parts = text.Split('x');
        // "720x1440" gives (720, 1440), while "720", "720x" and "1x2x3" fail, as does a side
        // outside 1 to 8192.
        return parts.Length == 2
            && int.TryParse(parts[0], CultureInfo.InvariantCulture, out var width) && width is > 0 and <= 8192
            && int.TryParse(parts[1], CultureInfo.InvariantCulture, out var height) && height is > 0 and <= 8192
            ? (width, height)
            : throw new FormatException($"'{text}' is no size. Write it like 720x1440.");
    }
}
