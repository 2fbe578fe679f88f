/*
 * Gets an order string from the game server and hands it to the inherited payment. CheckPack comes
 * first and can stop the purchase before an order is made; an empty order ends in the failure
 * message.
 */
namespace Game;

/// <summary>Pays with Alipay.</summary>
public sealed class AlipayManager : OrderPayment
{
    public static AlipayManager Instance => GameService<AlipayManager>.Get(static () => new AlipayManager());

    protected override string Name => "Alipay";

    protected override int Category => 1;

    public void Pay(int shopItemId, int param1, string provider)
    {
        if (!CheckPack(shopItemId, param1))
        {
            return;
        }
        GetOrderStr(shopItemId, param1, order =>
        {
            if (string.IsNullOrEmpty(order))
            {
                ZyLog.LogWarning(LogModule.Sys, "<color=blue>[Alipay]:</color>订单orderStr为空！");
                ShowPaymentFailed();
                return;
            }
            // Another overload than this one: the inherited Pay takes the finished order string.
            Pay(order, provider);
        });
    }

    /// <param name="callback">Gets null when the server refuses.</param>
    public void GetOrderStr(int shopItemId, int param1, Action<string?> callback) => Order(shopItemId, param1, reply =>
    {
        // Only ret 1 yields the order. Msg_Buy follows after the callback, for refusals too.
        callback(reply.ret == 1 ? reply.info : null);
        EventManager.sendEvent(EventName.Msg_Buy, reply.ret);
    });

    protected override string Describe(Exception error) => "<color=red>[Alipay Error]:</color>" + error;

    /// <summary>
    /// Without a result an empty order ID is tracked.
    /// </summary>
    protected override void TrackFailure(IapPurchaseResult? result) =>
        DotSystem.Track("gift_fail", PayProvider.Alipay, result?.ChannelOrderId ?? "");
}
