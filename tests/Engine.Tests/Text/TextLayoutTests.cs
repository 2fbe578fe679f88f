/*
 * Checks how the shaper breaks, shrinks, styles and orders text. Each test calls Lay, which fills
 * the one shared layout, and then reads it back. Lines gives the characters in the order they were
 * written, Seen in the order they stand from left to right, so the two differ for Persian. Another
 * Lay replaces the result, so what is to be compared must be copied before it.
 */
namespace Engine.Tests;

public sealed class TextLayoutTests
{
    private readonly World _world = new(new ManualTime());
    private readonly TextLayout _layout = new();

    /// <summary>
    /// By default MinSize equals Size, so nothing shrinks, and the box has no practical limit, so
    /// lines end only at line feeds. Tags are always read.
    /// </summary>
    private void Lay(string text, float width = float.MaxValue, float height = float.MaxValue, float minSize = 20, bool rightToLeft = false, bool even = false)
    {
        _world.Fonts.Shaper.Lay(text, new TextSettings
        {
            Size = 20,
            MinSize = minSize,
            Width = width,
            Height = height,
            Wrap = true,
            Even = even,
            Tags = true,
            RightToLeft = rightToLeft,
        }, _layout);
    }

    /// <summary>
    /// Only the first LineCount entries belong to the present text. EndCharacter is exclusive and
    /// comes after trailing blanks and the line feed, which therefore show up in the expected
    /// strings.
    /// </summary>
    private string[] Lines() =>
        [.. _layout.Lines.Take(_layout.LineCount).Select(line => new string(_layout.Characters[line.FirstCharacter..line.EndCharacter]))];

    /// <summary>The characters as the eye meets them from left to right.</summary>
    private string Seen() => string.Concat(_layout.Glyphs.Take(_layout.GlyphCount).Select(glyph => _layout.Characters[glyph.Character]));

    /// <summary>
    /// A Chinese character is about 20 wide here, so a width of 85 holds four. A comma may not
    /// begin a line and takes the character before it along; an opening bracket may not end one.
    /// Numbers stay whole, and blanks at the end may stick out of the box.
    /// </summary>
    [Theory]
    [InlineData("Claim all rewards now", 130, "Claim all |rewards now")]
    [InlineData("first\nsecond line", 1000, "first\n|second line")]
    [InlineData("一二三四五六七", 85, "一二三四|五六七")]
    [InlineData("一二三四，五六七", 85, "一二三|四，五六|七")]
    [InlineData("一二三「四五」", 85, "一二三|「四五」")]
    [InlineData("获得 1,250 金币", 62, "获得 |1,250 |金币")]
    [InlineData("blank at the end     ", 155, "blank at the end     ")]
    public void Lines_end_where_the_language_allows_it(string text, float width, string wanted)
    {
        Lay(text, width);
        Assert.Equal(wanted, string.Join('|', Lines()));
    }

    [Theory]
    [InlineData("提高攻击力和生命", 85, "提高|攻击力和|生命")]
    [InlineData("一二攻击力", 85, "一二|攻击力")]
    [InlineData("攻击力", 45, "攻击|力")]
    [InlineData("一二攻击+10%生命", 105, "一二|攻击+10%|生命")]
    [InlineData("一二三四10秒", 105, "一二三四|10秒")]
    [InlineData("一二三四第1关", 105, "一二三四|第1关")]
    [InlineData("一二三生命的三成", 105, "一二三|生命的三成")]
    public void Words_stay_whole_where_there_is_room_for_them(string text, float width, string wanted)
    {
        // The words must be set before Lay. With 攻击 and 攻击力 both listed, the longer one counts:
        // 一二攻击力 needs about 100 of the 85, so the line ends before 攻击力. In a width of 45 the word
        // has no room even alone and is split after all.
        _world.Fonts.WholeWords = new("攻击", "攻击力", "生命");
        Lay(text, width);
        Assert.Equal(wanted, string.Join('|', Lines()));
    }

