/*
 * Answers the game's calls for a rewarded advertisement with a panel of its own. Call returns a
 * result code at once, while the status texts follow later, since PhoneServices.Reply posts them
 * to the main loop.
 */
using Engine;
using Game;

namespace Desktop;

/// <summary>Plays our own advertisement: it is always there, and whoever watches it to the end is rewarded.</summary>
internal sealed class HouseAdService(World world)
{
    private const string Operation = "showAd";

    public int Call(string? what)
    {
        switch (what)
        {
            case "load_rewarded":
                Report("status=loaded");
                return NativeBridge.ResultAsync;
            case "show_rewarded":
                Show();
                return NativeBridge.ResultAsync;
            case "cancel_rewarded":
                return NativeBridge.ResultAccepted;
            default:
                return NativeBridge.ResultNotSupported;
        }
    }

    private void Show()
    {
        var panel = AssetPacks.Current.Find<Template>("HouseAd")!.Make(world.Find("Canvas"), active: true);
        // The panel reports through the same method, so "rewarded" and "closed" reach the game
        // under the same operation as "opened".
        panel.Add<HouseAd>().Report = Report;
        Report("status=opened&provider=house");
    }

    private void Report(string status) => PhoneServices.Reply(world, Operation, status);
}
