using System.Text.RegularExpressions;

namespace Tables;

/// <summary>The places {0}, {1} ... that a text leaves for values.</summary>
public static partial class TextPlaces
{
    /// <summary>Their numbers, in the order in which they stand.</summary>
    public static IEnumerable<int> Of(string text) => Place().Matches(text).Select(static match => int.Parse(match.Groups[1].ValueSpan));

    /// <summary>How many values a text takes: the highest place and one more.</summary>
    /// <param name="most">Places beyond these mean nothing.</param>
    public static int Count(string text, int most = int.MaxValue) =>
        Of(text).Where(place => place < most).Select(static place => place + 1).DefaultIfEmpty().Max();

    [GeneratedRegex(@"\{([0-9]+)\}")]
    private static partial Regex Place();
}
