/*
 * Checks treasure chests in two ways. The first test draws directly from the shipped tables,
 * without a server, and compares the frequencies with the weights of the groups. The second one
 * opens chests as a player does and follows keys, level and price through the replies and pushes.
 */
using MessageStruct;
using Tables;

namespace Server.Tests;

public sealed class ChestTests(RunningServer running) : OnePlayerTests(running)
{
    private static readonly GameContent _content = new(GameServerOptions.DefaultContent, new ConsoleLog());

    [Theory]
    [InlineData(CsvTreasureChest.Gear, 1)]
    [InlineData(CsvTreasureChest.Gear, 18)]
    [InlineData(CsvTreasureChest.Toys, 9)]
    [InlineData(CsvTreasureChest.Statues, 13)]
    public void A_hundred_thousand_chests_hold_what_the_table_says(int type, int level)
    {
        const int openings = 100_000;
        var draw = new ChestDraw(_content.Tables, type);
        var groups = ChestGroup.Of(type, _content.Tables.Find<CsvExp>(level)!, _content.Tables.Rows<CsvItem>());
        var best = groups.Max(group => group.Rarity);
        var second = groups.Where(group => group.Rarity < best).Max(group => group.Rarity);
        var chest = draw.Begin(1);
        Dictionary<(int Tid, int Rarity), int> found = [];
        var (drawn, sinceBest, sinceSecond) = (0, 0, 0);
        for (var i = 0; i < openings; i++)
        {
            (var find, chest) = draw.Open(chest with { Level = level, Exp = 0 });
            sinceBest = find.Rarity == best ? 0 : sinceBest + 1;
            sinceSecond = find.Rarity == second ? 0 : sinceSecond + 1;
            Assert.InRange(sinceBest, 0, 49);
            // A find of the best rarity does not count here: any ten openings in a row must hold
            // one of exactly the second rarity, and any fifty one of the best.
            Assert.InRange(sinceSecond, 0, 9);
            // Promised finds do not follow the weights and would distort the count.
            if (!find.IsPromised)
            {
                drawn++;
                found[(find.Item.ID, find.Rarity)] = found.GetValueOrDefault((find.Item.ID, find.Rarity)) + 1;
            }
        }
        Assert.InRange(drawn, openings / 2, openings);

        var total = groups.Sum(group => group.Weight);
        foreach (var group in groups)
        {
            Assert.NotEmpty(group.Items);
            // With 90,000 drawn, a weight of 5 in 100 and 9 items, 500 of each are expected, and
            // 388 to 612 pass.
            var expected = (double)drawn * group.Weight / total / group.Items.Count;
            foreach (var item in group.Items)
            {
                // Five standard deviations: one test in a million fails for nothing.
                var count = found.GetValueOrDefault((item.ID, group.Rarity));
                Assert.InRange(count, expected - (5 * Math.Sqrt(expected)) - 1, expected + (5 * Math.Sqrt(expected)) + 1);
            }
        }
    }

    [Fact]
    public async Task Keys_pay_for_all_openings_or_for_none()
    {
        Assert.Equal(0, (await Open(2, 10)).ret);
        var chest = (await Open(2, 5)).treasure_infos![0];
        Assert.Equal((2, 1, 1), (chest.level, chest.exp, chest.ad_limit));
        var news = await _player.NextPush<S_To_C_2001>();
        // The refused ten must have taken nothing: this push tells of five items, and new1 is the
        // balance that remains.
        Assert.Equal((5, 950), (news.item!.Count, news.change!.Single().new1));
        Assert.Contains(4101, news.item.Select(static item => item.tid));

        // With its level the price of a missing key rises.
        await Open(2, 1);
        Assert.Equal(950 - 160, (await _player.NextPush<S_To_C_2001>()).change!.Single().new1);
        // The first opening of this kind succeeds and the second is refused, hence 1 and then 0.
        Assert.Equal("10", $"{(await Open(3, 1)).ret}{(await Open(3, 1)).ret}");
    }

    private Task<S_To_C_1017> Open(int cat, int count) =>
        _player.Ask(new C_To_S_1017 { cat = cat, treasure_id = 1001, count = count });
}
