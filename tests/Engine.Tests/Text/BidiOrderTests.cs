/*
 * Compares BidiOrder with many thousands of listed cases, once for given characters and once for
 * given classes. Both tests read their file through Lines and hand each case to Check, which
 * resolves the levels, puts the characters in order and counts the case as right or wrong. Settle
 * comes last and turns the counts into a pass or a failure, so without it no wrong case would be
 * noticed.
 */
using System.Globalization;

namespace Engine.Tests;

/// <summary>Runs the standard's own test files, which the Debian package unicode-data brings.</summary>
public sealed class BidiOrderTests
{
    private const string Folder = "/usr/share/unicode/";

    // A character of each class, in the order of the enumeration.
    private const string Samples = "aא" + "ع" + "1+$" + "٠" + "," + "\u0300" + "\u00AD" + "\u2029" + "\t" + " " + "!" + "\u202A\u202D\u202B\u202E\u202C\u2066\u2067\u2068\u2069";

    private readonly BidiOrder _order = new();
    private readonly List<string> _wrong = [];
    private int _right;

    [Fact]
    public void Characters_are_ordered_as_the_standard_says()
    {
        foreach (var line in Lines("BidiCharacterTest.txt"))
        {
            var fields = line.Split(';');
            var text = string.Concat(fields[0].Split(' ').Select(code => char.ConvertFromUtf32(int.Parse(code, NumberStyles.HexNumber))));
            // Null leaves the direction of the paragraph to be found from the text itself.
            Check(text, fields[1] switch { "0" => false, "1" => true, _ => null }, fields[3], fields[4], line);
        }
        Settle(atLeast: 90_000);
    }

    [Fact]
    public void Classes_are_ordered_as_the_standard_says()
    {
        // Levels and order stand on lines of their own and hold for the cases after them until the
        // next such line, so they are kept outside the loop.
        var levels = "";
        var order = "";
        foreach (var line in Lines("BidiTest.txt"))
        {
            if (line.StartsWith("@Levels:"))
            {
                levels = line[8..].Trim();
            }
            else if (line.StartsWith("@Reorder:"))
            {
                order = line[9..].Trim();
            }
            else if (!line.StartsWith('@'))
            {
                var fields = line.Split(';');
                // The number of the class in the enumeration is the index into Samples, so the two
                // must stay in the same order.
                var text = string.Concat(fields[0].Split(' ').Select(name => Samples[(int)Enum.Parse<BidiClass>(name)]));
                // A set of bits: 1 lets the text decide, 2 is left to right, 4 is right to left. A
                // case with 3 is checked twice, with null and with false.
                var directions = int.Parse(fields[1]);
                if ((directions & 1) != 0) Check(text, null, levels, order, line);
                if ((directions & 2) != 0) Check(text, false, levels, order, line);
                if ((directions & 4) != 0) Check(text, true, levels, order, line);
            }
        }
        Settle(atLeast: 700_000);
    }

    private static IEnumerable<string> Lines(string file)
    {
        // Without the file the test is skipped, not failed.
        Assert.SkipUnless(File.Exists(Folder + file), $"{Folder}{file} is missing: install the Debian package unicode-data.");
        return File.ReadLines(Folder + file).Where(line => line.Length > 0 && line[0] != '#');
    }

    private void Check(string text, bool? rightToLeft, string wantedLevels, string wantedOrder, string line)
    {
        var levels = _order.Resolve(text, rightToLeft, out _);
        var wanted = wantedLevels.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var runs = new List<TextRun>();
        var good = true;
        // The wanted levels count characters, the resolved ones UTF-16 units. This index follows
        // the units: in a text of one letter, one surrogate pair and one letter the characters 0,
        // 1 and 2 are at the units 0, 1 and 3.
        var unit = 0;
        for (var i = 0; i < wanted.Length; i++)
        {
            // Characters marked with an x take no part.
            if (wanted[i] != "x")
            {
                good &= levels[unit] == int.Parse(wanted[i]);
                // Each character becomes a run of its own that carries its number, so that the
                // turned runs spell the visual order. Levels 0 1 1 give the order 0 2 1.
                // Characters marked with an x get no run and are missing from the wanted order
                // too.
                runs.Add(new TextRun(i, i + 1, levels[unit]));
            }
            unit += char.IsHighSurrogate(text[unit]) ? 2 : 1;
        }
        var turned = runs.ToArray();
        BidiOrder.Turn(turned);
        good &= string.Join(' ', turned.Select(run => run.First)) == wantedOrder;
        if (good)
        {
            _right++;
        }
        else
        {
            // Wrong cases are gathered and not thrown at once, so that Settle can tell how many
            // there are and show the first eight.
            _wrong.Add($"{line}\n  got {string.Join(' ', levels.ToArray())}");
        }
    }

    private void Settle(int atLeast)
    {
        Assert.True(_wrong.Count == 0, $"{_wrong.Count} of {_right + _wrong.Count} are wrong:\n{string.Join('\n', _wrong.Take(8))}");
        // Guards against a file that is cut short or read wrongly: with no cases at all nothing
        // would be wrong either.
        Assert.True(_right > atLeast, $"Only {_right} cases were found.");
    }
}
