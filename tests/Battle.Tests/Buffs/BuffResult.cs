using System.Globalization;
using System.Text.RegularExpressions;

namespace Battle.Tests;

/// <summary>What a boost has done in a battle, beside what its text says.</summary>
internal sealed partial class BuffResult
{
    private const string Basic = "basic";
    private const string Levels = "player levels";

    /// <summary>A frame more or less.</summary>
    private const double Tolerance = 0.05;

    private readonly BuffTrial _trial;
    private readonly string _text;
    private readonly double _before;
    private readonly double _changed;
    private readonly double _promised;
    private readonly double[] _numbers;

    /// <param name="text">With the numbers that it was tried with.</param>
    /// <param name="isHeldByAll">By all whom it is for, and nobody else.</param>
    public BuffResult(BuffUse use, BuffTrial trial, string text, double before, double changed, double after, bool isHeldByAll)
    {
        (Use, _trial, _text, _before, _changed) = (use, trial, text, before, changed);
        _numbers = [.. Number().Matches(text).Select(static number => double.Parse(number.Groups["value"].Value, CultureInfo.InvariantCulture))];
        _promised = trial.Promise(_numbers, before);
        var words = trial.Says?.Split(' ') ?? [];
        var isTold = words.All(Tells) && Tells(Basic) == words.Contains(Basic);
        if (!isHeldByAll || !isTold || !IsNear(changed, _promised) || !IsNear(after, before))
        {
            Fault = $"{use.Row} {use.Where} \"{text}\": {before} became {changed}, not {_promised}, and then {after}"
                + (isHeldByAll ? "" : "; the wrong ones hold it") + (isTold ? "" : $"; it should say '{trial.Says}'");
        }
        Outcome = DescribeOutcome();
    }

    public BuffUse Use { get; }

    /// <summary>Null when it keeps its word.</summary>
    public string? Fault { get; }

    /// <summary>The number of the text as it came out: the first one that the effect grows with.</summary>
    public string Outcome { get; }

    private string DescribeOutcome()
    {
        if (_promised == _before)
        {
            return "nothing";
        }
        var part = (_changed - _before) / (_promised - _before);
        var main = Enumerable.Range(0, _numbers.Length).Where(GrowsWith).DefaultIfEmpty(-1).First();
        // With other values the number would be another one.
        if (main < 0 || _trial.Values != null)
        {
            return Math.Abs(part - 1) <= Tolerance ? "yes" : Tell(part * 100, "%");
        }
        var unit = Number().Matches(_text)[main].Groups["unit"].Value;
        var told = Tell(_numbers[main] * part, unit);
        // What is told in points counts before all else, and other percents are of everything. These join the sum that he had before.
        return !_text.Contains(Levels) && (!Tells(Basic) || unit != "%") ? told
            : $"{told}, in all {Tell(_numbers[main] * part / _before, "%")} {(_changed > _before ? "more" : "less")}";
    }

    private bool Tells(string word) => _text.Contains(word, StringComparison.OrdinalIgnoreCase);

    private static string Tell(double value, string unit) => string.Create(CultureInfo.InvariantCulture, $"{value:0.#}{unit}");

    private bool GrowsWith(int number)
    {
        double[] numbers = [.. _numbers];
        numbers[number] *= 2;
        return Math.Abs((_trial.Promise(numbers, _before) - _before) / (_promised - _before) - 2) < Tolerance;
    }

    private bool IsNear(double value, double expected) =>
        Math.Abs(value - expected) <= 1e-4 * (1 + Math.Abs(_before)) + Math.Abs(_promised - _before) * Tolerance;

    [GeneratedRegex(@"(?<value>[0-9]+(\.[0-9]+)?)(?<unit>%|\ss\b|\scells\b)?")]
    private static partial Regex Number();
}
