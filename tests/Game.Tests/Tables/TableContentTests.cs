/*
 * Feeds small CSV files to TableContent and checks what it builds from them: the list of Problems,
 * the joined TextTables and the ScreenTexts. A file is a pair of path and text, and the path
 * decides whether it is read as a table, as texts for tables or as texts for screens. Mistakes are
 * collected as problems with path and line instead of being thrown, so one run can report several.
 * The later tests combine a table with its texts, because the checks of placeholders and numbers
 * need both.
 */
namespace Game.Tests;

public class TableContentTests
{
    private const string TextColumns = "Guid,ZH_CN,ZH_TW,EN_US,FA_IR\nstring,string,string,string,string\n";

    [Theory]
    [InlineData("tables/CsvFunc.csv", "ID,Value\nint,int\n5,abc\n", "3: Value: expected a whole number, not abc")]
    [InlineData("tables/CsvFunc.csv", "ID,Value\nint,int\n5,1\n6,\"2\n7,3\n", "4: Malformed CSV: missing closing quote")]
    [InlineData("tables/CsvFunc.csv", "ID,Value\nint,int\n5,1,\n", "3: 3 cells for 2 columns")]
    [InlineData("tables/CsvFunc.csv", "ID,Value\nint,int\n5,1\n\n", "4: 1 cells for 2 columns")]
    [InlineData("tables/CsvFunc.csv", "ID,Value\nint,int\n5,1\n5,2\n", "4: the id 5 stands twice")]
    [InlineData("tables/CsvFunc.csv", "ID,value\nint,int\n", "1: CsvFunc has no column value")]
    [InlineData("tables/CsvFunc.csv", "ID,Value\nint,float\n", "2: column Value holds int, not float")]
    [InlineData("tables/CsvFunk.csv", "ID\nint\n", "1: no table has this name")]
    [InlineData("tables/CsvReward.csv", "ID,ItemList\nint,int[][]\n5,\"[[1001,5]\"\n", "3: ItemList: expected lists of whole numbers such as [[1001,5],[1002,10]], not [[1001,5]")]
    [InlineData("tables/CsvReward.csv", "ID,ItemList\nint,int[][]\n5,\"[[1001,5]]\"\n", "3: ItemList: CsvItem has no ID 1001")]
    [InlineData("tables/CsvGameStage.csv", "ID,StageTemplate\nint,int\n5,7\n", "3: StageTemplate: CsvLevelWave has no Stage 7")]
    [InlineData("tables/CsvStatue.csv", "ID\nint\n5\n", "3: ID: CsvItem has no ID 5")]
    [InlineData("tables/CsvQuest.csv", "ID,QuestType\nint,int\n5,9\n", "3: QuestType: 9 is no QuestType")]
    [InlineData("tables/CsvBullet.csv", "ID,AttackShape\nint,string\n5,Round\n", "3: AttackShape: Round is no BulletAttackShape")]
    [InlineData("tables/CsvItem.csv", "ID,ShowInUI\nint,bool\n5,perhaps\n", "3: csv bool parse failed, value=perhaps")]
    [InlineData("tables/CsvLevelWave.csv", "ID,Duration,SpawnInterval\nint,int,float\n5,4,4\n6,-1,2\n7,4,4.5\n", "5: no monster comes: SpawnInterval is longer than Duration")]
    [InlineData("tables/CsvCommon.csv", "ID,Desc_L\nint,string\n5,Growth\n", "3: Desc_L: no text in texts/tables is called Growth")]
    [InlineData("texts/tables/a.csv", TextColumns + "Growth,1,2,3,4\n", "3: no table uses the text Growth")]
    [InlineData("texts/CsvLocalizedScript.csv", TextColumns + "k,1,,3,4\n", "3: ZH_TW is empty")]
    [InlineData("texts/screens/shop.csv", TextColumns + "k,1,2,3,\n", "3: FA_IR is empty")]
    [InlineData("texts/CsvLocalizedScript.csv", TextColumns + "k,{0},{0},{1},{0}\n", "3: EN_US does not take the same values as ZH_CN")]
    [InlineData("texts/CsvLocalizedScript.csv", TextColumns + "k,1,2,3,}4\n", "3: FA_IR: a brace does not belong to a place such as {0}")]
    [InlineData("texts/CsvLocalizedScript.csv", TextColumns + "k,1,2,3,4\nk,1,2,3,4\n", "4: the key k stands twice")]
    public void Names_the_place_of_a_mistake(string path, string text, string problem)
    {
        // Tables that are not handed in are reported as missing, which would bury the mistake
        // under test. The rest is compared as a whole list, so a second, unexpected problem fails
        // the test too.
        var problems = new TableContent([(path, text)]).Problems
            .Where(found => found.Message != "the table is missing")
            .Select(found => found.ToString());
        Assert.Equal([$"{path}:{problem}"], problems);
    }

