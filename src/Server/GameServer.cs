using System.Net;
using System.Net.WebSockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Tables;

namespace Server;

/// <summary>The game server: plays alone inside the program, or for many as a program of its own.</summary>
public sealed class GameServer : IDisposable
{
    private readonly ITableLog _log;
    private readonly int _messagesPerSecond;
    private readonly WebApplication _web;
    private readonly Lines _lines = new();
    private readonly Online _online = new();
    private readonly MessageTable _messages;
    private readonly Reports _reports;
    private readonly CancellationTokenSource _stop = new();
    private readonly Task _news;

    private GameServer(GameServerOptions options)
    {
        // Reading the tables takes longer than all the rest, and nobody needs them before the first login.
        var content = Task.Run(() => DiskException.Watch(options.ContentFolder, () => new GameContent(options.ContentFolder, options.Log)));
        Rules = content;
        _log = options.Log;
        _messagesPerSecond = options.MessagesPerSecond;

        var folder = Path.Combine(options.DataFolder, "server");
        (Database, var calendar) = OpenBooks(folder, options);
        _reports = new Reports(Path.Combine(folder, "reports.db"), options);

        var tries = new Tries(options.Clock);
        var accounts = new Accounts(Database, _online, tries, options.IsSignedIn);
        OnlyGuest = accounts.FindOnlyGuest();
        _messages = new MessageTable(Database, accounts, content, calendar, options);
        AccountMessages.AddTo(_messages, accounts, calendar);
        InventoryMessages.AddTo(_messages);
        ReforgeMessages.AddTo(_messages);
        StatueMessages.AddTo(_messages);
        HeroMessages.AddTo(_messages);
        LoadoutMessages.AddTo(_messages);
        GiftMessages.AddTo(_messages, tries);
        BattleMessages.AddTo(_messages);
        SettlementMessages.AddTo(_messages);
        StageMessages.AddTo(_messages);
        ShopMessages.AddTo(_messages, options.TestPayments, hasStore: options.IsPaid is not null);
        PaymentMessages.AddTo(_messages, options.IsPaid, tries);
        DailyGoodsMessages.AddTo(_messages);
        ChestMessages.AddTo(_messages);
        SeasonMessages.AddTo(_messages);
        GrowthPackMessages.AddTo(_messages);
        QuestMessages.AddTo(_messages);
        LetterMessages.AddTo(_messages);
        AttendanceMessages.AddTo(_messages);
        HenMessages.AddTo(_messages);
        RankMessages.AddTo(_messages);
        NoticeMessages.AddTo(_messages);

        try
        {
            _web = Listen(options);
        }
        catch
        {
            Database.Dispose();
            throw;
        }
        var web = new Uri(_web.Urls.First());
        Address = new UriBuilder(web) { Scheme = web.Scheme == "https" ? "wss" : "ws", Path = "/ws" }.Uri;
        ReportAddress = new Uri(web, "/report2");
        _news = Task.Run(BringNews);
    }

    /// <summary>Where clients connect.</summary>
    public Uri Address { get; }

    /// <summary>Where clients post their reports; the path of the report follows.</summary>
    public Uri ReportAddress { get; }

    /// <summary>Ends when the rules are read. Nobody can play when it fails, with a <see cref="DiskException"/>.</summary>
    public Task Rules { get; }

    /// <summary>What was done about damaged books at this start; nothing when they were as they should be.</summary>
    public Repair? Repair => Database.Repair;

    /// <summary>Nobody has played here before this start, or nothing is left of it.</summary>
    public bool IsNew => Database.IsNew;

    /// <summary>
    /// The device of the only guest there was at the start, for a computer that has forgotten its own; nothing when there were none or several.
    /// </summary>
    public string? OnlyGuest { get; }

    internal Database Database { get; }

    /// <summary>Changes the books of a player without a message of his. His game learns of it when it asks for the profile.</summary>
    internal void Change(int userId, Action<Visit> change) => _messages.Change(userId, change);

    /// <exception cref="DiskException">The server cannot work with its files.</exception>
    /// <exception cref="IOException">The port is taken.</exception>
    public static GameServer Start(GameServerOptions options) =>
        IPAddress.IsLoopback(options.Listen) || options.Certificate is not null
            ? new GameServer(options)
            : throw new ArgumentException("Other computers may only connect securely: a certificate is needed.", nameof(options));

