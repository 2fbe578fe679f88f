/*
 * Fixes how CsvText.ParseCSV cuts text into records and cells, and that it undoes CsvText.Write.
 * Examples pin the edge cases of quotes and line ends, and generated records test the round trip.
 */
using CsCheck;

namespace Game.Tests;

public class CsvTextTests
{
    [Theory]
    [InlineData("one,\"two,three\",\"four\"\"five\"\n", "one|two,three|four\"five")]
    [InlineData("\"abc\"def,ab\"de,\"\"", "abcdef|ab\"de|")]
    [InlineData("\"a\r\nb\",c\\td\r\ne\rf", "a\r\nb|c\td/e/f")]
    [InlineData("a\n\nb\n", "a//b")]
    [InlineData("a,\n", "a|")]
    [InlineData("\uFEFFID,Name", "ID|Name")]
    [InlineData("", "")]
    public void Splits_text_into_records(string text, string expected)
    {
        // Cells are joined with | and records with /, so a//b shows that an empty line is a record
        // with one empty cell and that the last line end opens no further record.
        Assert.Equal(expected, string.Join("/", CsvText.ParseCSV(text).Select(record => string.Join("|", record))));
    }

    [Fact]
    public void Refuses_an_unclosed_quote()
    {
        var error = Assert.Throws<FormatException>(() => CsvText.ParseCSV("a,\"b\nc,d\n"));
        Assert.Equal("Malformed CSV: missing closing quote", error.Message);
    }

    [Fact]
    public void Tells_the_line_of_each_record()
    {
        var lines = new List<int>();
        CsvText.ParseCSV("a\r\n\"b\nb\"\n\nc", lines);
        Assert.Equal([1, 2, 4, 5], lines);
    }

    [Fact]
    public void Reads_back_what_it_writes()
    {
        // The small alphabet makes quotes, commas and line ends frequent. A record has at least
        // one cell because a line cannot stand for a record without cells.
        var field = Gen.String[Gen.Char["a牧 0\",\n\r\t\\"], 0, 8];
        field.Array[1, 4].List[0, 5].Sample(records =>
            CsvText.ParseCSV(CsvText.Write(records)).SequenceEqual(records, new RecordComparer()));
    }

    /// <summary>
    /// Arrays compare by reference, so the records need a comparer that looks at their cells.
    /// </summary>
    private sealed class RecordComparer : IEqualityComparer<string[]>
    {
        public bool Equals(string[]? a, string[]? b) => a!.SequenceEqual(b!);

        public int GetHashCode(string[] record) => record.Length;
    }
}
