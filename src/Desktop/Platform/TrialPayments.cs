using Engine;
using Game;
using Server;

namespace Desktop;

/// <summary>
/// Stands in for services that are paid by order. They take no money and say so, but otherwise do as such services do: a moment after the
/// player they tell the game server that the order is paid.
/// </summary>
internal sealed class TrialPayments(World world, Action<PaymentOrder> paid)
{
    /// <summary>As long as the player may look at the game waiting for it.</summary>
    private const float Seconds = 1.5f;

    public static bool Takes(string? provider) => provider is PayProvider.Alipay or PayProvider.WeChatPay;

    public void Pay(NativeCallbackPayload arguments, Action<string> reply)
    {
        var order = PaymentOrder.Parse(arguments.Get("param1")!);
        TrialTill.Open(world, order.Product, isTaken =>
        {
            reply(isTaken ? $"success=true&provider={arguments.Get("param5")}&orderId={order.Id}" : "cancelled=true");
            if (isTaken)
            {
                // Also when the player leaves before.
                world.Quitting += Confirm;
                world.Tweens.Sequence().Wait(Seconds).OnComplete(Confirm);
            }
        });

        void Confirm()
        {
            world.Quitting -= Confirm;
            paid(order);
        }
    }

    /// <summary>Lets the player choose among those who take money in this edition. Where there is one only, nobody is asked.</summary>
    public static void ChooseProvider(World world, Action<string> reply)
    {
        var offered = ClientEnv.GetPayProviders() is { Length: > 0 } names ? names.Split(',') : [PayProvider.Myket];
        if (offered.Length == 1)
        {
            reply(Chosen(offered[0]));
            return;
        }
        var choice = AssetPacks.Current.Find<Template>("TrialPayChoice")!.Make(world.Find("Canvas"), active: true);
        foreach (var way in choice.Find("root/ways")!.Children)
        {
            way.SetActive(offered.Contains(way.Name));
            way.GetOrAdd<Button>().Clicked += () => End(Chosen(way.Name));
        }
        choice.Find("root/close")!.GetOrAdd<Button>().Clicked += () => End("cancelled=true");
        choice.Find("root/close")!.GetOrAdd<EscapeKey>();

        void End(string answer)
        {
            choice.Destroy();
            reply(answer);
        }

        static string Chosen(string provider) => "success=true&provider=" + provider;
    }
}
