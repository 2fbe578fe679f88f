/*
 * Drives servers inside the test process to their limits: connections and memory per line,
 * messages per second, questions to the store, new guests, wrong tokens and the size of the report
 * file. The pattern is the same throughout: a greedy client goes up to a limit and is held back,
 * while a neighbour, often from another address, must be served as before. Where a limit recovers
 * with time, the test moves the clock of RunningServer forward instead of waiting.
 */
using System.Diagnostics;
using System.Net;
using System.Net.WebSockets;
using MessageStruct;
using Microsoft.AspNetCore.Http;

namespace Server.Tests;

/// <summary>
/// What one client can take from the others: lines, memory, accounts, and room on the disk. Runs by itself: the memory of other tests
/// would count too.
/// </summary>
[Collection(nameof(LimitTests))]
[CollectionDefinition(nameof(LimitTests), DisableParallelization = true)]
public sealed class LimitTests : IDisposable
{
    /// <summary>
    /// Two loopback addresses make one machine look like two clients, since the server counts by
    /// the address a connection comes from.
    /// </summary>
    private static readonly IPAddress _greedy = IPAddress.Parse("127.0.0.2");
    private static readonly IPAddress _other = IPAddress.Parse("127.0.0.3");

    /// <summary>
    /// xUnit creates the class anew for each test, so every test gets its own server and no used-up
    /// limit carries over.
    /// </summary>
    private readonly RunningServer _running = new();

    public void Dispose() => _running.Dispose();

    [Fact]
    public async Task One_address_cannot_take_all_lines_and_long_messages_leave_nothing_in_memory()
    {
        var lines = new List<SimulatedPlayer>();
        for (var i = 0; i < 256; i++)
        {
            lines.Add(await Connect(_greedy));
        }
        // The 257th line from one address is refused during the handshake, while the neighbour
        // still gets in.
        await Assert.ThrowsAsync<WebSocketException>(() => Connect(_greedy));
        using var neighbour = await Connect(_other);

        // A line that has sent its first message is as large as it gets by itself.
        await SendToAll(100);
        // The server shares this process, so its buffers count in the measured heap. The full
        // collection removes garbage that would blur the comparison.
        var before = GC.GetTotalMemory(forceFullCollection: true);
        await SendToAll((1 << 16) - 1);
        // A short message after the long one gives every line the occasion to let go of its large
        // buffer before the second measurement.
        await SendToAll(100);
        // Lines that kept their messages would have 16 MB; the pools of the runtime keep some of them for a while.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 8 << 20);

        lines[0].Dispose();
        // The server learns of the closed line a little later, so the place may not be free at the
        // first try.
        await Until(async () =>
        {
            using var next = await Connect(_greedy);
        });
        lines.ForEach(line => line.Dispose());

        async Task SendToAll(int length)
        {
            foreach (var line in lines)
            {
                await line.Send(new byte[length]);
                // Waiting for this answer makes sure that the bytes before it were dealt with and
                // that the line has survived them.
                await line.Ask(new C_To_S_1000());
            }
        }
    }

    [Fact]
    public async Task Who_asks_without_end_waits_and_nobody_waits_with_him()
    {
        var folder = Path.Combine(_running.DataFolder, "budget");
        // A server with its own folder, because the one in _running does not have this low rate.
        using var server = GameServer.Start(new GameServerOptions { DataFolder = folder, ContentFolder = RunningServer.Rules, MessagesPerSecond = 50 });
        using var greedy = await SimulatedPlayer.Enter(server.Address, "greedy");
        using var neighbour = await SimulatedPlayer.Enter(server.Address, "neighbour");
        var start = Stopwatch.GetTimestamp();
        // Five seconds' worth he has in advance.
        var asking = Ask(times: 350);
        await neighbour.Profile();
        // If the greedy player were finished by now, the neighbour's answer would not prove that
        // he was served during the wait.
        Assert.False(asking.IsCompleted);
        await asking;
        // Of 350 messages 250 are covered by the reserve; the other 100 take 2 seconds at 50 a
        // second. The lower bound leaves a little for inexact timing, the upper one merely stops a
        // hang from passing.
        Assert.InRange(Stopwatch.GetElapsedTime(start).TotalSeconds, 1.9, 60);

        async Task Ask(int times)
        {
            for (var i = 0; i < times; i++)
            {
                await greedy.Ask(new C_To_S_1000());
            }
        }
    }

    [Fact]
    public async Task A_slow_store_holds_up_nobody_else_and_is_not_asked_about_wrong_receipts_for_ever()
    {
        var asked = 0;
        using SemaphoreSlim question = new(0), answer = new(0);
        using var server = GameServer.Start(new GameServerOptions
        {
            DataFolder = Path.Combine(_running.DataFolder, "store"),
            ContentFolder = RunningServer.Rules,
            IsPaid = (receipt, _) =>
            {
                // Needs no lock, because the one buyer awaits each purchase before the next.
                asked++;
                question.Release();
                // Blocks like a slow store. If nobody releases it within 20 seconds the receipt
                // counts as unpaid, so the test fails instead of hanging.
                return answer.Wait(TimeSpan.FromSeconds(20)) && receipt == "good";
            },
        });
        using var buyer = await SimulatedPlayer.Enter(server.Address, "buyer");
        using var neighbour = await SimulatedPlayer.Enter(server.Address, "neighbour");
        var buying = Buy("good");
        // Waits until the server is really inside the question; otherwise the neighbour might be
        // served before the store was asked at all.
        await question.WaitAsync();
        await neighbour.Profile();
        Assert.False(buying.IsCompleted);
        // Releases far more than one answer, so the wrong receipts below are not held up.
        answer.Release(100);
        Assert.Equal(1, await buying);

        for (var i = 0; i < 20; i++)
        {
            Assert.Equal(0, await Buy("wrong"));
        }
        // One question for the good receipt and ten for the wrong ones. The other ten purchases
        // were refused without asking the store.
        Assert.Equal(11, asked);

        async Task<int> Buy(string receipt) => (await buyer.Ask(
            new C_To_S_1052 { receipt = receipt, product_id = "rubies", shop_id = 7001 })).ret;
    }

