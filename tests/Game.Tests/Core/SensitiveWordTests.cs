/*
 * Checks the word filter at three levels: SensitiveWordFilter on small lists written into the
 * tests, its shared Instance on real names and sentences, and SensitiveWordMessageSanitizer on a
 * whole object graph. No static service is reset here, because the filters are built from the list
 * they are given or taken from Instance.
 */
namespace Game.Tests;

public sealed class SensitiveWordTests
{
    /// <summary>
    /// Case and separators are ignored in matching, but the mask covers them too: "x-y z" gives
    /// five asterisks. Words that overlap, as "abc" and "bcd" do in "abcd", merge into one mask.
    /// </summary>
    [Theory]
    [InlineData("xyz", "x-y z", "*****")]
    [InlineData("XYZ", "say xyz!", "say ***!")]
    [InlineData("ab", "a long way to b.", "***************.")]
    [InlineData("abc\r\nbcd", "abcd", "****")]
    [InlineData("xyz", "zyx", "zyx")]
    [InlineData("xyz", " .,- ", " .,- ")]
    [InlineData("坏", "一个坏人", "一个*人")]
    public void Masks_from_the_first_to_the_last_character(string list, string text, string expected)
        => Assert.Equal(expected, new SensitiveWordFilter(list).ReplaceSensitiveWords(text));

    /// <summary>
    /// A lone Latin letter or digit, full-width ones included, is no usable word, and neither is
    /// the pair "A B". Three spaced letters are kept, and so is the single Chinese character in the
    /// cases above.
    /// </summary>
    [Theory]
    [InlineData("A", "A", false)]
    [InlineData("7", "7", false)]
    [InlineData("Ｂ", "Ｂ", false)]
    [InlineData("A B", "AB", false)]
    [InlineData("AB", "a b", true)]
    [InlineData("A B C", "abc", true)]
    [InlineData("\n \n...", "any text", false)]
    public void Drops_lines_that_would_match_everywhere(string list, string text, bool found)
        => Assert.Equal(found, new SensitiveWordFilter(list).HasSensitiveWord(text));

    [Fact]
    public void Reports_the_longest_word_at_the_first_place()
    {
        SensitiveWordFilter filter = new("stone\nstonewall\nwall");
        // "stone" and "stonewall" both begin at index 2 and the longer one wins. The 11 is the
        // index of the last character, not a length, and the word comes back in capitals.
        Assert.True(filter.TryGetSensitiveWord("a Stone-Wall", out SensitiveWordMatch match));
        Assert.Equal(new SensitiveWordMatch("STONEWALL", 2, 11), match);
        Assert.True(filter.TryGetSensitiveWord("w.all", out string word));
        Assert.Equal("WALL", word);
        // The whole text is replaced by three asterisks, whatever its length.
        Assert.Equal("***", filter.MaskIfSensitive("wall"));
        Assert.Equal("hill", filter.MaskIfSensitive("hill"));
    }

    private sealed class Letter
    {
        public string Text = "";
        public string? Host;
        public List<string> Lines = [];
        public Dictionary<string, object> More = [];
        public Letter? Reply { get; set; }
        /// <summary>
        /// A tuple is a value type, so a cleaned copy has to be written back into the field.
        /// </summary>
        public (string Name, decimal Price, DateTime Sent) Goods;
    }

    [Fact]
    public void Cleans_whole_messages_but_no_addresses()
    {
        const string Bad = "you motherfucker";
        Letter letter = new() { Text = Bad, Host = Bad, Lines = ["hello", Bad], Goods = (Bad, 1.5m, DateTime.UnixEpoch) };
        letter.More.Add(Bad, Bad);
        // The letter refers to itself, so the walk must notice what it has already visited or it
        // would not end.
        letter.Reply = letter;
        Assert.Same(letter, SensitiveWordMessageSanitizer.Sanitize(letter));
        Assert.Equal("***", letter.Text);
        Assert.Equal(Bad, letter.Host);
        Assert.Equal(["hello", "***"], letter.Lines);
        // Only the value is cleaned; the key stays, or this lookup would fail.
        Assert.Equal("***", letter.More[Bad]);
        Assert.Equal(("***", 1.5m, DateTime.UnixEpoch), letter.Goods);
    }

    /// <summary>
    /// Every name is checked alone and compared together with its result, so that a failure shows
    /// which one it was. Digits, underscores and brackets may stand next to a harmless name, but a
    /// further letter, as in "xNazir" or "Nazirs", makes it count again.
    /// </summary>
    [Theory]
    [InlineData("Fuck FUCKER Bitchy Nazi99 Admin 傻逼 大傻逼啊 客服小王 賤人 عوضی", true)]
    [InlineData("Count Shift Shirt Clock Titan Grape Derick Salute Seaman Animal Friend 妈妈的花 小草莓 花園 کبیر کسری کیوانی جوینده", false)]
    // English
    [InlineData("Fuchsia Frederick Patrick Nick Dick Beatrice Mitchell Pansy Percy Dennis Virginia Regina Hilary Whitney Adrian Damian Nadia", false)]
    [InlineData("Whitmore Hawthorne Nightingale Portman Prentiss Wanamaker Hitchcock Hancock Babcock Penniman Richardson Leonard Titus Wang", false)]
    // Persian, in both letters
    [InlineData("Nazila Nazim Nazir Pooran Nazanin Nazani Nazli Nazari Nazeri Niazi Namazi Shahnaz Golnaz Parvin Pouria Pourhosseini Mohammadamin", false)]
    [InlineData("نازی نازیلا نازنین نظیر ناظم پوران پوریا پوراحمدی نیازی نمازی نظری محمدامین احمدامین عوض معوضی غلامشاهی گیلانشاهی طالشی", false)]
    // Chinese, in both scripts and in Latin letters
    [InlineData("王强 李官明 上官云 管仲 曹操 陈思远 周去非 欧阳娜娜 張偉強 劉德華 陳強 管明遠 上官雲", false)]
    [InlineData("Nanzhi Nianzhi Ninggang Ningguang Fukang Boran Haoran Zhiqiang Xiaopeng Peining Bichang Tianyi Wangshu", false)]
    // A harmless name hides no word beside it, and is one only by itself.
    [InlineData("Nazila99 Nazir_2 (NAZIM)", false)]
    [InlineData("Nazi NazimNazi Nazi-Nazir Na-zi xNazir Nazirs", true)]
    public void Rude_names_are_found_and_harmless_ones_are_not(string names, bool areRude) =>
        Assert.All(names.Split(' '), name => Assert.Equal((name, areRude), (name, SensitiveWordFilter.Instance.HasSensitiveWord(name))));

    /// <summary>
    /// In the last case the harmless name is passed over and the pieces around it join to a listed
    /// word, so the mask runs across the name as well.
    /// </summary>
    [Theory]
    [InlineData("Queen Nazir and Pooran", "Queen Nazir and Pooran")]
    [InlineData("Nazir is a nazi", "Nazir is a ****")]
    [InlineData("Na Nazir zi!", "***********!")]
    public void Messages_may_name_them(string text, string expected) => Assert.Equal(expected, SensitiveWordFilter.Instance.ReplaceSensitiveWords(text));
}
