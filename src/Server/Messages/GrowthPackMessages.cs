using MessageStruct;
using Tables;

namespace Server;

/// <summary>Growth packs: a new toy or friend comes with an offer to let it grow, for a short time.</summary>
internal static class GrowthPackMessages
{
    public static void AddTo(MessageTable table) => table.ForPlayers<C_To_S_1062, S_To_C_1062>((visit, _) => new()
    {
        ret = 1,
        growth_packs = visit.Player.GrowthPacks.OnOffer(visit.Calendar.UnixSeconds).ConvertAll(pack => ForClient(visit, pack)),
    });

    /// <summary>Offers the pack for a tower or hero that the player has just got. Beginners are left in peace.</summary>
    public static void Offer(Visit visit, int tid)
    {
        if (FindPack(visit, tid) is { } pack && IsFarEnough(visit))
        {
            var until = visit.Calendar.UnixSeconds + (visit.Setting(GameFuncId.GrowthPackHours) * 60 * 60);
            visit.Present(pack, ForClient(visit, visit.Player.GrowthPacks.Offer(pack.ID, tid, until)));
        }
    }

    private static MsgGrowthPack ForClient(Visit visit, MsgGrowthPack pack) =>
        pack with { remain_time = visit.Calendar.SecondsForClients(pack.remain_time) };

    /// <summary>The pack whose first thing is of the same kind and rarity.</summary>
    private static CsvShop? FindPack(Visit visit, int tid) => visit.Tables.Rows<CsvShop>().FirstOrDefault(row =>
        row.ShopType == (int)ProductType.GrowthPack
        && visit.Tables.Find<CsvReward>(row.RewardId)?.ItemList?.FirstOrDefault() is [var first, ..]
        && ItemKind.Of(first) == ItemKind.Of(tid)
        && row.Rarity == visit.Tables.Find<CsvItem>(tid)?.RarityType);

    private static bool IsFarEnough(Visit visit) =>
        visit.Player.Campaign.Reached.stage is var stage && StageIds.IsJourney(stage) && stage >= visit.Setting(GameFuncId.GrowthPacksFromStage);
}
