/*
 * Answers what the shop has, takes purchases, and reports purchase counts and the time left of
 * lasting advantages. A purchase in game currency goes through Sell in Sales, which checks the
 * limit, takes the price and hands over the goods. One for money goes to PaymentMessages, which
 * either gives the goods at once or writes an order for the client to pay. The counts come from
 * Sold, so they start anew with the day, week or month that belongs to the type of product.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>What is for sale all the time, and how often the player has bought it; his lasting advantages.</summary>
internal static class ShopMessages
{
    private const int ForCurrency = 0;

    /// <summary>Both name a service that wants an order first. Where payments are only tried out, the first of them takes the goods at once.</summary>
    private const int ForMoney = 1;
    private const int ForMoneyElsewhere = 2;

    public static void AddTo(MessageTable table, bool testPayments, bool hasStore)
    {
        table.ForPlayers<C_To_S_1005, S_To_C_1005>((visit, _) => new() { ret = 1, shop = Categories(visit.Tables) });
        table.ForPlayers<C_To_S_1006, S_To_C_1006>((visit, request) =>
        {
            var row = visit.Tables.Find<CsvShop>(request.id) ?? throw new Refusal("not_possible");
            switch (request.cat)
            {
                // Rows of the daily store do not match and fall through to the refusal.
                case ForCurrency when row.ShopType != (int)ProductType.DailyStore:
                    // When an advertisement is sent in a second time, Sell returns without giving
                    // anything, and the client still gets a success.
                    visit.Sell(row);
                    break;
                // Has to stand before the next case, which would otherwise take ForMoney and write
                // an order for it.
                case ForMoney when testPayments || visit.Content.Settings.TrialPayments:
                    PaymentMessages.SellForNothing(visit, row, request.param1);
                    break;
                case ForMoney or ForMoneyElsewhere:
                    return new S_To_C_1006 { ret = 1, info = PaymentMessages.Order(visit, hasStore, row, request.param1).ToString() };
                default:
                    throw new Refusal("not_possible");
            }
            return new S_To_C_1006 { ret = 1 };
        });
        table.ForPlayers<C_To_S_1018, S_To_C_1018>((visit, _) => new()
        {
            ret = 1,
            travel_sales_info = Bought(visit, IsMerchant),
            daily_time = visit.Calendar.Tomorrow,
            weekly_time = visit.Calendar.NextWeek,
            monthly_time = visit.Calendar.NextMonth,
        });
        table.ForPlayers<C_To_S_1027, S_To_C_1027>((visit, _) =>
        {
            // The time is read once, so that all three remaining times refer to the same moment.
            var (benefits, now) = (visit.Player.Benefits, visit.Calendar.UnixSeconds);
            return new()
            {
                ret = 1,
                no_ad_time = benefits.Left(Benefits.NoAds, now),
                double_exp_time = benefits.Left(Benefits.DoubleExp, now),
                game_speed_up_time = benefits.Left(Benefits.GameSpeedUp, now),
            };
        });
        // The exact opposite of the merchant's condition: a row appears in one of the two replies,
        // never in both.
        table.ForPlayers<C_To_S_1030, S_To_C_1030>((visit, _) => new()
        {
            ret = 1,
            commodity_list = Bought(visit, static row => !IsMerchant(row)),
        });
    }

    private static bool IsMerchant(CsvShop row) =>
        (ProductType)row.ShopType is ProductType.Opera or ProductType.OperaWeekly or ProductType.OperaMonthly;

    /// <summary>
    /// Sends how many were bought, not how many are left: 2 of 3 gives 2. Rows without a limit are
    /// left out, and so are those not bought in the current period; clients have to take a missing
    /// row as 0.
    /// </summary>
    private static List<MsgPurchaseLimitationItem> Bought(Visit visit, Func<CsvShop, bool> belongs) =>
    [
        .. from row in visit.Tables.Rows<CsvShop>()
           where row.MaxLimit > 0 && belongs(row)
           let count = visit.Sold(row)
           where count > 0
           select new MsgPurchaseLimitationItem { id = row.ID, count = count },
    ];

    /// <summary>
    /// The list is the same for every player, sold out or not.
    /// </summary>
    private static List<Shop> Categories(TableStore tables) =>
    [
        .. tables.Rows<CsvShop>().GroupBy(static row => row.ShopType).Select(static rows => new Shop
        {
            cat = rows.Key,
            list = [.. rows.Select(static row => new Merch { id = row.ID, cat = row.ShopType })],
        }),
    ];
}
