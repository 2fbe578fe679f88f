using Tables;

namespace Server;

/// <summary>Sells the rows of the shop table: limits, prices and what a player gets.</summary>
internal static class Sales
{
    /// <summary>Clients keep the remaining time of an advantage under the number of its offer and this.</summary>
    private const int BenefitCategory = 2000;

    private const int SeasonTicketCategory = 10001;

    public static int Sold(this Visit visit, CsvShop row) => visit.Player.Purchases.Count(row.ID, LimitSince(visit, row));

    public static int Left(this Visit visit, CsvShop row) =>
        row.MaxLimit < 0 ? int.MaxValue : Math.Max(0, row.MaxLimit - visit.Sold(row));

    /// <summary>Takes the price in a currency, or nothing where an advertisement was watched, and hands over the goods.</summary>
    public static void Sell(this Visit visit, CsvShop row, int percentOff = 0)
    {
        if (row.CurrType == (int)ShopCurrency.Advertisement && !visit.TakeAdvertisement())
        {
            return;
        }
        if (visit.Left(row) == 0)
        {
            throw new Refusal("sold_out");
        }
        switch ((ShopCurrency)row.CurrType)
        {
            case ShopCurrency.RedDiamond:
                visit.Player.Purse.Pay(ItemIds.RedDiamond, Price(row, percentOff));
                break;
            case ShopCurrency.Diamond:
                visit.Player.Purse.Pay(ItemIds.Diamond, Price(row, percentOff));
                break;
            case ShopCurrency.Advertisement:
                break;
            default:
                throw new Refusal("not_possible");
        }
        visit.HandOver(row, packId: 0);
    }

    /// <summary>Clients show and compare whole numbers.</summary>
    public static int Price(CsvShop row, int percentOff = 0) => (int)row.CommdityPrice * (100 - percentOff) / 100;

    /// <summary>Gives what was paid for, and counts it.</summary>
    /// <param name="packId">Which offer, for growth packs.</param>
    public static void HandOver(this Visit visit, CsvShop row, int packId)
    {
        visit.Player.Purchases.Add(row.ID, LimitSince(visit, row));
        switch ((ProductType)row.ShopType)
        {
            case ProductType.Equity:
                AddBenefit(visit, row);
                break;
            case ProductType.SeasonPassAdvanced:
                SeasonMessages.EnterSeason(visit);
                visit.Change(SeasonTicketCategory, visit.Player.Season.HasTicket ? 1 : 0, 1);
                visit.Player.Season.HasTicket = true;
                break;
            case ProductType.GrowthPack:
                visit.Player.GrowthPacks.MarkSold(packId);
                break;
        }
        var goods = Goods(visit, row, packId);
        var bonus = visit.Tables.Find<CsvReward>(row.Extra_RewardId)?.ItemList ?? [];
        visit.Give(goods.Length > 0 ? goods : bonus);
        visit.Give(goods.Length > 0 ? bonus : [], onTop: true);
    }

    /// <summary>The first entry of a pack stands for the thing that was chosen, or for the one that the offer is about.</summary>
    private static int[][] Goods(Visit visit, CsvShop row, int packId)
    {
        if (visit.Tables.Find<CsvReward>(row.RewardId)?.ItemList is not { Length: > 0 } items)
        {
            return [];
        }
        var first = (ProductType)row.ShopType switch
        {
            ProductType.GrowthPack => visit.Player.GrowthPacks.Find(packId)?.item_id ?? 0,
            ProductType.ChoosePack => items[0].ElementAtOrDefault(3),
            _ => 0,
        };
        return first > 0 ? [[first, .. items[0][1..]], .. items[1..]] : items;
    }

    private static void AddBenefit(Visit visit, CsvShop row)
    {
        var (benefits, now) = (visit.Player.Benefits, visit.Calendar.UnixSeconds);
        var before = benefits.Left(row.ID, now);
        benefits.Add(row.ID, visit.Tables.Rows<CsvShopEquity>().FirstOrDefault(equity => equity.ShopId == row.ID)?.TimeLimit ?? 0, now);
        visit.Change(row.ID + BenefitCategory, before, benefits.Left(row.ID, now));
    }

    /// <summary>The day on which the limit of an offer began to count anew; 0 where it never does.</summary>
    private static int LimitSince(Visit visit, CsvShop row) => (ProductType)row.ShopType switch
    {
        ProductType.DailyStore or ProductType.Opera or ProductType.Power => visit.Calendar.Today,
        ProductType.OperaWeekly => visit.Calendar.ThisWeek,
        ProductType.ChoosePack or ProductType.OperaMonthly or ProductType.SeasonPassAdvanced => visit.Calendar.ThisMonth,
        _ => 0,
    };
}
