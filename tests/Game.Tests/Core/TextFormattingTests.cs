/*
 * Checks the helpers that turn values into display text: FastFormatter for placeholders,
 * FontHelper for sprite tags and ColorTools for colours. They are static calls without shared
 * setup, so each test stands alone.
 */
namespace Game.Tests;

public sealed class TextFormattingTests
{
    /// <summary>
    /// One digit is read after a brace and the next character is dropped, so "{12}" gives argument
    /// 1 and a left-over brace. An index without an argument, or no digit, yields nothing.
    /// </summary>
    [Theory]
    [InlineData("{0}/{1}", "3/10")]
    [InlineData("{1}{0}{1}", "10310")]
    [InlineData("a{2}b{x}c{12}d", "abc10}d")]
    [InlineData("plain", "plain")]
    [InlineData("end{", "end")]
    [InlineData("end{0", "end3")]
    [InlineData("", "")]
    public void Fills_placeholders(string format, string expected)
    {
        Assert.Equal(expected, FastFormatter.FastFormat(format, [3, 10]));
        Assert.Equal(expected, FastFormatter.FastFormat(format, ["3", "10"]));
        Assert.Equal(expected, FastFormatter.FastFormat(format, [3f, 10f]));
    }

    [Fact]
    public void Fractions_read_as_they_were_meant()
        => Assert.Equal("0.15 20 -1.5 7", FastFormatter.FastFormat("{0} {1} {2} {3}", [0.15f, 20f, -1.5f, 0.07f * 100]));

    [Fact]
    public void Prices_become_pictures()
        => Assert.Equal("x<sprite=11><sprite=1><sprite=2>.<sprite=5><sprite=10> <sprite=12>", FontHelper.String2FNT("x+12.5% -"));

    [Fact]
    public void Rarities_have_their_colours()
    {
        Assert.Equal(Colour.Parse("#c047ff"), ColorTools.GetRarityTileColor(2, 6));
        Assert.Equal(Colour.Parse("#feed9b"), ColorTools.GetRarityTextColor(3, 7));
        Assert.Equal(Colour.Parse("#02e707"), ColorTools.GetRarityTileColor(2, 3));
        Assert.Equal(Colour.White, ColorTools.GetRarityTextColor(0));
        Assert.Equal(Colour.Black, ColorTools.GetRarityTextColor(9));
        Assert.Equal(Colour.Black, ColorTools.GetHeroShowRarityTitleColor(4));
        // Short forms double each digit: 3 becomes 33 hexadecimal, 51 of 255, an alpha of 0.2.
        // Unreadable text gives white.
        Assert.Equal(new Colour(1, 0, 0, 0.2f), ColorTools.Hex("f003"));
        Assert.Equal(Colour.White, ColorTools.Hex("no colour"));
    }
}
