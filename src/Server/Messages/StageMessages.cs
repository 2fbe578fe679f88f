/*
 * Pays rewards for waves reached and lets players sweep stages they have already mastered. A claim
 * pays what lies between two marks of the campaign, the last claim and the wave asked for, and
 * then moves the first mark. A sweep takes its price from the purse first and then gives the
 * goods; it leaves the campaign's progress as it is.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>What stages pay without a battle: the rewards for waves reached, and sweeps.</summary>
internal static class StageMessages
{
    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1019, S_To_C_1019>(Claim);
        table.ForPlayers<C_To_S_1021, S_To_C_1021>((visit, request) =>
        {
            // Any number that is no resource stage goes to SweepStage, which does its own check.
            if (Stages.ResourceOf(request.stage) > 0)
            {
                SweepResource(visit, request.stage);
            }
            else
            {
                SweepStage(visit, request.stage);
            }
            return new() { ret = 1 };
        });
    }

    /// <summary>Everything from the last claim up to the wave that was asked for. Which rewards these are, the tables say.</summary>
    private static S_To_C_1019 Claim(Visit visit, C_To_S_1019 request)
    {
        var (reached, claimed) = (visit.Player.Campaign.Reached, visit.Player.Campaign.Claimed);
        var asked = new StageInfo { stage = request.stage, wave = request.wave };
        // The wave must be reached but not yet claimed, so sending the same claim twice is
        // refused.
        if (!StageIds.IsJourney(reached.stage) || !reached.Covers(asked.stage, asked.wave) || claimed.Covers(asked.stage, asked.wave))
        {
            throw new Refusal("not_possible");
        }
        foreach (var stage in visit.Tables.Rows<CsvGameStage>().Where(static stage => StageIds.IsJourney(stage.ID)))
        {
            // A stage without reward waves has null here; the comparison is then false and the
            // loop is skipped.
            for (var i = 0; i < stage.RewardTask?.Length; i++)
            {
                // With stage 3, wave 10 claimed and stage 4, wave 5 asked for, a reward at stage
                // 3, wave 20 is paid, but one at stage 4, wave 10 is not.
                if (asked.Covers(stage.ID, stage.RewardTask[i]) && !claimed.Covers(stage.ID, stage.RewardTask[i]))
                {
                    visit.Give(visit.Tables.Find<CsvReward>(stage.GetReward(i))?.ItemList ?? []);
                }
            }
        }
        // Moves to what was asked for, not to what was reached, so that later waves can still be
        // claimed.
        visit.Player.Campaign.Claimed = asked;
        return new() { ret = 1, stage = asked.stage, wave = asked.wave };
    }

    /// <summary>The stage before the newest one pays like another victory, without its boxes.</summary>
    private static void SweepStage(Visit visit, int stage)
    {
        // With stage 8 reached, only 7 can be swept.
        if (stage != visit.Player.Campaign.Reached.stage - 1 || visit.Tables.Find<CsvGameStage>(stage) is not { } row || !StageIds.IsJourney(stage))
        {
            throw new Refusal("not_possible");
        }
        visit.Player.Purse.Pay(ItemIds.Stamina, row.Energy);
        visit.Player.Purse.Pay(ItemIds.SweepPoint, row.Pass);
        foreach (var reward in new BattleRewards(visit.Tables).OfSweep(stage, visit.Level))
        {
            visit.Give(reward.tid, (int)reward.num, reward.rarity);
        }
    }

    /// <summary>Twice the best that was brought home from there.</summary>
    private static void SweepResource(Visit visit, int stage)
    {
        var isGold = stage == Stages.Gold;
        var best = visit.Player.Campaign.ResourceStages().Find(entry => entry.stage_id == stage);
        // Find gives a default entry with difficulty 0 when the stage has none.
        if (best.difficulty == 0)
        {
            throw new Refusal("not_possible");
        }
        visit.Player.Purse.Pay(isGold ? ItemIds.GoldTicket : ItemIds.ExpTicket, 1);
        // The advantage of double experience is not applied to sweeps.
        visit.Give(isGold ? ItemIds.Diamond : ItemIds.Experience, best.max_pass_reward * 2, rarity: 0);
        visit.Did(isGold ? QuestCondition.GoldStage : QuestCondition.ExpStage);
    }
}
