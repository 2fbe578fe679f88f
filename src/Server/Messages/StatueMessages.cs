/*
 * Carries out what players do with their statues. Act finds one statue, changes it according to
 * the category, saves it and sends it back; selling leaves early because nothing remains to be
 * saved. Craft turns four equal statues into one of the next rarity. Whatever leaves the player's
 * hands goes through Remove, which also clears it from the line-ups, so that none of them names a
 * statue that is gone.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Placing, upgrading, selling, reforging and crafting statues.</summary>
internal static class StatueMessages
{
    /// <summary>
    /// A statue of this rarity cannot go into crafting, as the result would be one higher; 7 is the
    /// last that can.
    /// </summary>
    private const int HighestRarity = 8;

    /// <summary>Each time a statue has gained so many levels, one of its affixes grows.</summary>
    private const int LevelsPerRaise = 3;

    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1035, S_To_C_1035>(Act);
        table.ForPlayers<C_To_S_1045, S_To_C_1045>(Craft);
    }

    private static S_To_C_1035 Act(Visit visit, C_To_S_1035 request)
    {
        // Comes before the search below, since this request names a rarity and no single statue.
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
            // Taking off a statue that is not in the active line-up does not match and is refused.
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
                // Going on to Save would write a statue that was just removed.
                return new S_To_C_1035 { ret = 1 };
            case StatueChange.StatueDirectReforge:
                visit.Player.Purse.Pay(ItemIds.StatueReforgeStone, 1);
                statue.statue_skill = visit.Affixes.Reforged(statue);
                break;
            case StatueChange.StatueSuperiorReforge:
                visit.Player.Purse.Pay(ItemIds.SuperiorStatueReforgeStone, 1);
                // The affixes in use stay until the player decides. Another superior reforge
                // replaces the offer.
                statue.preview_skill = visit.Affixes.Reforged(statue);
                break;
            case StatueChange.StatueSelectReforge:
                // Either answer clears the offer, so it can be decided only once; without an offer
                // there is nothing to decide.
                var preview = statue.preview_skill ?? throw new Refusal("not_possible");
                statue.statue_skill = request.is_change ? preview : statue.statue_skill;
                statue.preview_skill = null;
                break;
            default:
                throw new Refusal("not_possible");
        }
        visit.Player.Statues.Save(statue);
        // Set after saving, for the reply only, and read after Place, so a statue just equipped
        // already shows 1.
        statue.pos = visit.Player.Loadouts.Active().statue_id == statue.id ? 1 : 0;
        return new S_To_C_1035 { ret = 1, statue = statue };
    }

    /// <summary>
    /// Only the active line-up changes; 0 stands for no statue.
    /// </summary>
    private static void Place(Player player, int id) => player.Loadouts.Save(player.Loadouts.Active() with { statue_id = id });

    private static void Upgrade(Visit visit, ref Statue statue, int levels)
    {
        var row = visit.Tables.Find<CsvStatue>(statue.tid) ?? throw new Refusal("not_possible");
        // All levels have to fit before any is paid: at level 18 of 20, an upgrade by three is
        // refused as a whole.
        if (statue.level + levels > row.Level.OfRarity(statue.rarity))
        {
            throw new Refusal("highest_level");
        }
        for (var i = 0; i < levels; i++)
        {
            // Raised before paying, because the price depends on the new level. From level 2,
            // three levels at 100 coins cost 300, 400 and 500.
            statue.level++;
            visit.Player.Purse.Pay(ItemIds.Diamond, (long)row.UpgradeCoins.OfRarity(statue.rarity) * statue.level);
            // Levels 3, 6, 9 and so on raise an affix picked at random, so three levels at once
            // always include exactly one raise.
            if (statue.level % LevelsPerRaise == 0 && statue.statue_skill is { Count: > 0 } skills)
            {
                var grown = Random.Shared.Next(skills.Count);
                skills[grown] = visit.Affixes.Raised(skills[grown], statue.rarity);
                // False without an offer, and also when the offer has no affix at this position.
                if (grown < statue.preview_skill?.Count)
                {
                    // What a reforge offers would fall behind otherwise.
                    statue.preview_skill[grown] = visit.Affixes.Raised(statue.preview_skill[grown], statue.rarity);
                }
            }
        }
    }

    /// <summary>Pays the base price and half of what the levels cost.</summary>
    private static void Sell(Visit visit, in Statue statue)
    {
        var row = visit.Tables.Find<CsvStatue>(statue.tid) ?? throw new Refusal("not_possible");
        var price = row.SellingPrice.OfRarity(statue.rarity);
        // A price of 0 or less marks a statue that cannot be sold.
        if (price <= 0)
        {
            throw new Refusal("not_possible");
        }
        var levels = (long)statue.level * (statue.level + 1);
        // The levels up to L cost coins times L(L + 1) / 2, and half of that is a division by 4.
        // Level 4 at 100 coins cost 1000, and 100 * 20 / 4 gives back 500. Level 0 yields the base
        // price alone.
        visit.Player.Purse.Add(ItemIds.Diamond, (row.UpgradeCoins.OfRarity(statue.rarity) * levels / 4) + price);
        Remove(visit.Player, statue.id);
    }

    /// <summary>None that has cost levels or stands in a line-up, be it another than the one in use.</summary>
    private static void SellUpTo(Visit visit, int rarity)
    {
        var placed = visit.Player.Loadouts.List().ConvertAll(static slot => slot.statue_id);
        foreach (var statue in visit.Player.Statues.List().Where(statue => statue.rarity <= rarity && statue.level == 0 && !placed.Contains(statue.id)))
        {
            Sell(visit, statue);
        }
    }

    private static S_To_C_1045 Craft(Visit visit, C_To_S_1045 request)
    {
        // A missing list is refused, while an empty one succeeds and makes nothing.
        foreach (var craft in request.crafts ?? throw new Refusal("not_possible"))
        {
            // Each statue is removed as it is taken, before it is compared, so one statue cannot
            // fill two places.
            var main = Take(visit.Player, craft.main_msg_id);
            foreach (var id in new[] { craft.statue1_msg_id, craft.statue2_msg_id, craft.statue3_msg_id })
            {
                var other = Take(visit.Player, id);
                if (other.tid != main.tid || other.rarity != main.rarity)
                {
                    throw new Refusal("not_possible");
                }
            }
            if (main.rarity >= HighestRarity)
            {
                throw new Refusal("not_possible");
            }
            // For statues the count is the level, so the new one starts at 0. Its affixes are
            // drawn afresh by Give; those of the four used are lost.
            visit.Give(main.tid, count: 0, main.rarity + 1);
            visit.Did(QuestCondition.StatueMade);
        }
        return new S_To_C_1045 { ret = 1 };
    }

    /// <summary>Takes a statue away for good. A second mention of the same one finds nothing.</summary>
    private static Statue Take(Player player, int id)
    {
        // The copy found here can still be read after the removal, which Craft needs for type and
        // rarity.
        var statue = player.Statues.Find(id) ?? throw new Refusal("not_owned");
        Remove(player, id);
        return statue;
    }

    private static void Remove(Player player, int id)
    {
        player.Statues.Remove(id);
        player.Loadouts.RemoveStatue(id);
    }
}
