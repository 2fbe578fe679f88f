/*
 * Lists quests by group and pays for their finished steps, one step of one quest or all of a type
 * at once. Nothing marks a step as done: StateOf compares the progress, worked out when asked,
 * with the goal of the first unpaid step, and Claim pays on that answer. Stored are only the paid
 * steps, counted from the day that Since gives, so daily and weekly quests start again without a
 * reset.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>Quests: how far the player is with each, and what their steps pay.</summary>
internal static class QuestMessages
{
    public static void AddTo(MessageTable table)
    {
        // Pays one step at most; an unknown quest and an unfinished step get the same refusal.
        table.ForPlayers<C_To_S_1004, S_To_C_1004>((visit, request) =>
            visit.Tables.Find<CsvQuest>(request.quest_id) is { } quest && Claim(visit, quest) ? new() { ret = 1 } : throw new Refusal("not_possible"));
        table.ForPlayers<C_To_S_1009, S_To_C_1009>((visit, _) => new()
        {
            ret = 1,
            guide_quest = List(visit, QuestGroup.Guide),
            daily_quest = List(visit, QuestGroup.Daily),
            weekly_quest = List(visit, QuestGroup.Weekly),
            achievement = List(visit, QuestGroup.Lasting),
            season_pass_quest = List(visit, QuestGroup.Season),
            daily_refresh_time = visit.Calendar.Tomorrow,
            weekly_refresh_time = visit.Calendar.NextWeek,
            season_pass_refresh_time = visit.Calendar.NextWeek,
        });

        // Clients ask once for each finished quest; to find nothing left is a success.
        table.ForPlayers<C_To_S_1010, S_To_C_1010>((visit, request) =>
        {
            foreach (var quest in visit.Tables.Rows<CsvQuest>().Where(quest => quest.QuestType == request.quest_type))
            {
                // Ends because each successful claim raises the saved step by one, until a goal is
                // not reached or no step is left.
                while (Claim(visit, quest))
                {
                    // The next step may be done as well.
                }
            }
            return new() { ret = 1 };
        });
    }

    private static List<MsgQuest> List(Visit visit, QuestGroup group) =>
        [.. visit.Tables.Rows<CsvQuest>().Where(quest => quest.QuestType == (int)group).Select(quest => StateOf(visit, quest))];

    /// <summary>The day on which the steps of a quest begin anew; 0 for those that last.</summary>
    private static int Since(Visit visit, CsvQuest quest) => (QuestGroup)quest.QuestType switch
    {
        QuestGroup.Daily => visit.Calendar.Today,
        QuestGroup.Weekly or QuestGroup.Season => visit.Calendar.ThisWeek,
        _ => 0,
    };

    private static MsgQuest StateOf(Visit visit, CsvQuest quest)
    {
        // Steps already paid in this period, which is also the index of the next one to pay.
        var step = visit.Player.QuestSteps.Count(quest.ID, Since(visit, quest));
        // Progress is not used up by a claim. With goals 5 and 10 and a progress of 12, step 0
        // shows 5, step 1 shows 10, and step 2, past the end, shows 0. Capping before the cast to
        // int keeps larger counts out of it.
        var stat = step < quest.Value1!.Length ? Math.Min(Progress(visit, quest, step), quest.Value1[step]) : 0;
        return new MsgQuest { id = quest.ID, stat = (int)stat, step = step };
    }

    private static bool Claim(Visit visit, CsvQuest quest)
    {
        var state = StateOf(visit, quest);
        // The length is checked first, since a finished quest has no goal to read. As stat is
        // capped at the goal, reaching it means equality.
        if (state.step >= quest.Value1!.Length || state.stat < quest.Value1[state.step])
        {
            return false;
        }
        visit.Give(visit.Tables.Find<CsvReward>(quest.RewardId![state.step])!.ItemList!);
        // Must use the same Since as StateOf, or the paid step would not be found and could be
        // claimed again.
        visit.Player.QuestSteps.Save(quest.ID, Since(visit, quest), state.step + 1);
        return true;
    }

    private static long Progress(Visit visit, CsvQuest quest, int step)
    {
        var what = (QuestCondition)visit.Tables.Find<CsvQuestTemplate>(quest.QuestTemplate![step])!.ConditionType;
        var (player, deeds) = (visit.Player, visit.Player.Deeds);
        // The conditions named here ignore the quest's group: they read what the player has now,
        // or a lifetime total. Only the rest are counted per day or week, and those periods must
        // match Since. ChallengeTime is divided without remainder, so 119 counts as 1.
        return what switch
        {
            QuestCondition.HighestStage => visit.StagesWon,
            QuestCondition.PlayerLevel => visit.Level,
            QuestCondition.TowersOwned => player.Towers.List().Count(static tower => tower.Level > 0),
            QuestCondition.HeroesOwned => player.Heroes.List().Count(static hero => hero.Level > 0),
            QuestCondition.TowerLevel => player.Towers.List().Max(static tower => tower.Level),
            QuestCondition.HeroLevel => player.Heroes.List().Max(static hero => hero.Level),
            QuestCondition.ChallengeTime => deeds.Ever(what) / 60,
            QuestCondition.ChestLevel => player.Chests.HighestLevel,
            QuestCondition.GearWorn => player.Loadouts.Active().equip_ids!.Count(static id => id > 0),
            _ => (QuestGroup)quest.QuestType switch
            {
                QuestGroup.Daily => deeds.Today(what, visit.Calendar),
                QuestGroup.Weekly or QuestGroup.Season => deeds.ThisWeek(what, visit.Calendar),
                _ => deeds.Ever(what),
            },
        };
    }
}