    private static (Database, Calendar) OpenBooks(string folder, GameServerOptions options) => DiskException.Watch(folder, () =>
    {
        MakeFolder(folder);
        var books = Database.Open(Path.Combine(folder, "books.db"), "Books", options.Log, copy: Path.Combine(folder, "books.copy.db"));
        try
        {
            return (books, new Calendar(options.Clock, books));
        }
        catch
        {
            books.Dispose();
            throw;
        }
    });

    // Nobody else on this computer may read the accounts.
    private static void MakeFolder(string folder)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(folder);
            return;
        }
        const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        var made = Directory.CreateDirectory(folder, owner);
        // One that was there may have been opened meanwhile, by a backup put back for example.
        made.UnixFileMode = owner;
    }

    /// <summary>Sends a push to a player who is online; false when he is not.</summary>
    public bool Push<T>(int userId, T record)
    {
        var connection = _online.Find(userId);
        _ = connection?.Send(MessageTable.Frame(record), _stop.Token);
        return connection is not null;
    }

    /// <summary>A payment service tells that an order was paid. The goods are the player's at once, and his game hears of them if it runs.</summary>
    public Task Deliver(PaymentOrder order)
    {
        if (_online.Find(order.UserId) is { } buyer)
        {
            return buyer.Tell(() => _messages.Deliver(order, buyer), _stop.Token);
        }
        _messages.Deliver(order, buyer: null);
        return Task.CompletedTask;
    }

    public void Dispose()
    {
        _stop.Cancel();
        _news.GetAwaiter().GetResult();
        _web.StopAsync().GetAwaiter().GetResult();
        ((IDisposable)_web).Dispose();
        _reports.Dispose();
        Database.Dispose();
    }

    /// <summary>Tells players of what comes back by itself, in the second in which it does.</summary>
    private async Task BringNews()
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        try
        {
            while (await seconds.WaitForNextTickAsync(_stop.Token))
            {
                foreach (var connection in _online.All)
                {
                    _ = BringNews(connection);
                }
            }
        }
        catch (OperationCanceledException)
        {
            // The server stops.
        }
    }

    private async Task BringNews(Connection connection)
    {
        try
        {
            await connection.BringNews(_stop.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // The player has just left, or the server stops.
        }
        catch (Exception error)
        {
            _log.Error($"Player {connection.UserId} could not be told what has come back: {error}");
        }
    }

    private WebApplication Listen(GameServerOptions options)
    {
        // The empty builder leaves out configuration files, logging and routing: the game waits for this start.
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Services.AddSingleton<IHostLifetime, QuietLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = Reports.LongestBatch;
            kestrel.Listen(options.Listen, options.Port, endpoint =>
            {
                if (options.Certificate is not null)
                {
                    endpoint.UseHttps(options.Certificate);
                }
            });
        });
        var web = builder.Build();
        var silence = TimeSpan.FromSeconds(15);
        web.UseWebSockets(new WebSocketOptions { KeepAliveInterval = silence, KeepAliveTimeout = silence });
        web.Run(Serve);
        web.StartAsync().GetAwaiter().GetResult();
        return web;
    }

    private async Task Serve(HttpContext context)
    {
        // Browsers always name the page that asks. No page has any business here, not even on the player's own computer.
        if (context.Request.Headers.Origin.Count > 0)
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        var origin = Lines.Origin(context.Connection.RemoteIpAddress);
        if (!_lines.Open(origin))
        {
            context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
            return;
        }
        try
        {
            await Serve(context, origin);
        }
        finally
        {
            _lines.Close(origin);
        }
    }

    private async Task Serve(HttpContext context, string origin)
    {
        if (context.WebSockets.IsWebSocketRequest && context.Request.Path == "/ws")
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            await Serve(new Connection(socket, origin, _messages, _messagesPerSecond > 0 ? new Budget(_messagesPerSecond) : null));
        }
        else if (context.Request.Method == "POST" && context.Request.Path.StartsWithSegments("/report2"))
        {
            await _reports.Receive(context);
        }
        else
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
        }
    }

    private async Task Serve(Connection connection)
    {
        try
        {
            await connection.Serve(_stop.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException)
        {
            // The client is gone, or the server stops: both end a connection in the ordinary way.
        }
        catch (Exception error)
        {
            _log.Error($"The connection of player {connection.UserId} has ended: {error}");
        }
        finally
        {
            _online.Leave(connection);
        }
    }
}
