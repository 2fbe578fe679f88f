using MessageStruct;
using Tables;

namespace Server;

/// <summary>Payments with money: receipts of a store, each credited once, and the gifts for a first payment.</summary>
internal static class PaymentMessages
{
    private const int Credited = 1;
    private const int CreditedBefore = 2;

    /// <summary>The receipt is good, but nobody can tell what was bought.</summary>
    private const int Unknown = 4;

    private const int LongestReceipt = 512;

    /// <param name="isPaid">Asks the store about a receipt for one of its products. Without it nothing can be paid.</param>
    public static void AddTo(MessageTable table, Func<string, string, bool>? isPaid, Tries tries)
    {
        table.ForPlayers<C_To_S_1052, S_To_C_1052>(
            static (visit, request) => new() { ret = Credit(visit, request.receipt!, request.product_id!, request.shop_id, request.pack_id) },
            before: (player, request) => Check(player, request.receipt, request.product_id),
            isSaved: true);
        table.ForPlayers<C_To_S_1034, S_To_C_1034>(
            static (visit, request) => new()
            {
                ret = Credit(visit, request.receipt!, request.product_id!, request.shop_id_hint, request.pack_id_hint),
                verified_purchase_token = request.receipt,
            },
            before: (player, request) => Check(player, request.receipt, request.product_id),
            isSaved: true);
        table.ForPlayers<C_To_S_1033, S_To_C_1033>((visit, request) =>
        {
            var first = visit.Player.Payments.FirstDay;
            var unlocked = first is null ? 0 : visit.Calendar.Today - first.Value + 1;
            if (request.cat != 1)
            {
                Claim(visit, request.received_day, unlocked);
            }
            return new() { ret = 1, has_recharge = first is not null, unlock_day = unlocked, received_days = visit.Player.Payments.Claimed() };
        });

        void Check(int player, string? receipt, string? product)
        {
            if (isPaid is null && !table.Content.Settings.TrialPayments)
            {
                throw new Refusal("no_store");
            }
            if (string.IsNullOrEmpty(receipt) || receipt.Length > LongestReceipt || product is null)
            {
                throw new Refusal("not_paid");
            }
            var subject = $"receipt {player}";
            if (!tries.Begin(subject))
            {
                throw new Refusal("too_many_tries");
            }
            if (isPaid?.Invoke(receipt, product) == false)
            {
                throw new Refusal("not_paid");
            }
            tries.Succeeded(subject);
        }
    }

    /// <summary>For servers on which paying is only tried out. Nothing was paid yet, so limits hold.</summary>
    public static void SellForNothing(Visit visit, CsvShop row, int packId)
    {
        CheckOffer(visit, row, packId);
        HandOver(visit, row, packId, "test " + Guid.NewGuid());
    }

    /// <summary>What a payment service needs to know. Nothing was paid yet, so limits hold.</summary>
    public static PaymentOrder Order(Visit visit, bool hasStore, CsvShop row, int packId)
    {
        if (!hasStore)
        {
            throw new Refusal("no_store");
        }
        CheckOffer(visit, row, packId);
        return new PaymentOrder($"order {Guid.NewGuid():N}", visit.Player.UserId, row.ID, packId, row.ChannelProductId ?? "");
    }

    /// <summary>Services may tell of a payment more than once.</summary>
    public static void Deliver(Visit visit, PaymentOrder order)
    {
        if (!visit.Player.Payments.IsCredited(order.Id) && visit.Tables.Find<CsvShop>(order.ShopId) is { } row)
        {
            HandOverPaid(visit, row, order.PackId, order.Id);
        }
    }

    /// <summary>The same where nobody is left to get the goods.</summary>
    public static void Note(Visit visit, PaymentOrder order)
    {
        if (!visit.Player.Payments.IsCredited(order.Id))
        {
            visit.Player.Payments.Credit(order.Id, order.ShopId, visit.Calendar.Today);
        }
    }

    private static void CheckOffer(Visit visit, CsvShop row, int packId)
    {
        if (row.CurrType != (int)ShopCurrency.Money || !IsOnOffer(visit, row, packId))
        {
            throw new Refusal("not_possible");
        }
        if (visit.Left(row) == 0)
        {
            throw new Refusal("sold_out");
        }
        PlayingTime.CheckPayment(visit, row);
    }

    private static int Credit(Visit visit, string receipt, string productId, int shopId, int packId)
    {
        if (visit.Player.Payments.IsCredited(receipt))
        {
            return CreditedBefore;
        }
        CsvShop[] sold = [.. visit.Tables.Rows<CsvShop>().Where(row => row.ChannelProductId == productId)];
        var row = Array.Find(sold, row => row.ID == shopId) ?? (sold.Length == 1 ? sold[0] : null);
        if (row is null || (row.ShopType == (int)ProductType.GrowthPack && visit.Player.GrowthPacks.Find(packId)?.shop_id != row.ID))
        {
            throw new Refusal("not_matched", Unknown);
        }
        HandOverPaid(visit, row, packId, receipt);
        return Credited;
    }

    /// <summary>
    /// What was paid is handed over whatever limits say: the player cannot have his money back. Only the gift of a first purchase comes
    /// once, since the same offer without it has a row of its own.
    /// </summary>
    private static void HandOverPaid(Visit visit, CsvShop row, int packId, string receipt) =>
        HandOver(visit, visit.Left(row) == 0 ? WithoutFirstGift(visit, row) : row, packId, receipt);

    private static CsvShop WithoutFirstGift(Visit visit, CsvShop row) =>
        row.ShopType == (int)ProductType.Recharge ? visit.Tables.Find<CsvShop>(row.ID + CsvShop.NormalRechargeOffset) ?? row : row;

    private static bool IsOnOffer(Visit visit, CsvShop row, int packId) => row.ShopType != (int)ProductType.GrowthPack
        || visit.Player.GrowthPacks.OnOffer(visit.Calendar.UnixSeconds).Exists(pack => pack.pack_id == packId && pack.shop_id == row.ID);

    private static void HandOver(Visit visit, CsvShop row, int packId, string receipt)
    {
        visit.Player.Payments.Credit(receipt, row.ID, visit.Calendar.Today);
        visit.IsPaid = true;
        visit.HandOver(row, packId);
    }

    private static void Claim(Visit visit, int day, int unlocked)
    {
        if (day < 1 || day > unlocked || visit.Tables.Find<CsvFirstRecharge>(day) is not { } gift || !visit.Player.Payments.Claim(day))
        {
            throw new Refusal("not_possible");
        }
        visit.Give(visit.Tables.Find<CsvReward>(gift.RewardID)?.ItemList ?? []);
    }
}
