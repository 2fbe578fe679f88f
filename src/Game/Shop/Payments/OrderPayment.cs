using MessageStruct;

namespace Game;

/// <summary>
/// Pays through a service that wants an order from the game server first. The goods come from the server, once the service has told it of
/// the payment.
/// </summary>
public abstract class OrderPayment
{
    private const string FailedKey = "353e2b27-60fb-4623-bbc3-37bf14df84a9";
    private const int WaitingSeconds = 30;

    /// <summary>The reason for the waiting screen; the server's word on the payment ends it.</summary>
    private const int PaymentWaiting = 1;

    /// <summary>The name of the service in the log.</summary>
    protected abstract string Name { get; }

    /// <summary>The kind of order that the server makes.</summary>
    protected abstract int Category { get; }

    /// <summary>False without an offer for which a growth pack could be bought.</summary>
    protected bool CheckPack(int shopItemId, int param1)
    {
        if (param1 > 0 || CsvConfigManager.GetConfig<CsvShop>(shopItemId)?.ShopType != (int)ProductType.GrowthPack)
        {
            return true;
        }
        ZyLog.LogWarning(LogModule.Sys, $"[{Name}] 成长礼包缺少 pack_id，shopId={shopItemId}");
        ShowPaymentFailed();
        return false;
    }

    protected void Order(int shopItemId, int param1, Action<S_To_C_1006> answered) => SocketManager.Instance.SendMsg(
        () => new C_To_S_1006 { id = shopItemId, param1 = param1, cat = Category }, answered);

    protected void Pay(string orderInfo, string provider)
    {
        try
        {
            IapBridge.Instance.PayWithOrderInfo(orderInfo, OnPaymentResult, provider);
        }
        catch (Exception error)
        {
            ZyLog.LogWarning(LogModule.Sys, Describe(error));
            ShowPaymentFailed();
        }
    }

    protected static void ShowPaymentFailed() => UiToast.ShowText(FailedKey);

    /// <summary>For the log, when the payment could not even be opened.</summary>
    protected abstract string Describe(Exception error);

    /// <summary>What the statistics learn about a payment that failed.</summary>
    protected abstract void TrackFailure(IapPurchaseResult? result);

    private void OnPaymentResult(IapPurchaseResult? result)
    {
        if (result is { Success: true } or { IsPending: true })
        {
            UiManager.Instance.Show<ComLoading>(
                UiConfig.ComLoading, static loading => loading.ShowInfo(LocalizedUtil.Instance.StringHelper(CommonTextKeys.PaymentPending), PaymentWaiting, WaitingSeconds));
        }
        else if (result is { UserCancelled: true })
        {
            UiToast.ShowText(CommonTextKeys.PaymentCancelled);
        }
        else
        {
            TrackFailure(result);
            ShowPaymentFailed();
        }
    }
}
