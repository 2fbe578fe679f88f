using System.Collections.Concurrent;
using Engine;
using Game;

namespace Desktop;

/// <summary>
/// Stands in for the services whose accounts log in to the game. It believes everybody his name and says so; the game server asks it all
/// the same whether somebody is signed in.
/// </summary>
internal sealed class TrialAccounts
{
    private readonly ConcurrentDictionary<string, string> _userOfToken = [];

    /// <summary>For the game server, which asks from a thread of its own.</summary>
    public bool IsSignedIn(string user, string token) => _userOfToken.TryGetValue(token, out var owner) && owner == user;

    /// <summary>Asks the player for a name.</summary>
    public void SignIn(World world, Action<string> reply)
    {
        var sheet = AssetPacks.Current.Find<Template>("TrialSignIn")!.Make(world.Find("Canvas"), active: true);
        var name = sheet.Find("root/name")!.Get<InputField>()!;
        sheet.Find("root/enter")!.GetOrAdd<Button>().Clicked += () =>
        {
            if (name.Text.Trim() is { Length: > 0 } user)
            {
                End(SignedIn("trial " + user));
            }
        };
        sheet.Find("root/close")!.GetOrAdd<Button>().Clicked += () => End("cancelled=true");
        sheet.Find("root/close")!.GetOrAdd<EscapeKey>();

        void End(string answer)
        {
            sheet.Destroy();
            reply(answer);
        }
    }

    private string SignedIn(string user)
    {
        var token = Guid.NewGuid().ToString("N");
        _userOfToken[token] = user;
        var channel = ClientEnv.GetChannelName().ToLowerInvariant();
        var provider = channel is "apple" or "taptap" ? channel : "google";
        return $"success=true&provider={provider}&userId={Uri.EscapeDataString(user)}&idToken={token}&accessToken={token}";
    }
}
