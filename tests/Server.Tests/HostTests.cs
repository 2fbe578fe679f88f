/*
 * Checks how the server deals with those who connect: players, browsers, senders of reports, other
 * computers and other accounts of the same one. The tests share one running server and mostly
 * enter it with new players. Those that need other options, or change the data folder, start a
 * server of their own.
 */
using System.Net;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using MessageStruct;
using Tables;

namespace Server.Tests;

public sealed class HostTests(RunningServer running) : IClassFixture<RunningServer>
{
    [Fact]
    public async Task Every_request_of_the_catalogue_is_answered_once_under_its_own_id()
    {
        using var player = await running.NewPlayer();
        // Covers 1002 to 1101, without 1051 and the numbers that have no request.
        var ids = Enumerable.Range(1002, 100).Where(id => id is not 1051 && MessageCatalogue.Request(id) is not null);
        foreach (var id in ids)
        {
            var request = Activator.CreateInstance(MessageCatalogue.Request(id)!)!;
            // The request is held as an object, so the value is set in the very box that is sent,
            // even if the type is a struct. Types without this field are left as they are.
            request.GetType().GetField("cat")?.SetValue(request, 1);
            var reply = await player.Ask<Dictionary<string, object>>(id, request);
            // Names and order must match the fields of the reply type, so a field without a value
            // may not be left out either.
            Assert.Equal(MessageCatalogue.Reply(id)!.GetFields().Select(field => field.Name), reply.Keys);
        }
        // After all these nearly empty requests the connection must still answer.
        Assert.Equal(1, (await player.Ask(new C_To_S_1000())).ret);
    }

    [Fact]
    public async Task Pushes_reach_the_player_who_is_online()
    {
        using var player = await running.NewPlayer();
        var pack = new MsgGrowthPack { pack_id = 5, shop_id = 6 };
        Assert.True(running.Server.Push(player.UserId, default(S_To_C_2002)));
        Assert.True(running.Server.Push(player.UserId, default(S_To_C_2003)));
        Assert.True(running.Server.Push(player.UserId, default(S_To_C_2004)));
        Assert.True(running.Server.Push(player.UserId, new S_To_C_2005 { growth_pop = [pack] }));
        // Push tells whether the player was reached; for an id that is not online it returns
        // false.
        Assert.False(running.Server.Push(player.UserId + 1, default(S_To_C_2002)));

        await player.NextPush<S_To_C_2002>();
        await player.NextPush<S_To_C_2003>();
        await player.NextPush<S_To_C_2004>();
        Assert.Equal(pack, Assert.Single((await player.NextPush<S_To_C_2005>()).growth_pop!));
    }

    [Fact]
    public async Task Each_player_is_answered_in_his_language()
    {
        using var anna = await running.NewPlayer();
        using var shirin = await SimulatedPlayer.Connect(running.Server.Address);
        // Set before the login, because the name that a new player gets depends on the language.
        shirin.Language = LanguageType.FA_IR;
        await shirin.LogIn(new C_To_S_1001 { uuid = "shirin" });
        Assert.Equal(("Friend", "دوست"), ((await anna.Profile()).name, (await shirin.Profile()).name));
        Assert.Equal(("There is no such gift code.", "چنین کد هدیه‌ای نداریم."), (await Refusal(anna), await Refusal(shirin)));

        // A change of language holds from the next request on, without a new login.
        shirin.Language = LanguageType.ZH_CN;
        Assert.Equal("没有这个兑换码", await Refusal(shirin));

        static async Task<string?> Refusal(SimulatedPlayer player) =>
            (await player.Ask(new C_To_S_1036 { cdk = "nonsense" })).info;
    }