    [Fact]
    public void Misses_a_table()
    {
        Assert.Contains(new ContentProblem("tables/CsvItem.csv", 1, "the table is missing"), new TableContent([]).Problems);
    }

    [Fact]
    public void Gives_every_cell_its_own_text()
    {
        // Two rows share the text Bang, and each gets its own key from table, column and ID, such
        // as CsvTower_Explain_L_21. Row 23 has an empty cell and gets no text. The Chinese comma
        // is no separator, so the written text needs no quotes although the source had them.
        var content = new TableContent(
        [
            ("tables/CsvTower.csv", "ID,Explain_L,ExplainParam\nint,string,float[]\n21,Bang,[3]\n22,Bang,\"[3,4]\"\n23,,\n"),
            ("texts/tables/towers.csv", TextColumns + "Bang,\"砰，{0}\",砰{0},Bang {0},بنگ {0}\n"),
        ]);
        Assert.Equal(
            new TableText("CsvLocalizedTable", TextColumns + "CsvTower_Explain_L_21,砰，{0},砰{0},Bang {0},بنگ {0}\n"
                + "CsvTower_Explain_L_22,砰，{0},砰{0},Bang {0},بنگ {0}\n"),
            Assert.Single(content.TextTables));
        Assert.Contains(new ContentProblem("tables/CsvTower.csv", 4, "Explain_L takes 1 values, ExplainParam has 2"), content.Problems);
    }

    /// <summary>
    /// A percentage may stand in the row as 30 or as the fraction 0.3, so 30% is right for both and
    /// 35% for neither. {1} is wrong because the row has no second value to put there.
    /// </summary>
    [Theory]
    [InlineData("Hits {0}% harder, by 30% or so", 30, true)]
    [InlineData("Hits 30% harder", 0.3, true)]
    [InlineData("Hits 35% harder", 0.3, false)]
    [InlineData("Hits {1}% harder", 30, false)]
    public void Descriptions_of_buffs_name_the_numbers_of_their_rows(string text, double value, bool isRight)
    {
        // The invariant culture writes 0.3 with a point. A culture with a decimal comma would
        // write 0,3 and split the value into two cells.
        TableContent content = new(
        [
            ("tables/CsvBuff.csv", FormattableString.Invariant($"ID,Explain_L,Value_1\nint,string,float\n2,Hard,{value}\n")),
            ("texts/tables/buffs.csv", TextColumns + $"Hard,\"{text}\",\"{text}\",\"{text}\",\"{text}\"\n"),
        ]);
        // The same text stands in four language columns, and a wrong number is reported once for
        // each, hence 4.
        Assert.Equal(isRight ? 0 : 4, content.Problems.Count(static problem => problem.Message.Contains("no value of the row")));
    }

    [Fact]
    public void Texts_of_screens_become_one_table()
    {
        var content = new TableContent(
        [
            ("texts/CsvLocalizedText.csv", TextColumns + "a,1,2,3,4\n"),
            ("texts/screens/shop.csv", TextColumns + "shop.buy,5,6,7,8\n"),
        ]);
        // The two header lines appear once, followed by the rows of CsvLocalizedText and then
        // those of the screen file.
        Assert.Equal(new TableText("CsvLocalizedText", TextColumns + "a,1,2,3,4\nshop.buy,5,6,7,8\n"), content.TextTables[0]);
        // Sorting keeps the check independent of the order in which ScreenTexts gives its keys.
        Assert.Equal(["a", "shop.buy"], content.ScreenTexts.Order());
    }
}
