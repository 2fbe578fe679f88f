/*
 * Handles two requests: Act raises a hero or puts one into the active loadout, and Learn adds a
 * talent or clears the tree. Both change the player first and then read his state again for the
 * reply. Costs and parents of talents come from the CsvAbilityTree rows.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Levelling up and choosing heroes, and the tree of talents.</summary>
internal static class HeroMessages
{
    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1013, S_To_C_1013>(Act);
        table.ForPlayers<C_To_S_1022, S_To_C_1022>(Learn);
    }

    private static S_To_C_1013 Act(Visit visit, C_To_S_1013 request)
    {
        var player = visit.Player;
        switch (request.cat)
        {
            case 1:
                player.Heroes.Raise(request.hero_id, CsvExp.LastHeroLevel, level => visit.Tables.OfHero(request.hero_id, level));
                visit.Did(QuestCondition.HeroRaised);
                break;
            // A hero that is not usable fails this guard and ends in the default case, as does an
            // unknown cat.
            case 2 when player.Heroes.IsUsable(request.hero_id):
                player.Loadouts.Save(player.Loadouts.Active() with { hero_id = request.hero_id });
                break;
            default:
                throw new Refusal("not_owned");
        }
        var heroes = player.HeroList(player.Loadouts.Active().hero_id);
        // False sorts before true, so the hero of the request comes first and the others keep
        // their order.
        return new S_To_C_1013 { ret = 1, hero_info = [.. heroes.OrderBy(hero => hero.id != request.hero_id)] };
    }

    private static S_To_C_1022 Learn(Visit visit, C_To_S_1022 request)
    {
        var player = visit.Player;
        var learned = player.Abilities();
        switch (request.cat)
        {
            case 1:
                LearnOne(visit, learned, request.ability_id);
                break;
            case 2:
                Forget(visit, learned);
                break;
            default:
                throw new Refusal("not_possible");
        }
        return new S_To_C_1022 { ret = 1, node_list = player.Abilities() };
    }

    private static void LearnOne(Visit visit, List<int> learned, int id)
    {
        if (visit.Tables.Find<CsvAbilityTree>(id) is not { } node || learned.Contains(id))
        {
            throw new Refusal("not_possible");
        }
        // A talent can be learned only after its parent, so the tree grows outwards from what is
        // known. The ret of -2 tells this refusal from a lack of means, which is -1.
        if (!learned.Contains(node.ParentNode))
        {
            throw new Refusal("not_possible", ret: -2);
        }
        // Costs are paid one by one. If a later one cannot be met, the refusal rolls back the
        // transaction and with it the earlier payments.
        foreach (var cost in node.CostItem ?? [])
        {
            if (visit.Player.Purse.Count(cost[0]) < cost[1])
            {
                throw new Refusal("not_enough", ret: -1);
            }
            visit.Player.Purse.Pay(cost[0], cost[1]);
        }
        visit.Player.Learn(id);
        visit.Did(QuestCondition.TalentLearned);
    }

    /// <summary>Takes the tree back to its root and returns the ability points, but nothing else that was paid.</summary>
    private static void Forget(Visit visit, List<int> learned)
    {
        // The root stays learned, since its children need it as their parent. With nothing but the
        // root there is nothing to take back, and the request is refused.
        var nodes = visit.Tables.Rows<CsvAbilityTree>()
            .Where(node => learned.Contains(node.ID) && node.AbilityType != CsvAbilityTree.Root)
            .ToList();
        if (nodes.Count == 0)
        {
            throw new Refusal("not_possible", ret: -1);
        }
        // Two nodes that cost 1 and 2 ability points, plus some other item, return 3 points and
        // none of the other item.
        var points = nodes.SelectMany(node => node.CostItem ?? []).Where(cost => cost[0] == ItemIds.AbilityPoint).Sum(cost => cost[1]);
        visit.Player.Purse.Add(ItemIds.AbilityPoint, points);
        nodes.ForEach(node => visit.Player.Forget(node.ID));
    }
}
