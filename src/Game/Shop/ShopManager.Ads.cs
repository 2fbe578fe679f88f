using MessageStruct;

namespace Game;

// What was earned with an advertisement is lost neither with the line nor with a logout: the request waits for the player's next login, unless
// somebody else comes first.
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
            case ProductType.Opera or ProductType.OperaWeekly or ProductType.OperaMonthly:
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

    /// <summary>
    /// Asks until there is an answer, each time with the time of the first request, by which the server knows what it has handed over already.
    /// When it gives nothing, the player need not watch another one for the next try.
    /// </summary>
    public void AskForAdReward<TReply>(IRequest<TReply> request, Action<TReply> answered, AdReward earned)
        where TReply : struct
    {
        var id = MessageCatalogue.IdOf<TReply>();
        var askedAt = new MessageHead(id).send_time;
        SendAdRewardOrQueue(Send, earned.Context);

        bool Send()
        {
            var isSent = false;
            isSent = SocketManager.Instance.SendMsg(
                () => request,
                reply =>
                {
                    if (Ret.Of(reply) != 1)
                    {
                        AdManager.Instance.Owe(earned.Placement);
                    }
                    answered(reply);
                },
                lost: () =>
                {
                    if (isSent)
                    {
                        SendAdRewardOrQueue(Send, earned.Context);
                    }
                },
                new MessageHead(id) { send_time = askedAt });
            return isSent;
        }
    }

    private sealed record PendingAdRewardSend(int UserId, string Context, Func<bool> Send);
}