    [Fact]
    public async Task Reports_are_taken_enciphered_and_kept_once()
    {
        using var http = new HttpClient();
        var address = running.Server.ReportAddress + "/lqapi/dot";
        // Both events have the same id, and the whole batch is sent twice. The sender must get the
        // same good answer each time, or he would take a repetition for a failure.
        var batch = """{"user":{"user_id":"7"},"events":[{"event_id":"a","event_name":"app_init","event_time":5},{"event_id":"a"}]}""";
        for (var i = 0; i < 2; i++)
        {
            var reply = await http.PostAsync(address, new ByteArrayContent(BrixLib.EncryptString(batch)));
            Assert.Equal("""{"code":1}""", BrixLib.DecryptToString(await reply.Content.ReadAsByteArrayAsync()));
        }
        // The first body is right but not enciphered. The others are enciphered but not a batch,
        // or they name the same field twice.
        byte[][] bad = [Encoding.UTF8.GetBytes(batch), .. new[] { "null", "7", """{"events":[],"events":[]}""", """{"events":[{"event_id":"b","event_id":"c"}]}""" }.Select(BrixLib.EncryptString)];
        foreach (var body in bad)
        {
            Assert.Equal(HttpStatusCode.BadRequest, (await http.PostAsync(address, new ByteArrayContent(body))).StatusCode);
        }
    }

    [Fact]
    public async Task Pages_in_a_browser_get_nothing()
    {
        using var socket = new ClientWebSocket();
        // Browsers send this header with every WebSocket handshake, while the game's client does
        // without it, so its presence is enough to refuse.
        socket.Options.SetRequestHeader("Origin", "http://localhost");
        await Assert.ThrowsAsync<WebSocketException>(() => socket.ConnectAsync(running.Server.Address, CancellationToken.None));
    }

    [Fact]
    public void Two_servers_never_share_the_books() =>
        Assert.Equal(
        DiskTrouble.InUse,
        Assert.Throws<DiskException>(() => GameServer.Start(new GameServerOptions { DataFolder = running.DataFolder })).Trouble);

    [Fact]
    public void Data_folders_may_have_any_name()
    {
        // Quote, semicolon and equals sign have a meaning in a connection string. Taken as a
        // setting, the end of this name would keep the database in memory, and no file would
        // appear.
        var folder = Path.Combine(running.DataFolder, "Anna's games; Mode=Memory");
        GameServer.Start(new GameServerOptions { DataFolder = folder, ContentFolder = RunningServer.Rules }).Dispose();
        Assert.True(File.Exists(Path.Combine(folder, "server", "books.db")));
    }

    [Fact]
    public void Other_accounts_of_the_computer_cannot_read_the_books()
    {
        if (OperatingSystem.IsWindows())
        {
            Assert.Skip("Windows keeps the folders of its accounts apart by itself.");
            return;
        }
        // A server of its own, because the test changes the rights of the folder and restarts.
        using var own = new RunningServer();
        var folder = Path.Combine(own.DataFolder, "server");
        const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        Assert.Equal(owner, File.GetUnixFileMode(folder));
        // Opens the folder to others, to show that a start also narrows a folder that already
        // exists, and not only one it creates.
        File.SetUnixFileMode(folder, owner | UnixFileMode.OtherRead | UnixFileMode.OtherExecute);
        own.Restart();
        Assert.Equal(owner, File.GetUnixFileMode(folder));
    }

    [Fact]
    public async Task Other_computers_connect_only_securely()
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using var certificate = request.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        var folder = Directory.CreateTempSubdirectory("meadowguard-");
        var open = new GameServerOptions { DataFolder = folder.FullName, ContentFolder = RunningServer.Rules, Listen = IPAddress.Any };
        // Listening on all interfaces without a certificate is refused at the start, before
        // anybody can connect.
        Assert.Throws<ArgumentException>(() => GameServer.Start(open));

        using (var server = GameServer.Start(open with { Certificate = certificate }))
        using (var socket = new ClientWebSocket())
        {
            // Nobody vouches for a self-signed certificate, and its name is not the address used
            // below. The client therefore accepts exactly this one, by its thumbprint.
            socket.Options.RemoteCertificateValidationCallback = (_, shown, _, _) => shown!.GetCertHashString() == certificate.Thumbprint;
            await socket.ConnectAsync(new Uri($"wss://127.0.0.1:{server.Address.Port}/ws"), CancellationToken.None);
            Assert.Equal(WebSocketState.Open, socket.State);
        }
        // Reached only after the server is disposed and has let go of its files.
        folder.Delete(recursive: true);
    }
}
