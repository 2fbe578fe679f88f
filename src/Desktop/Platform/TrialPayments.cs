using System.Text.Json;
using Engine;
using Game;
using Server;

namespace Desktop;

/// <summary>
/// Stands in for services that are paid by order. They take no money and say so, but otherwise do as such services do: a moment after the
/// player they tell the game server that the order is paid, and again until it has answered, also when the program has ended meanwhile.
/// </summary>
internal sealed class TrialPayments
{
    private const string OrdersFile = "trial-orders.json";

    /// <summary>As long as the player may look at the game waiting for it.</summary>
    private const float Seconds = 1.5f;
    private const float SecondsToNextTry = 10;

    private readonly World _world;
    private readonly Func<bool> _knowsServer;
    private readonly Func<PaymentOrder, Task> _tell;

    /// <summary>Paid, and the game server has not answered yet.</summary>
    private List<PaymentOrder> _paid =
        Storage.Files.ReadOrPutAside(OrdersFile, static text => JsonSerializer.Deserialize<List<PaymentOrder>>(text)) ?? [];

    /// <param name="knowsServer">False while the game plays on a server that would never hear of a payment here.</param>
    /// <param name="tell">Tells the game server of a paid order. It may hear of one several times.</param>
    public TrialPayments(World world, Func<bool> knowsServer, Func<PaymentOrder, Task> tell)
    {
        _world = world;
        _knowsServer = knowsServer;
        _tell = tell;
        _paid.ForEach(order => TellIn(Seconds, order));
    }

    public static bool Takes(string? provider) => provider is PayProvider.Alipay or PayProvider.WeChatPay;

    public void Pay(NativeCallbackPayload arguments, Action<string> reply)
    {
        if (!_knowsServer())
        {
            reply("success=false&message=the game server does not know this service");
            return;
        }
        var order = PaymentOrder.Parse(arguments.Get("param1")!);
        TrialTill.Open(_world, order.Product, isTaken => reply(isTaken ? Paid(order, arguments.Get("param5")) : "cancelled=true"));
    }

    private string Paid(PaymentOrder order, string? provider)
    {
        try
        {
            Keep([.. _paid, order]);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"Nothing was paid, since it could not be noted: {error.Message}");
            return "success=false&message=not noted";
        }
        TellIn(Seconds, order);
        return $"success=true&provider={provider}&orderId={order.Id}";
    }

    private void TellIn(float seconds, PaymentOrder order) => _world.Tweens.Call(seconds, () => _ = Tell(order));

    private async Task Tell(PaymentOrder order)
    {
        try
        {
            // The game goes on while the server works.
            await Task.Run(() => _tell(order));
            Keep([.. _paid.Where(other => other != order)]);
        }
        catch (Exception error)
        {
            Log.Warning($"The game server hears of {order.Id} again, since it did not answer: {error.Message}");
            TellIn(SecondsToNextTry, order);
        }
    }

    private void Keep(List<PaymentOrder> paid)
    {
        Storage.Files.Write(OrdersFile, JsonSerializer.Serialize(paid));
        _paid = paid;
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
