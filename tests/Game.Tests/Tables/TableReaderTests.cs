/*
 * Tests how TableReader turns the cells of a table into typed properties and how TableStore loads
 * and searches the rows. Most tests go through ReadRow, which builds a table with one row, and
 * then look at the property and at the lines in _log. A cell that does not fit costs only its own
 * value and leaves a line in the log. A table whose shape is broken is refused as a whole with a
 * FormatException.
 */
using System.Numerics;

namespace Game.Tests;

public class TableReaderTests
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so the log starts empty and
    /// its lines can be counted.
    /// </summary>
    private readonly RecordingTableLog _log = new();

    /// <summary>
    /// The type name is read without regard to case, and a blank cell counts as 0 without a report.
    /// </summary>
    [Theory]
    [InlineData("INT", "12", 12)]
    [InlineData("int", " ", 0)]
    [InlineData("int", "-3", -3)]
    public void Reads_whole_numbers(string type, string cell, int expected)
    {
        Assert.Equal(expected, ReadRow<CsvTower>("Level", type, cell).Level);
        Assert.Empty(_log.Lines);
    }

    /// <summary>
    /// The fraction is cut towards zero, so -12.9 becomes -12 and not -13. An int cell is stricter:
    /// there 12.5 is an error.
    /// </summary>
    [Theory]
    [InlineData("12.9", 12)]
    [InlineData("-12.9", -12)]
    [InlineData("1e3", 1000)]
    public void Cuts_the_fraction_of_long_cells(string cell, long expected)
    {
        Assert.Equal(expected, ReadRow<CsvExp>("Exp", "long", cell).Exp);
    }

    /// <summary>
    /// Both 否 and off give false, but only off is an unknown word and leaves a warning. Quotes and
    /// spaces around yes are dropped.
    /// </summary>
    [Theory]
    [InlineData("TRUE", true, false)]
    [InlineData("\" yes \"", true, false)]
    [InlineData("是", true, false)]
    [InlineData("否", false, false)]
    [InlineData("off", false, true)]
    public void Reads_words_for_yes_and_no(string cell, bool expected, bool warns)
    {
        Assert.Equal(expected, ReadRow<CsvItem>("ShowInUI", "bool", cell).ShowInUI);
        Assert.Equal(warns ? ["warn: csv bool parse failed, value=off"] : [], _log.Lines);
    }

    [Fact]
    public void Reads_lists_and_pairs()
    {
        Assert.Equal([[1001, 5], [1002, 10]], ReadRow<CsvReward>("ItemList", "int[][]", "[[1001,5],[1002,10]]").ItemList!);
        Assert.Equal([0.5f, 2f], ReadRow<CsvItem>("BuffValue_1", "float[]", "[0.5,2]").BuffValue_1!);
        // Spaces around a bare word are cut, while the quotes in the next case keep the space in
        // "a ".
        Assert.Equal(["ab", "de", "fg"], ReadRow<CsvGuideGroup>("PreGuideKeys", "string[]", "[ab, de ,fg]").PreGuideKeys!);
        Assert.Equal(["a ", "b"], ReadRow<CsvGuideGroup>("PreGuideKeys", "string[]", "[\"a \",\"b\"]").PreGuideKeys!);
        // A vector2 takes the first two numbers and ignores the third, but a single number is an
        // error, as the test below shows.
        Assert.Equal(new Vector2(3, 4), ReadRow<CsvTower>("Size", "vector2", "[3,4,5]").Size);
        // An empty cell gives an empty list, whereas a table without the ItemList column leaves
        // the property null. The Temp column in its place is passed over without a line in the
        // log.
        Assert.Empty(ReadRow<CsvReward>("ItemList", "int[][]", "").ItemList!);
        Assert.Null(ReadRow<CsvReward>("Temp", "int[][]", "[[1]]").ItemList);
        Assert.Empty(_log.Lines);
    }

    /// <summary>
    /// The cases break different rules: 3000000000 is beyond the largest int, 2147483647, Attack is
    /// a float and refuses the column type int, and level fails because column names must match in
    /// case.
    /// </summary>
    [Theory]
    [InlineData("Level", "int", "12.5")]
    [InlineData("Level", "int", "3000000000")]
    [InlineData("Attack", "float", "many")]
    [InlineData("Attack", "int", "3")]
    [InlineData("Size", "vector2", "[3]")]
    [InlineData("Buffs", "int[]", "1,2,3")]
    [InlineData("Buffs", "int[]", "[1.5]")]
    [InlineData("Buffs", "int[]", "[1,2]]")]
    [InlineData("level", "int", "3")]
    public void Reports_a_cell_that_does_not_fit_and_keeps_the_rest(string column, string type, string cell)
    {
        var row = ReadRow<CsvTower>(column, type, cell);
        // The ID before the bad cell is still read as 7, and the property of the bad cell keeps
        // its default, so the row stays usable.
        Assert.Equal((7, 0, 0f, null), (row.ID, row.Level, row.Attack, row.Buffs));
        Assert.StartsWith($"error: csv error :CsvTower, propertyName :{column}  type error type : {type}  value = :{cell}", Assert.Single(_log.Lines));
    }

    // A comma at the end of the lines makes a column without name and type.
    [Theory]
    [InlineData("Level", "int\u200B", "error: unidoe :0069 006E 0074 200B ")]
    [InlineData("", "", "error: unidoe :")]
    public void Reports_an_unknown_type_with_its_characters(string column, string type, string line)
    {
        // The characters come in the second line of the log, as UTF-16 codes in hex. This makes
        // the invisible 200B behind int (0069 006E 0074) visible, while an empty type leaves
        // nothing behind the colon.
        ReadRow<CsvTower>(column, type, "3");
        Assert.Equal(line, _log.Lines[1]);
    }

    /// <summary>
    /// The comma at the end of 7,1, opens a third, empty cell. Rows are counted from the first one
    /// below the two header lines.
    /// </summary>
    [Theory]
    [InlineData("ID,Level\nint,int\n7,1,\n", "CsvTower: row 1 has 3 cells for 2 columns")]
    [InlineData("ID,Level\n", "CsvTower: the two lines with names and types of the columns are missing")]
    public void Names_the_table_that_cannot_be_read(string text, string message)
    {
        var error = Assert.Throws<FormatException>(() => new TableStore(_log).Load([new TableText("CsvTower", text)]));
        Assert.Equal(message, error.Message);
    }

    [Fact]
    public void Finds_the_first_row_of_equal_ids()
    {
        // Loading accepts the double ID 5: Find gives the earlier row, and Rows still holds both
        // in the order of the text. A table that was not loaded answers with null or no rows
        // instead of an exception.
        var store = new TableStore(_log);
        store.Load([new TableText("CsvFunc", "ID,Value\nint,int\n5,1\n6,2\n5,3\n")]);
        Assert.Equal(1, store.Find<CsvFunc>(5)!.Value);
        Assert.Null(store.Find<CsvFunc>(7));
        Assert.Null(store.Find<CsvTower>(5));
        Assert.Equal([1, 2, 3], store.Rows<CsvFunc>().Select(row => row.Value));
        Assert.Empty(store.Rows<CsvTower>());
    }

    private T ReadRow<T>(string column, string type, string cell)
        where T : CsvDataBase
    {
        // These are records as ParseCSV gives them: names, types and one row with the ID 7. The
        // name of T tells the reader which class to fill, so the cast holds.
        List<string[]> records = [["ID", column], ["int", type], ["7", cell]];
        return (T)Assert.Single(new TableReader(_log).CsvToClass(records, typeof(T).Name)!);
    }
}
