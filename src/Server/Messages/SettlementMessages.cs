/*
 * Settles the three kinds of battle, each with its own request, through SettleOnce. That method
 * compares the request with the open battle, lets the fitting method work out progress, rewards
 * and quest counts, and stores the reply as text in the battle; later requests are answered from
 * this text. What clients report is held against the tables and the time passed: waves, monsters,
 * leaders and the challenge score are all limited before they count.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>
/// The end of a battle. Clients send it again when no answer comes: each battle is settled once, and every further time answered alike.
/// The answer waits for the disk, since the client then forgets how the battle ended.
/// </summary>
internal static class SettlementMessages
{
    private const int MostMonstersOfWave = 100;
    /// <summary>
    /// Turns the score of a challenge, which is a time, into waves for the quests.
    /// </summary>
    private const int SecondsOfWave = 20;

    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1008, S_To_C_1008>((visit, request) => SettleOnce(
            visit,
            battle => battle.Id == request.battle_id,
            battle => SettleStage(visit, battle, request)), isSaved: true);
        // Here and for the challenge the request may leave out the battle's id; whichever battle
        // is open then fits, provided its stage is of the right kind.
        table.ForPlayers<C_To_S_1031, S_To_C_1031>((visit, request) => SettleOnce(
            visit,
            battle => Stages.ResourceOf(battle.Stage) > 0 && battle.Id == (request.battle_id ?? battle.Id),
            battle => SettleResource(visit, battle, request)), isSaved: true);
        table.ForPlayers<C_To_S_1032, S_To_C_1032>((visit, request) => SettleOnce(
            visit,
            battle => battle.Stage == StageIds.Challenge && battle.Id == (request.battle_id ?? battle.Id),
            battle => SettleChallenge(visit, battle, request)), isSaved: true);
    }

    /// <summary>
    /// Runs settle only while the battle has no stored settlement. If settle throws, none is
    /// stored, and the battle still counts as unsettled.
    /// </summary>
    private static TReply SettleOnce<TReply>(Visit visit, Predicate<OpenBattle> isMeant, Func<OpenBattle, TReply> settle)
        where TReply : struct
    {
        if (visit.Player.Campaign.Battle is not { } battle || !isMeant(battle))
        {
            throw new Refusal("not_possible");
        }
        if (battle.Settlement is null)
        {
            if (battle.IsReturned)
            {
                BattleMessages.PayAgain(visit, battle);
            }
            // Stored only after settle has run, because the reply it returns is the settlement.
            battle.Settlement = MessageJson.Write(settle(battle));
            visit.Player.Campaign.Battle = battle;
        }
        visit.Connection?.HasSettled = true;
        // The first answer is read back from the stored text as well, so it takes the same way as
        // each repeated one.
        return MessageJson.Read<TReply>(battle.Settlement);
    }

    private static S_To_C_1008 SettleStage(Visit visit, OpenBattle battle, C_To_S_1008 request)
    {
        // The request is matched by id alone, so resource and challenge stages have to be turned
        // away here.
        if (!StageIds.IsJourney(battle.Stage) && !StageIds.IsLesson(battle.Stage))
        {
            throw new Refusal("not_possible");
        }
        var campaign = visit.Player.Campaign;
        var waves = visit.Tables.WavesOf(battle.Stage);
        // Guide stages are over won or lost; elsewhere the step goes past the last wave once its leader is beaten.
        var isVictory = StageIds.IsLesson(battle.Stage) || (request.step > waves && !request.is_give_up);
        // The step is the wave being fought, so the one before it was the last beaten. Of 20
        // waves, step 21 is a victory with 20 beaten, step 8 gives 7, and step 0 gives 0. Giving
        // up at step 21 is no victory and gives 19.
        var beaten = isVictory ? waves : Math.Clamp(request.step, 1, waves) - 1;

        var reached = campaign.Reached;
        // Only the newest stage can be won for the first time. The wave is compared too, because a
        // stage can remain the reached one with its last wave already won, as StagesWon in Visit
        // takes into account.
        var isFirstVictory = isVictory && reached.stage == battle.Stage && reached.wave < waves;
        if (isFirstVictory)
        {
            campaign.Reached = visit.Tables.After(battle.Stage);
        }
        else if (reached.stage == battle.Stage && beaten > reached.wave)
        {
            // Progress only grows: with wave 5 reached, 7 beaten waves raise it to 7, while 3
            // leave it alone.
            campaign.Reached = reached with { wave = beaten };
        }
        battle.Reward = WithBenefits(visit, new BattleRewards(visit.Tables).OfStage(battle, beaten, isVictory, isFirstVictory, request.treasure));
        // Lessons stop here: they count no victory or defeat and have no effect on the rankings.
        if (StageIds.IsJourney(battle.Stage))
        {
            if (isVictory)
            {
                visit.Did(QuestCondition.Victory);
            }
            if (isFirstVictory)
            {
                campaign.CountFirstVictory(battle.Stage, visit.Setting(GameFuncId.HealthAfterFirstTry));
            }
            else if (!isVictory && !request.is_give_up)
            {
                // Giving up is not counted as a defeat, so the health settings are passed on only
                // after a battle that was really lost.
                campaign.CountDefeat(battle.Stage, visit.Setting(GameFuncId.HealthAfterDefeat), visit.Setting(GameFuncId.LeastHealth));
            }
            // A battle quicker than its beaten waves allow costs the player his place in the
            // rankings, but neither reward nor progress. After a clock was set back the time is
            // taken as very long, so nobody is removed for that.
            if (SecondsSince(visit, battle) < visit.Tables.LeastSecondsTo(battle.Stage, beaten))
            {
                campaign.LeaveRankings();
            }
        }
        // Only boxes that the battle itself holds are counted, whatever else the request lists.
        // Without a list the count is 0, which Did ignores.
        visit.Did(QuestCondition.Lunchbox, battle.Boxes.Count(box => request.treasure?.Contains(box.id) == true));
        CountBeaten(visit, beaten, request.kill_enemy, request.kill_boss);
        // Read anew, since the local value is the progress from before this battle.
        reached = campaign.Reached;
        return new S_To_C_1008 { ret = 1, reward = battle.Reward, stage = reached.stage, wave = reached.wave };
    }

    private static S_To_C_1031 SettleResource(Visit visit, OpenBattle battle, C_To_S_1031 request)
    {
        var reward = new BattleRewards(visit.Tables).OfPoints(battle.Stage, request.buff_reward);
        if (request.step > visit.Tables.WavesOf(battle.Stage))
        {
            // Summed before WithBenefits, so the best result does not contain doubled experience.
            // It is noted only when the step is past the last wave.
            var best = (int)reward.Sum(item => item.num);
            visit.Player.Campaign.WinResourceStage(Stages.ResourceOf(battle.Stage), Stages.DifficultyOf(battle.Stage), best);
        }
        battle.Reward = WithBenefits(visit, reward);
        visit.Did(Stages.ResourceOf(battle.Stage) == Stages.Gold ? QuestCondition.GoldStage : QuestCondition.ExpStage);
        CountBeaten(visit, Math.Clamp(request.step - 1, 0, visit.Tables.WavesOf(battle.Stage)), request.kill_enemy, request.kill_boss);
        return new S_To_C_1031 { ret = 1, reward = battle.Reward, resource_stage_progress = visit.Player.Campaign.ResourceStages() };
    }

    private static S_To_C_1032 SettleChallenge(Visit visit, OpenBattle battle, C_To_S_1032 request)
    {
        // Nobody holds out for longer than the battle has lasted here.
        var most = (int)Math.Min(SecondsSince(visit, battle) * BattlePace.MostSpeed, int.MaxValue);
        // A negative score becomes 0, and one that is too high is cut down to the limit instead of
        // being refused.
        var score = Math.Clamp(request.cur_score, 0, most);
        visit.Player.Campaign.ScoreChallenge(battle.Stage, score);
        battle.Reward = WithBenefits(visit, new BattleRewards(visit.Tables).OfChallenge(battle.Stage, score, visit.Level));
        visit.Did(QuestCondition.Challenge);
        // Adds only what exceeds the best so far: after 300, a score of 340 adds 40 and one of 250
        // nothing.
        visit.Reached(QuestCondition.ChallengeTime, score);
        // Whole waves only: a score of 130 makes 6.
        CountBeaten(visit, score / SecondsOfWave, request.kill_enemy, request.kill_boss);
        return new S_To_C_1032 { ret = 1, reward = battle.Reward, challenge_stage_progress = visit.Player.Campaign.ChallengeStages() };
    }

    /// <summary>Those that the battle has lasted at most. A clock that was set back tells nothing.</summary>
    private static long SecondsSince(Visit visit, OpenBattle battle) =>
        visit.Calendar.UnixSeconds - battle.BeganAt is >= 0 and var passed ? passed + 1 : int.MaxValue;

    /// <summary>Counts for quests. Of monsters and leaders no more than so many waves can bring.</summary>
    private static void CountBeaten(Visit visit, int waves, int monsters, int leaders)
    {
        // One wave more than was beaten may have brought monsters, since the battle can end in the
        // middle of it. After 3 beaten waves at most 400 monsters and 4 leaders count. Negative
        // reports are ignored by Did.
        visit.Did(QuestCondition.Wave, waves);
        visit.Did(QuestCondition.Monster, Math.Min(monsters, (waves + 1) * MostMonstersOfWave));
        visit.Did(QuestCondition.Leader, Math.Min(leaders, waves + 1));
    }

    /// <summary>
    /// The advantage must still be running at the moment of settling. Only experience is doubled,
    /// 50 to 100, and in a new array; other rewards stay as they are.
    /// </summary>
    private static Reward[] WithBenefits(Visit visit, Reward[] rewards) =>
        visit.Player.Benefits.Left(Benefits.DoubleExp, visit.Calendar.UnixSeconds) == 0
            ? rewards
            : Array.ConvertAll(rewards, reward => reward.tid == ItemIds.Experience ? reward with { num = reward.num * 2 } : reward);
}
