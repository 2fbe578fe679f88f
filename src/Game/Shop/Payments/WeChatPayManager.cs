/*
 * Orders a shop item from the server and hands the payment data in the reply to the native
 * payment. Pay stops at once when CheckPack refuses, and otherwise sends the order. A usable reply
 * goes to the inherited Pay, whose callback shows the waiting screen, the cancellation or the
 * failure.
 */
namespace Game;

/// <summary>Pays with WeChat Pay.</summary>
public sealed class WeChatPayManager : OrderPayment
{
    public static WeChatPayManager Instance => GameService<WeChatPayManager>.Get(static () => new WeChatPayManager());

    protected override string Name => "WeChatPay";

    protected override int Category => 2;

    public void Pay(int shopItemId, int param1)
    {
        if (!CheckPack(shopItemId, param1))
        {
            return;
        }
        Order(shopItemId, param1, reply =>
        {
            EventManager.sendEvent(EventName.Msg_Buy, reply.ret);
            if (reply.ret == 1 && !string.IsNullOrWhiteSpace(reply.info))
            {
                Pay(reply.info, PayProvider.WeChatPay);
                return;
            }
            // Reached with ret 1 only when info is blank; it is logged and then falls through to
            // the failure toast.
            if (reply.ret == 1)
            {
                ZyLog.LogWarning(LogModule.Sys, "[WeChatPay] 1006 未返回支付参数");
            }
            // Those whose purchases are limited read about that instead.
            if (reply.ret is not (2 or 3))
            {
                ShowPaymentFailed();
            }
        });
    }

    protected override string Describe(Exception error) => "[WeChatPay] 启动原生支付失败: " + error.Message;

    protected override void TrackFailure(IapPurchaseResult? result) => DotSystem.Track("gift_fail", PayProvider.WeChatPay, "");
}