    /// <summary>
    /// A width of 125 holds six Chinese characters and would leave the seventh alone; evened out,
    /// they stand four to three. A line feed is kept as it is, and a text that fits gets no further
    /// breaks.
    /// </summary>
    [Theory]
    [InlineData("Please start the game again", 240, "Please start |the game again")]
    [InlineData("一二三四五六七", 125, "一二三四|五六七")]
    [InlineData("no\nreason to break", 1000, "no\n|reason to break")]
    public void Even_lines_leave_no_word_alone(string text, float width, string wanted)
    {
        Lay(text, width, even: true);
        Assert.Equal(wanted, string.Join('|', Lines()));
    }

    [Fact]
    public void A_long_text_first_wraps_then_shrinks_and_never_loses_a_letter()
    {
        Lay("Claim all rewards now", width: 130, height: 60, minSize: 15);
        // At full size two lines fit into the height of 60, so wrapping is enough and the size
        // stays 20.
        Assert.Equal((2, 20f), (_layout.LineCount, _layout.Size));

        Lay("Claim all rewards now", width: 120, height: 40, minSize: 10);
        Assert.InRange(_layout.Size, 10, 19);
        // Width and Height are measured in units of the text size, so they have to be multiplied
        // by Size to be compared with the box.
        Assert.True(_layout.Width * _layout.Size <= 120);
        Assert.True(_layout.LineCount == 1 || _layout.Height * _layout.Size <= 40);

        // There is no room for a second line, so a number is not torn apart.
        Lay("1,250,000,000", width: 30, height: 20, minSize: 15);
        Assert.Equal((1, 15f), (_layout.LineCount, _layout.Size));
        Assert.Equal("1,250,000,000", Seen());

        // This word is wider than the box even at the smallest size, but here the height allows
        // more lines, so it is broken inside.
        Lay("Donaudampfschifffahrtsgesellschaft", width: 100, height: 200, minSize: 15);
        Assert.True(_layout.LineCount > 1);
        Assert.True(_layout.Width * _layout.Size <= 100);
    }

    /// <summary>
    /// What is no known tag stays in the text as written: a lone &lt;, sprite 13, a colour that
    /// can't be read, a tag without its end. A closing tag that closes nothing still disappears.
    /// Sprites 12, 3, 0 and 10 turn into the characters -, 3, 0 and %.
    /// </summary>
    [Theory]
    [InlineData("<color=#ff0000>a</color>b", "ab")]
    [InlineData("3 < 5 and 7 > 5", "3 < 5 and 7 > 5")]
    [InlineData("<size=24>a</size><b>b</b><i>c</i><alpha=#80>d<link=\"x\">e</link>", "abcde")]
    [InlineData("<sprite=12><sprite=3><sprite=0><sprite=10>", "-30%")]
    [InlineData("<sprite=13><color=nothing><colour=#fff>", "<sprite=13><color=nothing><colour=#fff>")]
    [InlineData("</color></b>open <b", "open <b")]
    public void Known_tags_leave_the_text(string text, string wanted)
    {
        Lay(text);
        Assert.Equal(wanted, new string(_layout.Characters, 0, _layout.CharacterCount));
    }

    [Fact]
    public void Tags_hold_until_they_end_or_the_next_one_comes()
    {
        Lay("<color=#ff0000>r<color=#00ff00>g</color>r<alpha=#00>r</color>-<size=+10>b<size=10>s");
        // StyleOf leads from a character to its entry in Styles. The seven characters are r, g, r,
        // r, -, b and s. Ending green returns to red, while alpha 0 has no closing tag and holds
        // to the end. Sizes are ratios to 20: +10 gives 30 / 20 = 1.5, and a plain 10 gives 0.5.
        var styles = Enumerable.Range(0, 7).Select(i => _layout.Styles[_layout.StyleOf[i]]).ToArray();
        var red = new Colour(1, 0, 0);
        Assert.Equal([red, new Colour(0, 1, 0), red, red, null, null, null], styles.Select(style => style.Colour));
        Assert.Equal([1, 1, 1, 0, 0, 0, 0], styles.Select(style => style.Alpha));
        Assert.Equal([1, 1, 1, 1, 1, 1.5f, 0.5f], styles.Select(style => style.Size));
    }

