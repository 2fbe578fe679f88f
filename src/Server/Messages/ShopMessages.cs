using MessageStruct;
using Tables;

namespace Server;

/// <summary>Shops, chests, passes and payments: clients see them, but nothing is on sale yet.</summary>
internal static class ShopMessages
{
    private const int Fetch = 1;

    public static void AddTo(MessageTable table, Calendar calendar)
    {
        table.ForPlayers<C_To_S_1005, S_To_C_1005>(1005, (_, _) => new() { ret = 1, shop = [] });
        table.ForPlayers<C_To_S_1006, S_To_C_1006>(1006, (_, _) => throw new Refusal("not_possible"));
        table.ForPlayers<C_To_S_1016, S_To_C_1016>(1016, (_, request) => OnlyFetch(request.cat, new S_To_C_1016
        {
            ret = 1,
            daily_shop_list = [],
            refresh_time = calendar.UnixSeconds + calendar.Tomorrow,
            cur_server_time = calendar.UnixSeconds,
        }));
        table.ForPlayers<C_To_S_1017, S_To_C_1017>(1017, (visit, request) => OnlyFetch(request.cat, new S_To_C_1017
        {
            ret = 1,
            treasure_infos = [.. visit.Tables.Rows<CsvTreasureChest>().Select(row => new MsgTreasureInfo { id = row.ID, level = 1 })],
        }));
        table.ForPlayers<C_To_S_1018, S_To_C_1018>(1018, (_, _) => new()
        {
            ret = 1,
            travel_sales_info = [],
            daily_time = calendar.Tomorrow,
            weekly_time = calendar.NextWeek,
            monthly_time = calendar.NextMonth,
        });
        table.ForPlayers<C_To_S_1027, S_To_C_1027>(1027, (_, _) => new() { ret = 1 });
        table.ForPlayers<C_To_S_1029, S_To_C_1029>(1029, (_, request) => OnlyFetch(request.cat, new S_To_C_1029
        {
            ret = 1,
            pass_item_list = [],
            end_time = calendar.UnixSeconds + calendar.NextMonth,
        }));
        table.ForPlayers<C_To_S_1030, S_To_C_1030>(1030, (_, _) => new() { ret = 1, commodity_list = [] });
        table.ForPlayers<C_To_S_1033, S_To_C_1033>(1033, (_, request) =>
            OnlyFetch(request.cat, new S_To_C_1033 { ret = 1, received_days = [] }));
        table.ForPlayers<C_To_S_1062, S_To_C_1062>(1062, (_, _) => new() { ret = 1, growth_packs = [] });

        // No store stands behind this server that could have signed a receipt.
        table.ForPlayers<C_To_S_1034, S_To_C_1034>(1034, (_, _) => throw new Refusal("not_possible"));
        table.ForPlayers<C_To_S_1052, S_To_C_1052>(1052, (_, _) => throw new Refusal("not_possible"));
    }

    private static T OnlyFetch<T>(int cat, T reply) => cat == Fetch ? reply : throw new Refusal("not_possible");
}
