using System.Globalization;

namespace Desktop;

/// <summary>What the command line asks for.</summary>
sealed class Options
{
    public const string Help = """
        usage: Meadowguard [--data FOLDER] [--size WIDTHxHEIGHT] [--frames N] [--picture FILE]
          --data FOLDER    where settings, account and database are kept
          --size 720x1440  pixels of the window
          --frames N       ends after N frames
          --picture FILE   saves the last of the frames (of 60, unless --frames says otherwise); needs no display
        """;

    public string? Data { get; private set; }

    public (int Width, int Height)? Size { get; private set; }

    public int? Frames { get; private set; }

    public string? Picture { get; private set; }

    public bool WantsHelp { get; private set; }

    /// <exception cref="FormatException">The text says what is wrong.</exception>
    public static Options Read(ReadOnlySpan<string> words)
    {
        var options = new Options();
        for (var i = 0; i < words.Length; i++)
        {
            switch (words[i])
            {
                case "--help" or "-h":
                    options.WantsHelp = true;
                    break;
                case "--data":
                    options.Data = ValueOf(words, ref i);
                    break;
                case "--size":
                    options.Size = ReadSize(ValueOf(words, ref i));
                    break;
                case "--frames":
                    options.Frames = int.TryParse(ValueOf(words, ref i), CultureInfo.InvariantCulture, out var frames) && frames > 0
                        ? frames
                        : throw new FormatException("--frames needs a number above 0.");
                    break;
                case "--picture":
                    options.Picture = ValueOf(words, ref i);
                    break;
                default:
                    throw new FormatException($"There is no option '{words[i]}'.");
            }
        }
        return options;
    }

    static string ValueOf(ReadOnlySpan<string> words, ref int at) =>
        ++at < words.Length ? words[at] : throw new FormatException($"{words[at - 1]} needs a value.");

    static (int, int) ReadSize(string text)
    {
        var cross = text.IndexOf('x');
        return cross > 0
            && int.TryParse(text[..cross], CultureInfo.InvariantCulture, out var width) && width is > 0 and <= 8192
            && int.TryParse(text[(cross + 1)..], CultureInfo.InvariantCulture, out var height) && height is > 0 and <= 8192
            ? (width, height)
            : throw new FormatException($"'{text}' is no size. Write 720x1440.");
    }
}
