/*
 * Checks how the extra properties of equipment and statues are written into the lines of a popup.
 * The constructor loads the templates, registers a tower picture and builds a column of four
 * lines, from which FindLines gets the items that the display methods fill. Tests call
 * AffixDisplayRule.ShowEquipment or ShowStatue on these lines and compare Shown, or measure where
 * the tower's picture lies. The formatting of explanations is checked separately.
 */
using System.Numerics;
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class AffixTests
{
    private readonly UiScene _scene = new();
    private readonly SceneObject _column;
    private readonly List<AffixItem> _lines;

    public AffixTests()
    {
        TestTables.Load(
            ("CsvBaseValueTemplate", """
                ID,Name_L,BaseValue,QualityBonus
                int,string,float,int[]
                5,Attack +{0}%,10,"[1,2,3]"
                6,Health +{0},10,"[10,20,30]"
                1004,{0} attack +{1}%,0,"[4,5,6]"
                """),
            ("CsvItem", "ID,Name_L\nint,string\n6010,Cannon\n"));
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Common).SetAsset(_scene.Read("UiTowerItem_6010", "<Object/>"));
        const string Line = """
            <Object>
              <Object name="lock"><Object name="locked"/><Object name="open"/><Object name="raised"><Label/></Object></Object>
              <Object name="text"><Label/></Object><Object name="tower"/>
            </Object>
            """;
        _column = _scene.Read("column", $"<Object>{Line}{Line}{Line}{Line}</Object>").Make(_scene.Canvas.Object);
        _lines = AffixDisplayRule.FindLines(_column);
    }

    [Fact]
    public void An_explanation_needs_a_value_for_each_of_its_places()
    {
        // Values may come in any order and may be more than the text uses. With too few,
        // UiInventoryTips throws, while UiEquipmentContrastItem writes 0 in every place, even
        // where a value was given.
        Assert.Equal("Hits 2 times for 1.5", UiInventoryTips.FormatWithFloatArray("Hits {1} times for {0}", [1.5f, 2]));
        Assert.Equal("Nothing", UiInventoryTips.FormatWithFloatArray("Nothing", [1]));
        Assert.Throws<ArgumentException>(static () => UiInventoryTips.FormatWithFloatArray("{0} and {1}", [7]));
        Assert.Equal("0 and 0", UiEquipmentContrastItem.FormatWithFloatArray("{0} and {1}", [7]));
    }

    /// <summary>The lines shown: an empty place as "-", a tower's picture as "*", the level of a statue's affix in front.</summary>
    private string Shown => string.Join(" | ", _column.Children.Where(line => line.ActiveSelf).Select(line =>
    {
        var level = line.Find("lock/raised") is { ActiveSelf: true } mark ? mark.Get<Label>()!.Text + ": " : "";
        var text = line.Find("text")!.Get<Label>()!.Text;
        return level + (text.Length == 0 ? "-" : text) + (line.Find("tower")!.ActiveSelf ? "*" : "");
    }));

    /// <summary>
    /// Rarity 2 takes the second QualityBonus, so 1004 gives 5 and 6 gives 20. Affix 1004 uses up
    /// the id behind it as its tower. The unknown 99 takes no line, and a fourth affix is dropped.
    /// </summary>
    [Theory]
    [InlineData(new int[] { }, "- | - | -")]
    [InlineData(new[] { 1004, 6010, 6 }, "(     Cannon) attack +5%* | Health +20 | -")]
    [InlineData(new[] { 99, 5, 6, 5, 6 }, "Attack +2% | Health +20 | Attack +2%")]
    public void Equipment_shows_three_affixes_some_of_them_for_one_tower(int[] affixes, string expected)
    {
        AffixDisplayRule.ShowEquipment(_lines, [.. affixes], rarity: 2);
        Assert.Equal(expected, Shown);
        // The same lines are filled again, so old texts and tower pictures must be cleared.
        AffixDisplayRule.ShowEquipment(_lines, null, 1);
        Assert.Equal("- | - | -", Shown);
    }

    /// <summary>
    /// The two widths try the text with and without much room, and the Persian wording runs from
    /// right to left.
    /// </summary>
    [Theory]
    [InlineData("{0} attack +{1}%", 400)]
    [InlineData("{0} attack +{1}%", 190)]
    [InlineData("حملهٔ {0} +{1}%", 400)]
    [InlineData("حملهٔ {0} +{1}%", 190)]
    public void A_towers_picture_fills_the_gap_before_its_name(string words, float width)
    {
        TestTables.Load(("CsvBaseValueTemplate", $"ID,Name_L,QualityBonus\nint,string,int[]\n1004,{words},[4]\n"));
        var text = _column.Children[0].Find("text")!;
        var label = text.Get<Label>()!;
        label.Align = TextAlign.Start;
        label.Size = 20;
        // The wording that starts with a placeholder is the left-to-right one.
        label.RightToLeft = words[0] != '{';
        text.Box!.Size = new Vector2(width, 60);
        // A popup has no size yet when it is filled.
        _column.Scale = Vector2.Zero;
        AffixDisplayRule.ShowEquipment(_lines, [1004, 6010], rarity: 1);
        var bracket = label.PlaceOf(label.Text.IndexOf('(')).Centre;
        var name = label.PlaceOf(label.Text.IndexOf('C')).Centre;
        var picture = _column.Children[0].Find("tower")!.Position - text.Position;
        // The bracket may lie on either side of the name depending on direction, hence Min and
        // Max. The picture must keep 5 units from both centres and stay on the bracket's line.
        Assert.InRange(picture.X, Math.Min(bracket.X, name.X) + 5, Math.Max(bracket.X, name.X) - 5);
        Assert.Equal(bracket.Y, picture.Y, 0.01f);
    }

    [Fact]
    public void A_statue_tells_how_its_affixes_have_grown()
    {
        AffixDisplayRule.ShowStatue(_column, _lines,
        [
            new StatueSkill { skill_id = 6, up_count = 2, up_random_value = [2, 1.5f] },
            new StatueSkill { skill_id = 5, up_count = 3, up_random_value = [2.5f, 1, 1] },
            new StatueSkill { skill_id = 6, up_count = 1, up_random_value = [0.25f] },
            default,
        ]);
        // Each step adds the base of 10 plus its random part. For the first skill that is 10 + 2 =
        // 12, then 10 + 1.5 = 11.5, together 23.5. The brackets hold the first step and the sum of
        // the later ones, and are left out after a single step. 10.25 is shown as 10.3, and an
        // empty skill leaves its line blank.
        Assert.Equal(
            "2: Health +23.5<color=#02E707>[12+11.5]</color> | 3: Attack +34.5%<color=#02E707>[12.5%+22%]</color> | 1: Health +10.3 | -", Shown);
    }
}
