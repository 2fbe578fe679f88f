using System.Text.Json;
using Engine;
using Game;

namespace Desktop;

/// <summary>
/// Stands in for the services of a phone. Advertisements are a short panel of our own, and the store and the accounts are for
/// trying out. A file platform.json in the player's folder can hold other answers, such as
/// <c>{"login": "cancelled=true", "requestReview": 2}</c>: a text is what the service answers later, a number the result of the call.
/// It is read anew for each call.
/// </summary>
internal sealed class PhoneServices(World world, TrialStore store, TrialPayments payments, TrialAccounts accounts) : INativeShell
{
    private const string AnswersFile = "platform.json";
    private const string ReviewKey = "8b1c6a52-3e0f-4f58-9d39-5f0f3c2f7a11";

    private readonly HouseAdService _ads = new(world);

    public int Call(string operation, string? argument)
    {
        var arguments = NativeCallbackPayload.Parse(argument);
        if (operation == "showAd")
        {
            return _ads.Call(arguments.Get("param1"));
        }
        var prepared = ReadAnswer(operation);
        if (prepared.ValueKind == JsonValueKind.Number)
        {
            return prepared.GetInt32();
        }
        if ((prepared.ValueKind == JsonValueKind.String ? prepared.GetString() : store.Answer(operation, arguments)) is { } answer)
        {
            Reply(world, operation, answer);
            return NativeBridge.ResultAsync;
        }
        switch (operation)
        {
            case "selectPayMethod":
                TrialPayments.ChooseProvider(world, answer => Reply(world, operation, answer));
                return NativeBridge.ResultAsync;
            case "startPay" when TrialPayments.Takes(arguments.Get("param5")):
                payments.Pay(arguments, answer => Reply(world, operation, answer));
                return NativeBridge.ResultAsync;
            case "startPay":
                store.Sell(world, arguments, answer => Reply(world, operation, answer));
                return NativeBridge.ResultAsync;
            case "login":
                accounts.SignIn(world, arguments.Get("param3") != "force", answer => Reply(world, operation, answer));
                return NativeBridge.ResultAsync;
            case "openGuest" or "openSigned" when ClientEnv.GetCustomerServiceUrl() is { Length: > 0 } page:
                Device.OpenPage(page);
                return NativeBridge.ResultAccepted;
            case "requestReview":
                UiTips.ShowNotice(LocalizedUtil.Instance.StringHelper(ReviewKey), buttonText: "");
                return NativeBridge.ResultAccepted;
            // They go no further than the log, where every call stands.
            case "trackEvent" or "firebase" or "isAppsFlyerConfigured" or "trackAppsFlyerEvent":
                return NativeBridge.ResultAccepted;
            default:
                return NativeBridge.ResultNotSupported;
        }
    }

    /// <summary>Comes with the next frame, as the answer of a real service would at the earliest.</summary>
    public static void Reply(World world, string operation, string answer) =>
        world.MainLoop.Post(() => NativeBridge.Instance?.OnNativeReturn($"{operation}|{answer}"));

    private static JsonElement ReadAnswer(string operation) =>
        Storage.Files.Read(AnswersFile) is { } text
            ? JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text)!.GetValueOrDefault(operation)
            : default;
}
