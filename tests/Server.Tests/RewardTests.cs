/*
 * Follows rewards from gift codes, letters, attendance, choice boxes and battles into the player's
 * books and the pushes that announce them. The tests share one server but each creates its own
 * player, so a code used by one player does not affect another. Tests that need other rules start
 * a separate server through RunningServer.With. Where the protocol gives no way to set up a state,
 * Server.Change edits the player directly.
 */
using MessageStruct;
using Tables;

namespace Server.Tests;

public sealed class RewardTests(RunningServer running) : IClassFixture<RunningServer>
{
    [Fact]
    public async Task Gift_code_gives_everything_once_and_tells_the_client_how_to_book_it()
    {
        using var player = await running.NewPlayer();
        await player.Profile();
        // Spaces and lower case are accepted: this is the same code as the FEAST that is refused
        // below as already used.
        Assert.Equal(1, (await Redeem(player, " feast ")).ret);

        var push = await player.NextPush<S_To_C_2001>();
        Assert.Equal(1, push.item_flag);
        Assert.Equal([1002, 1002, 1031, 2101, 2101, 6020, 6030, 7002, 12002], push.item!.Select(item => item.tid));
        // Both gifts of 1002 are joined in one change of 150 diamonds, though the item list shows
        // them apart. Equipment, towers, heroes and statues appear in that list only.
        Assert.Equal(
            [(2, 1000L, 1150L), (1031, 0L, 1L)],
            push.change!.Select(change => (change.cat, change.old1!.Value, change.new1!.Value)));
        var sword = push.item![3];
        Assert.Equal((3, 2, 1, 2, true), (sword.num, sword.rarity, sword.buff_id, sword.equip_skill!.Count, sword.is_new));

        var now = await player.Profile();
        Assert.Equal(1150, now.diamond);
        Assert.True(now.item!.Single(item => item.tid == 1031).is_new);
        // The pushed ids must be those in the books, since two pieces of the same kind can be told
        // apart by nothing else here.
        Assert.Equal([sword.id, push.item[4].id], now.scratch!.TakeLast(2).Select(piece => piece.id));
        Assert.Equal([(6010, 1, 40), (6020, 1, 4), (6030, 1, 25)], now.tower!.Select(tower => (tower.tid, tower.level, tower.exp)));
        Assert.Equal((7002, 1, 5, true), Hero(now.hero![1]));
        Assert.Equal((12002, 2, 2), Statue(now.statue![^1]));

        Assert.Equal(3, (await Redeem(player, "FEAST")).ret);
        Assert.Equal(2, (await Redeem(player, "FAMINE")).ret);
        // Compares the whole profile, so a refused code may not change anything at all.
        Assert.Equal(MessageJson.Write(now), MessageJson.Write(await player.Profile()));

        static (int, int, int, bool) Hero(MsgHero hero) => (hero.id, hero.level, hero.exp, hero.is_new);
        static (int, int, int) Statue(Statue statue) => (statue.tid, statue.rarity, statue.statue_skill!.Count);
    }

    [Fact]
    public async Task A_letter_without_words_keeps_nobody_out()
    {
        using var other = RunningServer.With("letters.csv", "Name,Days,Stages,ItemList\nforgotten,0,0,[]\n");
        using var player = await other.NewPlayer();
        // With no text for its name the letter is still delivered, titled by its key.
        Assert.Equal("letter.forgotten", Assert.Single((await player.Profile()).email!).title);
    }

    /// <summary>Everybody gets such a gift with his first profile, without which nobody can play.</summary>
    [Theory]
    [InlineData("letters.csv", "Name,Days,Stages,ItemList\nwelcome,0,0,\"[[1002,5]]\"\n", new[] { 5, 0 })]
    [InlineData("tables/CsvReward.csv", "ID,ItemList\nint,int[][]\n71,\"[[1002,5]]\"\n91,\"[[1002,5]]\"\n", new[] { 5, 5 })]
    public async Task A_gift_needs_no_rarity(string file, string text, int[] counts)
    {
        using var other = RunningServer.With(file, text);
        using var player = await other.NewPlayer();
        var profile = await player.Profile();
        var hen = await player.Ask(new C_To_S_1037 { cat = 1 });
        // Attendance adds exactly one number, letters and the hen as many as they have gifts. So
        // 5, 0 means one gift by letter, an attendance day without a reward and nothing from the
        // hen.
        int[] gifts =
        [
            .. profile.email!.SelectMany(static letter => letter.reward_item!).Select(static gift => (int)gift.num),
            profile.attendance_normal![0].num,
            .. hen.reward_list!.Select(static gift => gift.num),
        ];
        Assert.Equal(counts, gifts);
    }

    [Fact]
    public async Task Nobody_gets_pieces_of_a_tower_that_cannot_grow_while_another_one_can()
    {
        using var player = await running.NewPlayer();
        running.Server.Change(player.UserId, static visit =>
        {
            // The only two common ones.
            const int Grown = 6010;
            const int Other = 6020;
            // Read before the gift, so that the check holds whatever number of pieces a new player
            // starts with.
            var pieces = visit.Player.Towers.Find(Other)!.Value.Exp;
            Grow(Grown);
            visit.Give(Grown, 1, rarity: 0);
            Assert.Equal((0, pieces + 1), (visit.Player.Towers.Find(Grown)!.Value.Exp, visit.Player.Towers.Find(Other)!.Value.Exp));
            Grow(Other);
            // With both towers at their highest level there is nothing better to give, so the
            // asked one is kept.
            Assert.Equal(Grown, visit.UsefulFor(Grown));

            void Grow(int tower) => visit.Player.Towers.Save(new(tower, visit.Tables.HighestTowerLevel(tower), Exp: 0, IsNew: false));
        });
    }

    [Fact]
    public async Task Choice_box_gives_one_of_its_rewards()
    {
        using var player = await running.NewPlayer();
        var use = new C_To_S_1039 { tid = 1031, reward_id = 1 };
        Assert.Equal(0, (await player.Ask(use)).ret);
        await Redeem(player, "FEAST");
        // A choice the box does not have is refused without using up the box; otherwise the next
        // line would fail.
        Assert.Equal(0, (await player.Ask(use with { reward_id = 2 })).ret);
        Assert.Equal(1, (await player.Ask(use)).ret);

        var now = await player.Profile();
        // 1000 at the start, 150 from the code and 7 from the box. The emptied box stays in the
        // list with 0.
        Assert.Equal((1157, 0), (now.diamond, now.item!.Single(item => item.tid == 1031).num));
    }

    [Fact]
    public async Task End_of_a_battle_always_opens_the_reward_screen()
    {
        using var player = await running.NewPlayer();
        // No battle was fought, so there is nothing to give, yet the push must come with its flag
        // set and an empty list.
        Assert.Equal(1, (await player.Ask(new C_To_S_1020())).ret);
        var push = await player.NextPush<S_To_C_2001>();
        Assert.Equal(1, push.item_flag);
        Assert.Empty(push.item!);
    }

    private static Task<S_To_C_1036> Redeem(SimulatedPlayer player, string code) =>
        player.Ask(new C_To_S_1036 { cdk = code });
}
