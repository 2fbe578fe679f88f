/*
 * Checks over real web socket connections who gets into the server: guests known by their device,
 * accounts with a password and accounts vouched for by another service. Most steps go through
 * LogIn, which opens a connection for one request and closes it again, so that nothing but the
 * user id and token passed in ties two logins together. Tests about the connection itself hold on
 * to a SimulatedPlayer instead. All tests reach the server through _running, which restarts it on
 * the same data or moves its clock.
 */
using System.Net.WebSockets;
using System.Text;
using MessageStruct;

namespace Server.Tests;

public sealed class LoginTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each test, so no test sees the guests, accounts
    /// or blocked guesses of another.
    /// </summary>
    private readonly RunningServer _running = new();

    [Fact]
    public async Task Guest_is_created_once_and_comes_back_with_his_token_after_a_restart()
    {
        using var first = await SimulatedPlayer.Connect(_running.Server.Address);
        var created = await first.LogIn(new C_To_S_1001 { uuid = "my device", reg_type = -1 });
        Assert.Equal((1, true), (created.ret, created.is_reg));
        Assert.NotEqual(0, created.token);

        _running.Restart();
        // The restart leaves the first connection useless, so this one is new and carries the
        // identity only in the id and token.
        var resumed = await LogIn(new C_To_S_1001 { uuid = "my device", reg_type = -1 }, created.user_id, created.token);

        Assert.Equal((1, false, created.user_id, created.token), (resumed.ret, resumed.is_reg, resumed.user_id, resumed.token));
    }

    [Fact]
    public async Task A_server_names_its_guest_only_while_there_is_one()
    {
        // The three steps build on the same data: an account alone gives no name, the first guest
        // gives his, and a second guest makes the answer ambiguous and so null again.
        Assert.Null(await GuestAfter(new C_To_S_1001 { uuid = "milk", reg_type = 1, code = "open sesame", is_register = true }));
        Assert.Equal("my device", await GuestAfter(new C_To_S_1001 { uuid = "my device" }));
        Assert.Null(await GuestAfter(new C_To_S_1001 { uuid = "another" }));

        async Task<string?> GuestAfter(C_To_S_1001 login)
        {
            await LogIn(login);
            _running.Restart();
            return _running.Server.OnlyGuest;
        }
    }

    [Fact]
    public async Task Account_needs_its_password_which_is_not_in_the_file()
    {
        var account = new C_To_S_1001 { uuid = "milk", reg_type = 1, code = "open sesame" };
        var created = await LogIn(account with { is_register = true });
        Assert.Equal((1, true), (created.ret, created.is_reg));
        // Each attempt differs from the good login in one field, so each 0 has a single cause:
        // name taken, wrong password, unknown name, wrong kind of account.
        Assert.Equal(0, (await LogIn(account with { is_register = true })).ret);
        Assert.Equal(0, (await LogIn(account with { code = "open barley" })).ret);
        Assert.Equal(0, (await LogIn(account with { uuid = "mulk" })).ret);
        Assert.Equal(0, (await LogIn(account with { reg_type = 2 })).ret);
        Assert.Equal(created.user_id, (await LogIn(account)).user_id);

        // The files are searched after the server has ended, so whatever it writes while closing
        // is covered too.
        _running.Server.Dispose();
        var files = Directory.GetFiles(_running.DataFolder, "*", SearchOption.AllDirectories);
        // Assert.All passes on an empty list, so without this line a wrong folder would go
        // unnoticed.
        Assert.NotEmpty(files);
        // Latin1 turns each byte into one character, so the password would be found in the midst
        // of binary data as well.
        Assert.All(files, file => Assert.DoesNotContain("open sesame", Encoding.Latin1.GetString(File.ReadAllBytes(file))));
    }

    [Fact]
    public async Task Stale_token_opens_a_device_but_not_an_account()
    {
        var guest = await LogIn(new C_To_S_1001 { uuid = "device" });
        var account = await LogIn(new C_To_S_1001 { uuid = "milk", reg_type = 1, code = "secret", is_register = true });

        // Token 1 is a wrong one. A device is still let in under its old id, while the account
        // below gets 5 and has to show its password again.
        Assert.Equal(guest.user_id, (await LogIn(new C_To_S_1001 { uuid = "device", reg_type = -1 }, guest.user_id, 1)).user_id);
        Assert.Equal(5, (await LogIn(new C_To_S_1001 { uuid = "milk", reg_type = -1 }, account.user_id, 1)).ret);
        Assert.Equal(5, (await LogIn(new C_To_S_1001 { uuid = "milk", reg_type = -1 }, guest.user_id, guest.token)).ret);

        // A guest who calls himself like the account catches nobody.
        var trap = await LogIn(new C_To_S_1001 { uuid = "milk" });
        Assert.NotEqual(account.user_id, trap.user_id);
        // Now that a guest named milk exists, the stale login must still get 5 and not fall
        // through to that guest.
        Assert.Equal(5, (await LogIn(new C_To_S_1001 { uuid = "milk", reg_type = -1 }, account.user_id, 1)).ret);
    }

    [Fact]
    public async Task Account_of_another_service_needs_its_word_and_never_turns_into_a_new_guest()
    {
        var anna = new C_To_S_1001 { uuid = "anna", reg_type = 2, code = "signed by anna" };
        // The word has to fit the name: in these tests the service accepts "signed by " followed
        // by the uuid.
        Assert.Equal(0, (await LogIn(anna with { code = "signed by ben" })).ret);
        var created = await LogIn(anna);
        Assert.Equal((1, true), (created.ret, created.is_reg));
        var again = await LogIn(anna);
        Assert.Equal((created.user_id, false), (again.user_id, again.is_reg));
        // The second login has replaced the token, so the one from the first gets 5 although the
        // id is right.
        Assert.Equal(5, (await LogIn(new C_To_S_1001 { uuid = "anna", reg_type = -1 }, created.user_id, created.token)).ret);
        Assert.Equal(again.user_id, (await LogIn(new C_To_S_1001 { uuid = "anna", reg_type = -1 }, again.user_id, again.token)).user_id);
    }

    [Fact]
    public async Task Many_connections_at_once_guess_no_more_passwords_than_one()
    {
        var account = new C_To_S_1001 { uuid = "milk", reg_type = 1, code = "secret" };
        await LogIn(account with { is_register = true });
        var replies = await Task.WhenAll(Enumerable.Range(0, 14).Select(i => LogIn(account with { code = $"guess {i}" })));
        // Replies are grouped by their text. Ten guesses get one answer and four the other, so ten
        // are the limit even when all 14 arrive together; sorting makes the order of the groups
        // irrelevant.
        Assert.Equal([4, 10], replies.CountBy(reply => reply.info!).Select(answer => answer.Value).Order());
        // During the block even the right password is refused, or a guesser could tell that he had
        // hit it.
        Assert.Equal(0, (await LogIn(account)).ret);
        _running.Clock.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(1, (await LogIn(account)).ret);
    }

    [Fact]
    public async Task Nobody_speaks_for_another()
    {
        using var owner = await _running.NewPlayer();
        using var thief = await _running.NewPlayer();
        using var stranger = await SimulatedPlayer.Connect(_running.Server.Address);
        var rename = new C_To_S_1003 { cat = 5, value3 = "Thief" };

        (thief.UserId, thief.Token) = (owner.UserId, owner.Token);
        // Id and token are the owner's true ones, but this connection already speaks for the
        // thief. A connection that has not named anybody may use them, as the next test shows.
        Assert.Equal(0, (await thief.Ask(rename)).ret);
        Assert.Equal(0, (await stranger.Ask(rename)).ret);
        (stranger.UserId, stranger.Token) = (owner.UserId, owner.Token + 1);
        Assert.Equal(0, (await stranger.Ask(rename)).ret);
        Assert.Equal("Friend", (await owner.Profile()).name);
    }

    [Fact]
    public async Task Guessing_tokens_is_stopped_for_a_minute()
    {
        using var owner = await _running.NewPlayer();
        using var guesser = await SimulatedPlayer.Connect(_running.Server.Address);
        // Counting starts at 1 because adding 0 would give the right token.
        for (var i = 1; i <= 10; i++)
        {
            (guesser.UserId, guesser.Token) = (owner.UserId, owner.Token + i);
            Assert.Equal(0, (await guesser.Ask(new C_To_S_1040())).ret);
        }

        guesser.Token = owner.Token;
        // After ten wrong tokens the right one is refused as well. The owner's own connection goes
        // on working, so guessing does not lock him out.
        Assert.Equal(0, (await guesser.Ask(new C_To_S_1040())).ret);
        Assert.Equal(1, (await owner.Ask(new C_To_S_1040())).ret);
        _running.Clock.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(1, (await guesser.Ask(new C_To_S_1040())).ret);
    }

    [Fact]
    public async Task Second_login_ends_the_first()
    {
        using var first = await SimulatedPlayer.Enter(_running.Server.Address, "device");
        using var second = await SimulatedPlayer.Enter(_running.Server.Address, "device");

        Assert.Equal(6, (await first.NextPush<S_To_C_2001>()).item_flag);
        // With the valid token the late request can only fail because its connection has been
        // replaced.
        first.Token = second.Token;
        await first.Send(1003, new C_To_S_1003 { cat = 5, value3 = "Late" });
        // The connection is closed after the push, so waiting for another one throws.
        await Assert.ThrowsAsync<WebSocketException>(() => first.NextPush<S_To_C_2001>());
        var profile = await second.Profile();
        Assert.Equal((first.UserId, "Friend"), (profile.user_id, profile.name));
    }

    [Fact]
    public async Task Removed_account_is_gone_with_its_token()
    {
        using var player = await SimulatedPlayer.Enter(_running.Server.Address, "device");
        Assert.Equal(1, (await player.Ask(new C_To_S_1051())).ret);
        Assert.Equal(0, (await player.Ask(new C_To_S_1040())).ret);

        // The old id and token open nothing any more, and the device gets a new guest under
        // another id.
        var again = await LogIn(new C_To_S_1001 { uuid = "device", reg_type = -1 }, player.UserId, player.Token);
        Assert.True(again.is_reg);
        Assert.NotEqual(player.UserId, again.user_id);
    }

    /// <summary>
    /// Versions are compared part by part as numbers: 1.9.9 is older than 1.10 because 9 &lt; 10,
    /// though it would sort later as text. A missing version counts as too old.
    /// </summary>
    [Theory]
    [InlineData("1.9.9", 2, 6)]
    [InlineData("", 2, 6)]
    [InlineData("1.10", 1, 1)]
    [InlineData("2", 1, 1)]
    public async Task Old_clients_must_update(string version, int configured, int loggedIn)
    {
        using var own = RunningServer.With("client-configuration.json", """{"ret":1,"config":{"min_version":"1.10"}}""");
        using var client = await SimulatedPlayer.Connect(own.Server.Address);
        var configuration = await client.Ask(new C_To_S_1028 { client_version = version });
        Assert.Equal((configured, "1.10"), (configuration.ret, configuration.config.min_version));
        Assert.Equal(loggedIn, (await client.LogIn(new C_To_S_1001 { uuid = "device", client_version = version })).ret);
    }

    public void Dispose() => _running.Dispose();

    /// <summary>
    /// Leaving out id and token sends 0 for both, as a client does that has never logged in. The
    /// new identity is only in the reply, so callers must pass it on themselves.
    /// </summary>
    private async Task<S_To_C_1001> LogIn(C_To_S_1001 request, int userId = 0, int token = 0)
    {
        using var client = await SimulatedPlayer.Connect(_running.Server.Address);
        (client.UserId, client.Token) = (userId, token);
        return await client.LogIn(request);
    }
}
