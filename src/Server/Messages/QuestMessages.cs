using MessageStruct;

namespace Server;

/// <summary>Quests and mail: the lists are there, and empty.</summary>
internal static class QuestMessages
{
    public static void AddTo(MessageTable table, Calendar calendar)
    {
        table.ForPlayers<C_To_S_1004, S_To_C_1004>(1004, (_, _) => throw new Refusal("not_possible"));
        table.ForPlayers<C_To_S_1009, S_To_C_1009>(1009, (_, _) => new()
        {
            ret = 1,
            guide_quest = [],
            daily_quest = [],
            weekly_quest = [],
            achievement = [],
            season_pass_quest = [],
            daily_refresh_time = calendar.Tomorrow,
            weekly_refresh_time = calendar.NextWeek,
            season_pass_refresh_time = calendar.NextMonth,
        });

        // Clients ask once for each finished quest; to find nothing left is a success.
        table.ForPlayers<C_To_S_1010, S_To_C_1010>(1010, (_, _) => new() { ret = 1 });
        table.ForPlayers<C_To_S_1011, S_To_C_1011>(1011, (_, _) => new() { ret = 1, email_list = [] });
        table.ForPlayers<C_To_S_1012, S_To_C_1012>(1012, (_, _) => throw new Refusal("not_possible"));
    }
}
