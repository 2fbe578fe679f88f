using System.Text.Json;
using Engine;
using Game;

namespace Desktop;

/// <summary>
/// Stands in for the services of a phone. Advertisements are a short panel of our own. Accounts and stores do not exist here, and the
/// game is told so, unless the player's folder holds a file platform.json with answers for trying out, such as
/// <c>{"login": "cancelled=true", "requestReview": 2}</c>: a text is what the service answers later, a number the result of the call.
/// It is read anew for each call.
/// </summary>
internal sealed class PhoneServices(World world) : INativeShell
{
    private const string AnswersFile = "platform.json";

    private readonly HouseAdService _ads = new(world);

    public int Call(string operation, string? argument)
    {
        if (operation == "showAd")
        {
            return _ads.Call(NativeCallbackPayload.Parse(argument).Get("param1"));
        }
        var answer = ReadAnswer(operation);
        if (answer.ValueKind == JsonValueKind.Number)
        {
            return answer.GetInt32();
        }
        if (answer.ValueKind != JsonValueKind.String)
        {
            return NativeBridge.ResultNotSupported;
        }
        Reply(world, operation, answer.GetString()!);
        return NativeBridge.ResultAsync;
    }

    /// <summary>Comes with the next frame, as the answer of a real service would at the earliest.</summary>
    public static void Reply(World world, string operation, string answer) =>
        world.MainLoop.Post(() => NativeBridge.Instance?.OnNativeReturn($"{operation}|{answer}"));

    private static JsonElement ReadAnswer(string operation) =>
        Storage.Files.Read(AnswersFile) is { } text
            ? JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text)!.GetValueOrDefault(operation)
            : default;
}
