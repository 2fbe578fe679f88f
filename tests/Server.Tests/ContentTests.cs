/*
 * Checks the shipped content against itself and against a running server. Some tests look up in
 * the tables what players are given or what is rolled for them; others play stages through a
 * simulated player and compare costs and rewards. Most servers here run on a temporary folder,
 * which can be deleted only after the server and the player are disposed.
 */
using MessageStruct;
using Tables;

namespace Server.Tests;

/// <summary>The game's own content, as players get it.</summary>
public sealed class ContentTests
{
    [Fact]
    public async Task New_player_can_fight_with_what_he_gets()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-");
        using (var server = GameServer.Start(new GameServerOptions { DataFolder = folder.FullName }))
        using (var player = await SimulatedPlayer.Enter(server.Address, "device"))
        {
            var profile = await player.Profile();
            var content = new GameContent(GameServerOptions.DefaultContent, new ConsoleLog());
            // Single also demands that exactly one slot is active.
            var active = profile.loadout_slots!.Single(slot => slot.is_active);
            Assert.NotNull(content.Tables.Find<CsvGameStage>(profile.stage_info.stage));
            Assert.NotNull(content.Tables.Find<CsvHero>(active.hero_id));
            Assert.NotEqual(0, active.equip_ids![0]);
            Assert.All(active.tower_tids!, tid => Assert.NotNull(content.Tables.Find<CsvTower>((int)ItemIds.TowerOf(tid) + 1)));
            // A piece may carry only a buff that its own row in the item table lists.
            Assert.All(profile.equip!, piece => Assert.Contains(piece.buff_id, content.Tables.Find<CsvItem>(piece.tid)!.BonusID!));
            Assert.NotEmpty(profile.ability!);

            int[] owned = [.. profile.item!.Select(item => item.tid), .. profile.tower!.Select(tower => tower.tid), active.hero_id];
            // The first number of each gift is its item id.
            var given = content.GiftCodes.Values.SelectMany(items => items).Select(item => item[0]);
            Assert.All(owned.Concat(given), tid => Assert.NotNull(content.Tables.Find<CsvItem>(tid)));
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Affixes_strengthen_only_towers_that_players_can_have()
    {
        const int ForOneTower = 1004;
        var tables = new GameContent(GameServerOptions.DefaultContent, new ConsoleLog()).Tables;
        // Rolls are random, so a thousand are made and only those with the affix in question are
        // kept.
        var rolls = Enumerable.Range(0, 1000).Select(_ => new Affixes(tables).OfEquipment(rarity: 3)).Where(static roll => roll.Contains(ForOneTower)).ToList();
        // Without this, the check below would pass on an empty list.
        Assert.NotEmpty(rolls);
        // The number that follows the affix in the roll names the item it strengthens, and that
        // item must be a tower.
        Assert.All(rolls, roll => Assert.Equal((int)ItemType.Tower, tables.Find<CsvItem>(roll[roll.IndexOf(ForOneTower) + 1])!.Type));
    }

    [Fact]
    public async Task What_clients_change_in_their_tables_holds_for_the_server_too()
    {
        // The patch sets the energy of stage 1 to 7, and the last assertion expects just this
        // price.
        using var running = RunningServer.With("client-configuration.json", """
            {"ret": 1, "csv_patches": [{"table": "CsvGameStage", "rows": [{"id": 1, "fields": [{"field": "Energy", "value": "7"}]}]}]}
            """);
        using var player = await running.NewPlayer();
        RichPlayer.LetReach(running.Server, player.UserId, stage: 1);
        var before = (await player.Profile()).Count(ItemIds.Stamina);
        var battle = await player.Begin(1);
        await player.Settle(battle.battle_id, step: 1);
        // The balance is compared only after the battle is settled, so it does not matter here
        // whether beginning or settling takes the energy.
        Assert.Equal(before - 7, (await player.Profile()).Count(ItemIds.Stamina));
    }

    [Fact]
    public async Task Way_through_the_valley_leads_over_every_stage_and_each_pays()
    {
        var folder = Directory.CreateTempSubdirectory("meadowguard-");
        using (var server = GameServer.Start(new GameServerOptions { DataFolder = folder.FullName }))
        using (var player = await SimulatedPlayer.Enter(server.Address, "device"))
        {
            var stages = new GameContent(GameServerOptions.DefaultContent, new ConsoleLog()).Tables.Rows<CsvGameStage>().Select(row => row.ID);
            List<int> won = [];
            // Each settled battle names the stage to play next. The way ends when that is the
            // stage just won; at the start the list is empty and yields 0, so 4001 is played in
            // any case.
            for (var at = 4001; won.LastOrDefault() != at;)
            {
                // Entries are topped up before each battle, so that none fails for want of stamina
                // or tickets.
                GiveEntries();
                won.Add(at);
                var battle = await player.Begin(at);
                var end = await player.Settle(battle.battle_id, step: 17, treasure: [.. battle.treasure!.Select(box => box.id)]);
                Assert.True(end is { ret: 1, reward.Length: > 1 }, $"Stage {at}: {MessageJson.Write(end)}");
                await player.Fetch();
                at = end.stage;
            }
            // Resource stages do not lie on the way and are begun with their resource; each pays
            // exactly one reward.
            foreach (var stage in stages.Where(stage => Stages.ResourceOf(stage) > 0).Order())
            {
                GiveEntries();
                won.Add(stage);
                await player.Begin(stage, Stages.ResourceOf(stage));
                var end = await player.Ask(new C_To_S_1031 { step = 17, buff_reward = 2000 });
                Assert.True(end is { ret: 1, reward.Length: 1 }, $"Stage {stage}: {MessageJson.Write(end)}");
            }
            // Both lists are sorted and compared whole, so a stage left out or won twice fails.
            // The challenge is not played here and is added by hand.
            Assert.Equal(stages.Order(), won.Append(StageIds.Challenge).Order());

            // Changes the player's purse on the server directly, without a request.
            void GiveEntries() => server.Change(player.UserId, static visit =>
            {
                visit.Player.Purse.Add(ItemIds.Stamina, 10);
                visit.Player.Purse.Add(ItemIds.GoldTicket, 1);
                visit.Player.Purse.Add(ItemIds.ExpTicket, 1);
            });
        }
        folder.Delete(recursive: true);
    }
}
