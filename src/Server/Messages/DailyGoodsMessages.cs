/*
 * Serves the daily shop, where a client can look at its goods, have them drawn anew for an
 * advertisement, or buy one. The handler reads the day's shelf from the player's DailyGoods, lets
 * Choose draw one when the day has none yet, and then acts on the request's cat. Choose fixes the
 * row ids and discounts, which are saved with the number of refreshes. Show looks up prices and
 * remaining purchases again for each reply, so they reflect a purchase made just before.
 */
using MessageStruct;
using Tables;

namespace Server;

/// <summary>The goods of the day: each player has his own, and can have others brought a few times.</summary>
internal static class DailyGoodsMessages
{
    /// <summary>Pieces for towers in the line-up, and for other towers and heroes that the player has.</summary>
    private const int Own = 2;

    private const int RarityWeights = 1;
    private const int Refresh = 2;
    private const int Buy = 3;

    public static void AddTo(MessageTable table) => table.ForPlayers<C_To_S_1016, S_To_C_1016>((visit, request) =>
    {
        var (goods, today) = (visit.Player.DailyGoods, visit.Calendar.Today);
        var shelf = goods.Find(today);
        if (shelf is null)
        {
            // Saved at once because the choice is random: otherwise the next request would show
            // other goods, and a purchase could miss the offer that the player saw.
            shelf = new DailyGoods.Shelf(0, Choose(visit));
            goods.Save(today, shelf.Value);
        }
        switch (request.cat)
        {
            // When no advertisement can be taken, no case matches and the reply shows the
            // unchanged shelf.
            case Refresh when visit.TakeAdvertisement():
                if (shelf.Value.Refreshes >= visit.Setting(GameFuncId.DailyGoodsRefreshes))
                {
                    throw new Refusal("not_possible");
                }
                shelf = new DailyGoods.Shelf(shelf.Value.Refreshes + 1, Choose(visit));
                goods.Save(today, shelf.Value);
                break;
            case Buy:
                var offer = shelf.Value.Offers.Find(offer => offer.ShopId == request.shop_id);
                // The request names only the row; the discount comes from the saved shelf.
                visit.Sell(visit.Tables.Find<CsvShop>(offer.ShopId) ?? throw new Refusal("not_possible"), offer.PercentOff);
                break;
        }
        return new S_To_C_1016
        {
            ret = 1,
            daily_shop_list = shelf.Value.Offers.ConvertAll(offer => Show(visit, offer)),
            refresh_time = visit.Calendar.UnixSeconds + visit.Calendar.Tomorrow,
            cur_server_time = visit.Calendar.UnixSeconds,
            reload_count = Math.Max(0, visit.Setting(GameFuncId.DailyGoodsRefreshes) - shelf.Value.Refreshes),
        };
    });

    private static MsgDailyShopItem Show(Visit visit, DailyGoods.Offer offer)
    {
        var row = visit.Tables.Find<CsvShop>(offer.ShopId)!;
        var item = FirstItem(visit, row);
        return new MsgDailyShopItem
        {
            id = row.ID,
            commodity = new Item { tid = item[0], num = item[1], rarity = item.ElementAtOrDefault(2) },
            origin_price = Sales.Price(row),
            discount_price = Sales.Price(row, offer.PercentOff),
            currency_type = row.CurrType,
            purchase_limit = visit.Left(row),
        };
    }

    /// <summary>A gift, pieces of what the player has, and small things. What he has bought today comes again only when all else has.</summary>
    private static List<DailyGoods.Offer> Choose(Visit visit)
    {
        var grown = visit.GrownTowers();
        // A row needs at least an id and a number in its first item, since Show reads both. LINQ
        // sorts are stable, so the second one puts the least sold rows first and keeps the random
        // order among equals.
        CsvShop[] rows =
        [
            .. visit.Tables.Rows<CsvShop>()
                .Where(row => row.ShopType == (int)ProductType.DailyStore && FirstItem(visit, row) is [var item, _, ..] && !grown.Contains(item))
                .OrderBy(_ => Random.Shared.Next())
                .OrderBy(visit.Sold),
        ];
        var pieces = rows.ToLookup(row => ItemKind.Of(FirstItem(visit, row)[0]) is ItemType.Tower or ItemKind.Hero);
        var inUse = visit.Player.Loadouts.Active().tower_tids!;
        List<CsvShop> own = [.. pieces[true].Where(row => inUse.Contains(FirstItem(visit, row)[0])).Take(Own)];
        // Up to two more come from the remaining pieces, so own holds at most four rows. The inner
        // list is complete before own grows.
        own.AddRange(ByRarity(visit, [.. pieces[true].Except(own).Where(row => IsOwned(visit, FirstItem(visit, row)[0]))]).Take(Own));

        var gift = pieces[false].Where(IsGift).Take(1).ToList();
        // Small things fill what is left: with a setting of 8, four pieces and one gift leave room
        // for three. Take yields nothing for zero or less.
        var small = pieces[false].Where(static row => !IsGift(row)).Take(visit.Setting(GameFuncId.DailyGoods) - own.Count - gift.Count);
        // One piece at random gets the discount; without pieces nothing does.
        var bargain = own.Count == 0 ? null : own[Random.Shared.Next(own.Count)];
        return
        [
            .. gift.Concat(own).Concat(small)
                .Select(row => new DailyGoods.Offer(row.ID, row == bargain ? visit.Setting(GameFuncId.DailyGoodsDiscount) : 0)),
        ];
    }

    private static int[] FirstItem(Visit visit, CsvShop row) => visit.Tables.Find<CsvReward>(row.RewardId)?.ItemList?.FirstOrDefault() ?? [];

    private static bool IsGift(CsvShop row) => row.CurrType == (int)ShopCurrency.Advertisement;

    private static bool IsOwned(Visit visit, int tid) => visit.Player.Towers.IsUsable(tid) || visit.Player.Heroes.IsUsable(tid);

    /// <summary>Puts the rows in a random order in which rarer ones tend to come later.</summary>
    private static IEnumerable<CsvShop> ByRarity(Visit visit, List<CsvShop> rows)
    {
        var row = visit.Tables.Find<CsvRewardRarity>(RarityWeights);
        // The smallest key comes first. For a random 0.5, weight 1 gives 0.69 and weight 10 gives
        // 0.069, so heavier rows tend to lead; of two rows with weights 3 and 1, the first wins
        // three times in four.
        return rows.OrderBy(offer => -Math.Log(Random.Shared.NextDouble()) / Weight(offer));

        double Weight(CsvShop offer)
        {
            // Rarity and RarityWeight run side by side. An unlisted rarity or a missing table row
            // counts as weight 1.
            var place = Array.IndexOf(row?.Rarity ?? [], offer.Rarity);
            return place < 0 ? 1 : row!.RarityWeight![place];
        }
    }
}
