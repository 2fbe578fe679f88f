namespace Game;

// What was earned with an advertisement is not lost with the connection: the request waits for the next login.
public sealed partial class ShopManager
{
    private readonly List<PendingAdRewardSend> m_pendingAdRewardSends = [];

    /// <summary>The name under which the statistics know the advertisement for a chest.</summary>
    public static string ResolveAdPlacementForTreasure(int treasureId)
    {
        switch (treasureId)
        {
            case 1001:
                return AdManager.Placement_ShopTreasureEquipment;
            case 1002:
                return AdManager.Placement_ShopTreasureTowerHero;
            case 1003:
                return AdManager.Placement_ShopTreasureStatue;
            default:
                ZyLog.LogWarning(LogModule.Sys, $"[Ad] Unknown treasure ad placement. treasureId={treasureId}");
                return "";
        }
    }

    public static string ResolveAdPlacementForShop(ProductType commodityType, int shopID)
    {
        switch (commodityType)
        {
            case ProductType.Power:
                return AdManager.Placement_ShopPowerSupply;
            case ProductType.Opera:
                return shopID switch
                {
                    > 4999 => AdManager.Placement_ShopOperaMonthly,
                    >= 4000 => AdManager.Placement_ShopOperaWeekly,
                    _ => AdManager.Placement_ShopOperaDaily,
                };
            case ProductType.DailyStore:
                return AdManager.Placement_ShopDailyAdBuy;
            default:
                ZyLog.LogWarning(LogModule.Sys, $"[Ad] Unknown shop ad placement. commodityType={commodityType}, shopID={shopID}");
                return "";
        }
    }

    /// <param name="send">True when the request went out.</param>
    /// <param name="context">Names it in the log.</param>
    public void SendAdRewardOrQueue(Func<bool> send, string context)
    {
        if (SocketManager.Instance.State == NetState.Connected && send())
        {
            return;
        }
        m_pendingAdRewardSends.Add(new PendingAdRewardSend(StoredIdentity.Uid, context, send));
        ZyLog.LogWarning(LogModule.Net, "[Ad] Reward request queued until reconnect: " + context);
        SocketManager.Instance.TryRecoverFromFailed();
    }

    public void FlushPendingAdRewardSends()
    {
        while (m_pendingAdRewardSends.Count > 0)
        {
            var first = m_pendingAdRewardSends[0];
            if (first.UserId == StoredIdentity.Uid)
            {
                if (SocketManager.Instance.State != NetState.Connected || !first.Send())
                {
                    return;
                }
                ZyLog.Log(LogModule.Net, "[Ad] Reward request sent after reconnect: " + first.Context);
            }
            m_pendingAdRewardSends.RemoveAt(0);
        }
    }

    private sealed record PendingAdRewardSend(int UserId, string Context, Func<bool> Send);
}
