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
            var active = profile.loadout_slots!.Single(slot => slot.is_active);
            Assert.NotNull(content.Tables.Find<CsvGameStage>(profile.stage_info.stage));
            Assert.NotNull(content.Tables.Find<CsvHero>(active.hero_id));
            Assert.NotEqual(0, active.equip_ids![0]);
            Assert.All(active.tower_tids!, tid => Assert.NotNull(content.Tables.Find<CsvTower>(tid - 6000 + 1)));
            Assert.All(profile.equip!, piece => Assert.Contains(piece.buff_id, content.Tables.Find<CsvItem>(piece.tid)!.BonusID!));
            Assert.NotEmpty(profile.ability!);

            int[] owned = [.. profile.item!.Select(item => item.tid), .. profile.tower!.Select(tower => tower.tid), active.hero_id];
            var given = content.GiftCodes.Values.SelectMany(items => items).Select(item => item[0]);
            Assert.All(owned.Concat(given), tid => Assert.NotNull(content.Tables.Find<CsvItem>(tid)));
        }
        folder.Delete(recursive: true);
    }
}
