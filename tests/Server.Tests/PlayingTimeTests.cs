/*
 * Checks how long guests and children may play, when, and how much a child may pay. Each test has
 * a server of its own, with limits of a few minutes so that they are soon reached. LogIn opens a
 * new connection for each attempt, and PlayFor moves the clock while the player stays connected.
 * Register gives a real name, after which the player has to log in again to be let in.
 */
using System.Net.WebSockets;
using MessageStruct;
using Tables;

namespace Server.Tests;

/// <summary>The rules on playing time, on a server that asks for real names. Its day begins at noon on the 31st of January 2026.</summary>
public sealed class PlayingTimeTests : IDisposable
{
    private const string GrownUp = "11010519800229004X";
    private const string Child = "110105201502280047";

    /// <summary>
    /// A single payment of a child in the first group may be 5 at most and a month's sum 9; the
    /// purchases below run into both.
    /// </summary>
    private readonly RunningServer _running = RunningServer.With("settings.json", """
        { "realNames": true, "guestMinutes": 1, "childMinutes": 2, "childHours": [8, 21], "childPayments": [[5, 9], [100, 400]] }
        """);

    public void Dispose() => _running.Dispose();

    private async Task<(SimulatedPlayer Player, S_To_C_1001 Reply)> LogIn(string device, int kind = LoginKind.Guest)
    {
        var player = await SimulatedPlayer.Connect(_running.Server.Address);
        // Id and token are taken over whatever the result is, because a player turned away for
        // want of a name registers under them.
        var reply = await player.LogIn(new C_To_S_1001 { uuid = device, reg_type = kind, code = "signed by " + device });
        (player.UserId, player.Token) = (reply.user_id, reply.token);
        return (player, reply);
    }

    private static async Task<int> Register(SimulatedPlayer player, string code) =>
        (await player.Ask(new C_To_S_1101 { id_name = "Anna", id_code = code })).ret;

    /// <summary>The server notices each second whether a minute has gone by.</summary>
    private async Task PlayFor(int minutes)
    {
        for (; minutes > 0; minutes--)
        {
            // Read before the clock moves, or a quick server could count the minute first and the
            // loop would wait forever.
            var before = Counted();
            _running.Clock.Pass(TimeSpan.FromMinutes(1));
            // Waiting for each minute to be booked keeps several from being noticed as one.
            while (Counted() == before)
            {
                await Task.Delay(50, TestContext.Current.CancellationToken);
            }
        }

        // Adds up the minutes of all players, so it suits tests with one player at a time. Without
        // any rows coalesce gives 0 instead of null.
        long Counted() => _running.Server.Database.Do(sql => sql.Number("SELECT coalesce(sum(ever), 0) FROM deed WHERE what = ?1", (int)QuestCondition.MinutePlayed)!.Value);
    }

    [Fact]
    public async Task Guest_looks_around_for_a_while_and_then_gives_his_name()
    {
        var (guest, reply) = await LogIn("guest");
        Assert.Equal((1, 0), (reply.ret, (await guest.Profile()).state));
        await PlayFor(minutes: 1);
        Assert.Equal(4, (await guest.NextPush<S_To_C_2001>()).item_flag);
        await Assert.ThrowsAsync<WebSocketException>(() => guest.NextPush<S_To_C_2001>());

        (guest, reply) = await LogIn("guest");
        // The used-up minute is remembered across logins. The connection stays open for
        // registering, while other requests get 0.
        Assert.Equal(8, reply.ret);
        Assert.Equal(0, (await guest.Ask(new C_To_S_1002())).ret);
        Assert.Equal(0, await Register(guest, "1234"));
        Assert.Equal(1, await Register(guest, GrownUp));
        (guest, reply) = await LogIn("guest");
        Assert.Equal((1, 1), (reply.ret, (await guest.Profile()).state));
    }

    [Fact]
    public async Task Child_plays_so_long_a_day_at_certain_hours_and_pays_little()
    {
        var (child, reply) = await LogIn("child", LoginKind.Google);
        // Unlike a guest, this player must give his name before he may play at all.
        Assert.Equal(2, reply.ret);
        await Register(child, Child);
        (child, reply) = await LogIn("child", LoginKind.Google);
        Assert.Equal((1, 2), (reply.ret, (await child.Profile()).state));
        // Yuan: 6 are too much at once, and 4 are so for the third time in a month.
        Assert.Equal("2113", $"{await Buy(7001)}{await Buy(6002)}{await Buy(6002)}{await Buy(6002)}");

        // The clock now shows 12:02 and both minutes are used up, so 3. Nine hours later it is
        // 21:02, past the permitted hours, so 4. Another twelve lead to 09:02 on the next day,
        // when the child may play again.
        await PlayFor(minutes: 2);
        Assert.Equal(3, (await LogIn("child", LoginKind.Google)).Reply.ret);
        _running.Clock.Pass(TimeSpan.FromHours(9));
        Assert.Equal(4, (await LogIn("child", LoginKind.Google)).Reply.ret);
        _running.Clock.Pass(TimeSpan.FromHours(12));
        Assert.Equal(1, (await LogIn("child", LoginKind.Google)).Reply.ret);

        async Task<int> Buy(int shop) => (await child.Ask(new C_To_S_1006 { id = shop, cat = 1 })).ret;
    }

    [Fact]
    public async Task Closed_server_lets_nobody_in()
    {
        using var closed = RunningServer.With("settings.json", """{ "closed": true }""");
        using var player = await SimulatedPlayer.Connect(closed.Server.Address);
        Assert.Equal(7, (await player.LogIn(new C_To_S_1001 { uuid = "device" })).ret);
    }
}