    [Fact]
    public void Persian_letters_join_across_a_change_of_colour()
    {
        Lay("سلام", rightToLeft: true);
        // The array is needed because the next Lay refills the same layout; a lazy query would
        // compare the new glyphs with themselves.
        var plain = _layout.Glyphs.Take(_layout.GlyphCount).Select(glyph => glyph.Cell).ToArray();
        Lay("س<color=#ff0000>ل</color>ام", rightToLeft: true);
        Assert.Equal(plain, _layout.Glyphs.Take(_layout.GlyphCount).Select(glyph => glyph.Cell));
        Lay("س ل ا م", rightToLeft: true);
        Assert.NotEqual(plain.Length, _layout.GlyphCount);
    }

    /// <summary>
    /// The expected strings are read from left to right, so Persian words appear reversed and the
    /// sentence begins at the right. Signs, percent, currency, ranges and fractions stay with their
    /// number, while a comma after a number belongs to the sentence and stands to its left.
    /// </summary>
    [Theory]
    [InlineData("گنج 12/30 تا", true, "ات 12/30 جنگ")]
    [InlineData("گنج +20% تا -3.5 گنج", true, "جنگ -3.5 ات +20% جنگ")]
    [InlineData("گنج 3-10 تا $4.99 ×2", true, "×2 $4.99 ات 3-10 جنگ")]
    [InlineData("12، گنج", true, "جنگ ،12")]
    [InlineData("گنج 1، 2 تا (60%، 10%)", true, ")10% ،60%( ات 2 ،1 جنگ")]
    // Marks without a width keep a foreign price as it is written.
    [InlineData("گنج \u20664.99 €\u2069 تا", true, "ات \u20694.99 €\u2066 جنگ")]
    [InlineData("Lv 3 گنج", false, "Lv 3 جنگ")]
    // Brackets turn with the sentence around them; their glyphs are mirrored.
    [InlineData("گنج (Laser 7)", true, ")Laser 7( جنگ")]
    public void Numbers_and_latin_words_keep_their_direction(string text, bool rightToLeft, string seen)
    {
        Lay(text, rightToLeft: rightToLeft);
        Assert.Equal(seen, Seen());
    }

    [Fact]
    public void Each_line_of_a_wrapped_persian_text_begins_at_its_right()
    {
        Lay("یک دو سه چهار پنج", width: 60, rightToLeft: true);
        Assert.True(_layout.LineCount > 1);
        for (var i = 0; i < _layout.LineCount; i++)
        {
            // Glyphs of a line are stored from left to right, so the last one is the rightmost and
            // must show the character that the line begins with.
            Assert.Equal(_layout.Lines[i].FirstCharacter, _layout.GlyphsOf(i)[^1].Character);
        }
    }

    [Fact]
    public void The_caret_stands_between_characters_even_within_one_glyph()
    {
        Lay("ab");
        Assert.Equal(0, _layout.CaretBefore(0));
        Assert.Equal(_layout.Width, _layout.CaretBefore(2), 0.001f);

        // Lam and alef share a glyph; the text runs to the left.
        Lay("لا", rightToLeft: true);
        Assert.Equal(1, _layout.GlyphCount);
        // Two characters have three caret places. In a text running to the left, place 0 is at the
        // full width and place 2 at zero; the place between the two letters halves their common
        // glyph.
        Assert.Equal([1, 0.5f, 0], Enumerable.Range(0, 3).Select(i => _layout.CaretBefore(i) / _layout.Width));
    }

    /// <summary>
    /// Runes are used because a picture such as 😀 takes two chars. The face chosen for each must
    /// really contain it, in normal and in heavy text.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Little_pictures_have_glyphs(bool heavy) =>
        Assert.All("😀❤🌼".EnumerateRunes(), rune => Assert.True(_world.Fonts.FaceFor(rune.Value, heavy, null).Has(rune.Value)));

    [Fact]
    public void A_missing_font_says_what_to_do()
    {
        // Making the set with a missing folder has to succeed; only asking for a face fails, with
        // a message that names the place to look.
        var fonts = new FontSet(_world, Path.Combine(Path.GetTempPath(), "no-fonts-here"));
        Assert.Contains("tools/fonts", Assert.Throws<FileNotFoundException>(() => fonts.Face(0)).Message);
    }
}
