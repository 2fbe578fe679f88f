using MessageStruct;
using Tables;

namespace Server;

/// <summary>Placing, upgrading, selling, reforging and crafting statues.</summary>
internal static class StatueMessages
{
    private const int HighestRarity = 8;

    /// <summary>Each time a statue has gained so many levels, one of its affixes grows.</summary>
    private const int LevelsPerRaise = 3;

    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1035, S_To_C_1035>(1035, Act);
        table.ForPlayers<C_To_S_1045, S_To_C_1045>(1045, Craft);
    }

    private static S_To_C_1035 Act(Visit visit, C_To_S_1035 request)
    {
        if (request.cat == StatueChange.StatueSellAll)
        {
            SellUpTo(visit, request.rarity);
            return new S_To_C_1035 { ret = 1 };
        }

        var statue = visit.Player.Statues.Find(request.id) ?? throw new Refusal("not_owned");
        switch (request.cat)
        {
            case StatueChange.StatueEquip:
                Place(visit.Player, statue.id);
                break;
            case StatueChange.StatueCancelEquip when visit.Player.Loadouts.Active().statue_id == statue.id:
                Place(visit.Player, 0);
                break;
            case StatueChange.StatueUpgrade:
                Upgrade(visit, ref statue, levels: 1);
                break;
            case StatueChange.StatueUpgradeThree:
                Upgrade(visit, ref statue, levels: 3);
                break;
            case StatueChange.StatueSell:
                Sell(visit, statue);
                return new S_To_C_1035 { ret = 1 };
            case StatueChange.StatueDirectReforge:
                visit.Player.Purse.Pay(ItemIds.StatueReforgeStone, 1);
                statue.statue_skill = visit.Affixes.Reforged(statue);
                break;
            case StatueChange.StatueSuperiorReforge:
                visit.Player.Purse.Pay(ItemIds.SuperiorStatueReforgeStone, 1);
                statue.preview_skill = visit.Affixes.Reforged(statue);
                break;
            case StatueChange.StatueSelectReforge:
                var preview = statue.preview_skill ?? throw new Refusal("not_possible");
                statue.statue_skill = request.is_change ? preview : statue.statue_skill;
                statue.preview_skill = null;
                break;
            default:
                throw new Refusal("not_possible");
        }
        visit.Player.Statues.Save(statue);
        statue.pos = visit.Player.Loadouts.Active().statue_id == statue.id ? 1 : 0;
        return new S_To_C_1035 { ret = 1, statue = statue };
    }

    private static void Place(Player player, int id) => player.Loadouts.Save(player.Loadouts.Active() with { statue_id = id });

    private static void Upgrade(Visit visit, ref Statue statue, int levels)
    {
        var row = visit.Tables.Find<CsvStatue>(statue.tid) ?? throw new Refusal("not_possible");
        if (statue.level + levels > row.Level.OfRarity(statue.rarity))
        {
            throw new Refusal("highest_level");
        }
        for (var i = 0; i < levels; i++)
        {
            statue.level++;
            visit.Player.Purse.Pay(ItemIds.Diamond, (long)row.UpgradeCoins.OfRarity(statue.rarity) * statue.level);
            if (statue.level % LevelsPerRaise == 0 && statue.statue_skill is { Count: > 0 } skills)
            {
                var grown = Random.Shared.Next(skills.Count);
                skills[grown] = visit.Affixes.Raised(skills[grown], statue.rarity);
            }
        }
    }

    /// <summary>Pays the base price and half of what the levels cost.</summary>
    private static void Sell(Visit visit, in Statue statue)
    {
        var row = visit.Tables.Find<CsvStatue>(statue.tid) ?? throw new Refusal("not_possible");
        var price = row.SellingPrice.OfRarity(statue.rarity);
        if (price <= 0)
        {
            throw new Refusal("not_possible");
        }
        visit.Player.Purse.Add(ItemIds.Diamond, HalfOfLevels(row, statue) + price);
        visit.Player.Statues.Remove(statue.id);
        visit.Player.Loadouts.ReplaceStatue(statue.id, 0);
    }

    /// <summary>What comes back of the diamonds that the levels cost.</summary>
    private static long HalfOfLevels(CsvStatue row, in Statue statue) =>
        row.UpgradeCoins.OfRarity(statue.rarity) * (long)statue.level * (statue.level + 1) / 4;

    private static void SellUpTo(Visit visit, int rarity)
    {
        var placed = visit.Player.Loadouts.List().Select(static slot => slot.statue_id).ToHashSet();
        foreach (var statue in visit.Player.Statues.List().Where(statue => statue.rarity <= rarity && !placed.Contains(statue.id)))
        {
            Sell(visit, statue);
        }
    }

    /// <summary>The new statue stands where one of the four stood.</summary>
    private static S_To_C_1045 Craft(Visit visit, C_To_S_1045 request)
    {
        var back = 0L;
        foreach (var craft in request.crafts ?? throw new Refusal("not_possible"))
        {
            var used = Array.ConvertAll(
                [craft.main_msg_id, craft.statue1_msg_id, craft.statue2_msg_id, craft.statue3_msg_id], id => Take(visit.Player, id));
            var main = used[0];
            if (main.rarity >= HighestRarity || !Array.TrueForAll(used, statue => (statue.tid, statue.rarity) == (main.tid, main.rarity)))
            {
                throw new Refusal("not_possible");
            }
            var placed = visit.Player.Loadouts.List().OrderByDescending(static slot => slot.is_active).Select(static slot => slot.statue_id)
                .FirstOrDefault(id => Array.Exists(used, statue => statue.id == id));
            visit.Give(main.tid, count: 0, main.rarity + 1, statueId: placed);
            foreach (var statue in used)
            {
                visit.Player.Loadouts.ReplaceStatue(statue.id, placed);
                back += visit.Tables.Find<CsvStatue>(statue.tid) is { } row ? HalfOfLevels(row, statue) : 0;
            }
            visit.Did(QuestCondition.StatueMade);
        }
        if (back > 0)
        {
            visit.Give(ItemIds.Diamond, (int)back, rarity: 0);
        }
        return new S_To_C_1045 { ret = 1 };
    }

    /// <summary>Takes a statue away for good. A second mention of the same one finds nothing.</summary>
    private static Statue Take(Player player, int id)
    {
        var statue = player.Statues.Find(id) ?? throw new Refusal("not_owned");
        player.Statues.Remove(id);
        return statue;
    }
}
