namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class NativeStatsBridgeTests
{
    private readonly ScriptedShell _shell = new() { Answer = static _ => NativeBridge.ResultAccepted };
    private readonly NativeStatsBridge _statistics = new();

    public NativeStatsBridgeTests()
    {
        StaticServices.Reset();
        NativeBridge.Shell = _shell;
    }

    private string Sent => Uri.UnescapeDataString(_shell.Calls[^1]);

    [Fact]
    public void Events_bring_their_values_by_name_and_all_together()
    {
        Dictionary<string, string> values = new() { ["revenue"] = "", ["price"] = "9.99", ["orderId"] = "o", ["note"] = "a\tb\u0001\"é" };
        Assert.True(_statistics.SendEvent("bought", values));
        const string json = """{"revenue":"","price":"9.99","orderId":"o","note":"a\tb\u0001\"é"}""";
        Assert.Equal($"trackEvent param1=bought&param2=9.99&param3=o&param6={json}", Sent);
        _statistics.SendEvent("purchase_success", values);
        Assert.Equal($"trackEvent param1=purchase_success&param3=o&param6={json}", Sent);

        _shell.Answer = static _ => NativeBridge.ResultSkipped;
        Assert.False(_statistics.SendEvent("opened", null));
        Assert.Equal("trackEvent param1=opened", Sent);
    }
}
