/*
 * Checks through a scripted shell which calls AppsFlyerChannelEvents makes to the native side, and
 * how the shell's result decides whether an event is sent again.
 */
namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class AppsFlyerChannelEventsTests
{
    private readonly ScriptedShell _shell = new() { Answer = static _ => NativeBridge.ResultAccepted };

    public AppsFlyerChannelEventsTests()
    {
        StaticServices.Reset();
        NativeBridge.Shell = _shell;
        NativeBridge.EnsureExists();
    }

    [Fact]
    public void A_registration_counts_once_and_only_when_it_was_taken()
    {
        // The service is there but skips the event, so the first registration of 7 does not count
        // and is sent again.
        _shell.Answer = static name => name == "trackAppsFlyerEvent" ? NativeBridge.ResultSkipped : NativeBridge.ResultAccepted;
        AppsFlyerChannelEvents.RegistrationCompleted(7);
        _shell.Answer = static _ => NativeBridge.ResultAccepted;
        AppsFlyerChannelEvents.RegistrationCompleted(7);
        AppsFlyerChannelEvents.RegistrationCompleted(7);
        AppsFlyerChannelEvents.RegistrationCompleted(8);
        string[] registration = ["trackAppsFlyerEvent param1=af_complete_registration"];
        // Of four calls three reach the shell: 7 skipped, 7 accepted and 8. The third call for 7
        // is held back, and the question about the configuration is asked once.
        Assert.Equal(["isAppsFlyerConfigured ", .. registration, .. registration, .. registration], _shell.Calls);
    }

    [Fact]
    public void Editions_without_the_service_are_asked_once()
    {
        _shell.Answer = static _ => NativeBridge.ResultNotSupported;
        AppsFlyerChannelEvents.LevelAchieved(2);
        AppsFlyerChannelEvents.LevelAchieved(3);
        // The refusal is remembered, so the second level neither asks again nor sends an event.
        Assert.Equal(["isAppsFlyerConfigured "], _shell.Calls);
    }
}