    [Fact]
    public async Task One_address_cannot_fill_the_books_with_guests()
    {
        for (var i = 0; i < 100; i++)
        {
            using var guest = await Connect(_greedy);
            Assert.Equal(1, (await guest.LogIn(new C_To_S_1001 { uuid = $"guest {i}" })).ret);
        }
        Assert.Equal(0, await LogIn(_greedy, "one more"));
        // The limit is on new accounts: a guest who is already in the books still gets in from the
        // same address.
        Assert.Equal(1, await LogIn(_greedy, "guest 7"));
        Assert.Equal(1, await LogIn(_other, "one more"));
        _running.Clock.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(1, await LogIn(_greedy, "the next"));

        async Task<int> LogIn(IPAddress from, string device)
        {
            using var guest = await Connect(from);
            return (await guest.LogIn(new C_To_S_1001 { uuid = device })).ret;
        }
    }

    [Fact]
    public async Task Wrong_tokens_lock_out_neither_neighbours_nor_let_anybody_try_all_players()
    {
        using var owner = await SimulatedPlayer.Enter(_running.Server.Address, "owner", _greedy);
        using var neighbour = await SimulatedPlayer.Enter(_running.Server.Address, "neighbour", _greedy);
        using var guesser = await Connect(_greedy);
        for (var i = 0; i < 20; i++)
        {
            // The token is off by 1 to 20, so no guess can hit it.
            Assert.Equal(0, await Try(guesser, owner.UserId, owner.Token + 1 + i));
        }
        using (var back = await Connect(_greedy))
        {
            // Twenty misses on one player must not shut out others who share the address.
            Assert.Equal(1, await Try(back, neighbour.UserId, neighbour.Token));
        }

        for (var i = 0; i < 100; i++)
        {
            Assert.Equal(0, await Try(guesser, 1000 + i, 1));
        }
        // After a hundred more misses, spread over many players, even the right token is refused
        // here. From the other address it still works, so the account itself is not locked.
        Assert.Equal(0, await Try(guesser, neighbour.UserId, neighbour.Token));
        using var elsewhere = await Connect(_other);
        Assert.Equal(1, await Try(elsewhere, neighbour.UserId, neighbour.Token));

        static async Task<int> Try(SimulatedPlayer player, int userId, int token)
        {
            (player.UserId, player.Token) = (userId, token);
            return (await player.Ask(new C_To_S_1040())).ret;
        }
    }

    [Fact]
    public async Task Reports_fill_only_their_own_file_and_old_ones_make_room()
    {
        var options = new GameServerOptions { DataFolder = _running.DataFolder, Clock = _running.Clock };
        using var reports = new Reports(Path.Combine(_running.DataFolder, "small.db"), options, mostPages: 60);
        var sent = 0;
        int last;
        // Each report stores about 15 KB of text until the file has reached its 60 pages. The
        // bound on sent ends the loop if the limit never takes hold.
        while ((last = await Report()) == 200)
        {
            Assert.InRange(sent, 0, 100);
        }
        Assert.Equal(507, last);
        // A full report file must not keep new players out of the books.
        using var player = await _running.NewPlayer();

        _running.Clock.Pass(TimeSpan.FromDays(31));
        Assert.Equal(200, await Report());

        async Task<int> Report()
        {
            var text = new string('x', 3000);
            // The ids are formed when string.Join runs through the sequence, after sent has been
            // raised, so no two reports share one. The space between the closing braces keeps the
            // raw string from reading them as the end of an interpolation.
            var events = Enumerable.Range(0, 5).Select(i => $$"""{"event_id":"{{sent}} {{i}}","properties":{"param1":"{{text}}"} }""");
            sent++;
            var context = new DefaultHttpContext();
            context.Request.Body = new MemoryStream(BrixLib.EncryptString($$"""{"events":[{{string.Join(',', events)}}]}"""));
            await reports.Receive(context);
            return context.Response.StatusCode;
        }
    }

    private Task<SimulatedPlayer> Connect(IPAddress from) => SimulatedPlayer.Connect(_running.Server.Address, from);

    /// <summary>
    /// Repeats the work while the connection fails, 20 ms apart. After 1000 repeats, at least 20
    /// seconds, the exception goes through to the test; other exceptions do so at once.
    /// </summary>
    private static async Task Until(Func<Task> works)
    {
        for (var tries = 0; ; tries++)
        {
            try
            {
                await works();
                return;
            }
            catch (WebSocketException) when (tries < 1000)
            {
                await Task.Delay(20);
            }
        }
    }
}
