using System.Collections.Concurrent;
using System.Text.Json;
using Engine;
using Game;

namespace Desktop;

/// <summary>
/// Stands in for the services whose accounts log in to the game. It believes everybody his name and says so; the game server asks it all
/// the same whether somebody is signed in.
/// </summary>
internal sealed class TrialAccounts
{
    private const string KnownFile = "trial-accounts.json";

    private readonly ConcurrentDictionary<string, string> _userOfToken = [];

    /// <summary>For the game server, which asks from a thread of its own.</summary>
    public bool IsSignedIn(string user, string token) => _userOfToken.TryGetValue(token, out var owner) && owner == user;

    /// <summary>Asks the player for a name.</summary>
    /// <param name="onlyKnown">Offers the names that have played before. Whoever is new has to say so first.</param>
    public void SignIn(World world, bool onlyKnown, Action<string> reply)
    {
        var sheet = AssetPacks.Current.Find<Template>("TrialSignIn")!.Make(world.Find("Canvas"), active: true);
        // The newest first.
        var known = Storage.Files.ReadOrPutAside(KnownFile, static text => JsonSerializer.Deserialize<List<string>>(text)) ?? [];
        var choice = sheet.Find("root/known")!;
        var write = sheet.Find("root/new")!;
        Offer(onlyKnown && known.Count > 0);
        choice.Find("other")!.GetOrAdd<Button>().Clicked += () => Offer(false);
        for (var i = 0; i < choice.Children.Count - 1; i++)
        {
            var button = choice.Children[i];
            button.SetActive(i < known.Count);
            if (i < known.Count)
            {
                var user = known[i];
                button.GetBelow<Label>()!.Tags = false;
                button.GetBelow<Label>()!.Text = user;
                button.GetOrAdd<Button>().Clicked += () => Enter(user);
            }
        }
        write.Find("enter")!.GetOrAdd<Button>().Clicked += () =>
        {
            if (write.Find("name")!.Get<InputField>()!.Text.Trim() is { Length: > 0 } user)
            {
                Enter(user);
            }
        };
        sheet.Find("root/close")!.GetOrAdd<Button>().Clicked += () => End("cancelled=true");
        sheet.Find("root/close")!.GetOrAdd<EscapeKey>();

        void Offer(bool isChoice)
        {
            choice.SetActive(isChoice);
            write.SetActive(!isChoice);
        }

        void Enter(string user)
        {
            try
            {
                Storage.Files.Write(KnownFile, JsonSerializer.Serialize(known.Where(name => name != user).Prepend(user)));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Error($"'{user}' will not be offered the next time: {error.Message}");
            }
            End(SignedIn("trial " + user));
        }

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
