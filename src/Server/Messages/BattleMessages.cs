using MessageStruct;
using Tables;

namespace Server;

/// <summary>The way into a battle, what can be bought in it, and the reward at its end. The client plays it alone.</summary>
internal static class BattleMessages
{
    private const int Advertisement = 1;
    private const int Money = 2;
    private const int TooPoor = 2;

    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1007, S_To_C_1007>(Begin);
        table.ForPlayers<C_To_S_1020, S_To_C_1020>(FetchReward);
        table.ForPlayers<C_To_S_1038, S_To_C_1038>(Revive);
        table.ForPlayers<C_To_S_1063, S_To_C_1063>(BuyPickaxe);
    }

    /// <summary>
    /// Puts the last battle in order when the player comes back: pays what it came to, and returns the entry when nobody plays it any more.
    /// Clients that know how it ended say so before they ask for the profile, which brings them here.
    /// </summary>
    /// <param name="played">The battle that the client plays; null when it does not say.</param>
    public static void Tidy(Visit visit, string? played)
    {
        var line = visit.Connection!;
        if (visit.Player.Campaign.Battle is { } battle
            && (battle.Settlement is not null ? !line.HasSettled : played is null ? line.HasJustStarted : played != battle.Id))
        {
            Close(visit, battle);
        }
        line.HasJustStarted = false;
    }

    private static S_To_C_1007 Begin(Visit visit, C_To_S_1007 request)
    {
        var campaign = visit.Player.Campaign;
        if (campaign.Battle is { } last)
        {
            Close(visit, last);
        }
        CheckOpen(visit, request.id, request.battle_stage);
        var (item, count) = Entry(visit.Tables, request.battle_stage);
        var isAdvertised = request.is_ad && Stages.ResourceOf(request.battle_stage) > 0 && visit.Player.Purse.Count(item) == 1
            && campaign.Advertise(item, visit.Calendar.UnixSeconds, visit.Calendar.NextDayAt);
        if (!isAdvertised)
        {
            visit.Player.Purse.Pay(item, count);
        }
        var rewards = new BattleRewards(visit.Tables);
        var battle = new OpenBattle
        {
            Id = Guid.NewGuid().ToString("N"),
            Stage = request.battle_stage,
            BeganAt = visit.Calendar.UnixSeconds,
            PaidItem = item,
            PaidCount = isAdvertised ? 0 : count,
            AdvertisedTicket = isAdvertised ? item : 0,
            Loot = rewards.Loot(request.battle_stage, visit.Level),
            Boxes = rewards.Boxes(request.battle_stage, visit.UsefulFor),
        };
        campaign.Battle = battle;
        return new S_To_C_1007
        {
            ret = 1,
            step = [.. battle.Loot],
            treasure = [.. battle.Boxes],
            hp_factor = StageIds.IsJourney(battle.Stage) ? campaign.MonsterHealth : 1,
            battle_id = battle.Id,
        };
    }

    /// <param name="named">The stage as the client names it: gold and experience stages by their first difficulty.</param>
    private static void CheckOpen(Visit visit, int named, int stage)
    {
        var resource = Stages.ResourceOf(stage);
        if (visit.Tables.Find<CsvGameStage>(stage) is null
            || named != (resource > 0 ? resource : stage)
            || visit.Level < StageIds.LevelFor(stage)
            || !IsReached(visit.Player.Campaign, stage, resource))
        {
            throw new Refusal("not_possible");
        }
    }

    private static bool IsReached(Campaign campaign, int stage, int resource)
    {
        if (resource > 0)
        {
            return Stages.DifficultyOf(stage) <= campaign.BeatenDifficulty(resource) + 1;
        }
        var reached = campaign.Reached.stage;
        return StageIds.IsLesson(stage) ? stage == reached : !StageIds.IsJourney(stage) || (stage <= reached && !StageIds.IsLesson(reached));
    }

    /// <summary>Stamina, or a ticket where the stage takes none. The guide is free.</summary>
    private static (int Item, int Count) Entry(TableStore tables, int stage) => Stages.ResourceOf(stage) switch
    {
        Stages.Gold => (ItemIds.GoldTicket, 1),
        Stages.Experience => (ItemIds.ExpTicket, 1),
        _ => (ItemIds.Stamina, tables.Find<CsvGameStage>(stage)!.Energy),
    };

    private static S_To_C_1020 FetchReward(Visit visit, C_To_S_1020 request)
    {
        // Clients wait for this before they show anything else in the hall.
        visit.ShowReward();
        if (visit.Player.Campaign.Battle is { Settlement: not null } battle)
        {
            Reward(visit, battle, times: request.is_double ? 2 : 1);
        }
        return new S_To_C_1020 { ret = 1 };
    }

    /// <summary>
    /// What a returned battle had cost, since it has come to its end after all. Who has used it up meanwhile pays what he has left: a victory
    /// is worth more.
    /// </summary>
    public static void PayAgain(Visit visit, OpenBattle battle)
    {
        var purse = visit.Player.Purse;
        purse.Pay(battle.PaidItem, Math.Min(battle.PaidCount, purse.Count(battle.PaidItem)));
        if (battle.AdvertisedTicket != 0)
        {
            visit.Player.Campaign.Advertise(battle.AdvertisedTicket, visit.Calendar.UnixSeconds, visit.Calendar.NextDayAt);
        }
        battle.IsReturned = false;
    }

    /// <summary>A battle that was settled pays, one that never came to its end has cost nothing.</summary>
    private static void Close(Visit visit, OpenBattle battle)
    {
        if (battle.Settlement is not null)
        {
            Reward(visit, battle, times: 1);
        }
        else if (!battle.IsReturned)
        {
            visit.Player.Purse.Add(battle.PaidItem, battle.PaidCount);
            visit.Player.Campaign.TakeBackAdvertisement(battle.AdvertisedTicket);
            battle.IsReturned = true;
            visit.Player.Campaign.Battle = battle;
        }
    }

    private static void Reward(Visit visit, OpenBattle battle, int times)
    {
        for (; battle.TimesRewarded < times; battle.TimesRewarded++)
        {
            foreach (var reward in battle.Reward)
            {
                visit.Give(reward.tid, (int)reward.num, reward.rarity);
            }
        }
        visit.Player.Campaign.Battle = battle;
    }

    private static S_To_C_1038 Revive(Visit visit, C_To_S_1038 request)
    {
        var battle = Running(visit);
        if (visit.IsAskedAgain(battle.RevivalAskedAt))
        {
            return new S_To_C_1038 { ret = 1 };
        }
        if (battle.Revivals >= visit.Setting(GameFuncId.MaxReviveCount))
        {
            throw new Refusal("not_possible");
        }
        switch (request.cat)
        {
            case Advertisement when battle.AdvertisedRevivals < visit.Setting(GameFuncId.MaxAdReviveCount):
                battle.AdvertisedRevivals++;
                break;
            case Money:
                Pay(visit, visit.Setting(GameFuncId.ReviveCurrencyType), GameFuncId.FirstReviveCost + battle.Revivals);
                break;
            default:
                throw new Refusal("not_possible");
        }
        battle.Revivals++;
        battle.RevivalAskedAt = visit.AskedAt;
        visit.Player.Campaign.Battle = battle;
        return new S_To_C_1038 { ret = 1 };
    }

    private static S_To_C_1063 BuyPickaxe(Visit visit, C_To_S_1063 request)
    {
        var battle = Running(visit);
        if (visit.IsAskedAgain(battle.PickaxeAskedAt))
        {
            return new S_To_C_1063 { ret = 1 };
        }
        if (request.cat == Money)
        {
            Pay(visit, ItemIds.Diamond, GameFuncId.FirstPickaxeCost + battle.Pickaxes);
        }
        else if (request.cat != Advertisement)
        {
            throw new Refusal("not_possible");
        }
        battle.Pickaxes++;
        battle.PickaxeAskedAt = visit.AskedAt;
        visit.Player.Campaign.Battle = battle;
        return new S_To_C_1063 { ret = 1 };
    }

    private static OpenBattle Running(Visit visit) =>
        visit.Player.Campaign.Battle is { Settlement: null, IsReturned: false } battle ? battle : throw new Refusal("not_possible");

    /// <summary>What has no price, or only that of an advertisement, is not for sale.</summary>
    private static void Pay(Visit visit, int item, GameFuncId price)
    {
        var count = visit.Setting(price);
        if (count <= 0)
        {
            throw new Refusal("not_possible");
        }
        if (visit.Player.Purse.Count(item) < count)
        {
            throw new Refusal("not_enough", TooPoor);
        }
        visit.Player.Purse.Pay(item, count);
    }
}
