namespace Game;

/// <summary>Those who take money, by the names that the platform has for them.</summary>
public static class PayProvider
{
    public const string WeChatPay = "wechat_pay";
    public const string Alipay = "alipay";
    public const string GooglePlay = "google_play_billing";
    public const string Bazaar = "bazaar_iab";
    public const string Myket = "myket_iab";
}
