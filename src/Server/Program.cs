using System.Net;
using System.Runtime.InteropServices;
using System.Security.Cryptography.X509Certificates;
using Server;

const string Usage = """
    usage: Server --data FOLDER [--content FOLDER] [--port N] [--listen ADDRESS --certificate FILE [--password-file FILE]]
      --data           where accounts and books are kept
      --content        tables, gift codes and texts in place of those beside the program
      --port           0 or nothing: any free one
      --listen         lets other computers in, for example 0.0.0.0; needs a certificate (PKCS #12)
      --password-file  holds the password of the certificate
    """;

var given = new Dictionary<string, string>();
for (var i = 0; i + 1 < args.Length; i += 2)
{
    given[args[i]] = args[i + 1];
}
if (args.Length % 2 != 0 || !given.TryGetValue("--data", out var data)
    || given.Keys.Except(["--data", "--content", "--port", "--listen", "--certificate", "--password-file"]).Any())
{
    Console.Error.WriteLine(Usage);
    return 2;
}

using var ended = new ManualResetEventSlim();
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
var certificate = given.GetValueOrDefault("--certificate");
var password = given.GetValueOrDefault("--password-file");
using var server = Start(new GameServerOptions
{
    DataFolder = data,
    ContentFolder = given.GetValueOrDefault("--content", GameServerOptions.DefaultContent),
    MessagesPerSecond = 10,
    Port = int.Parse(given.GetValueOrDefault("--port", "0")),
    Listen = IPAddress.Parse(given.GetValueOrDefault("--listen", "127.0.0.1")),
    Certificate = certificate is null
        ? null
        : X509CertificateLoader.LoadPkcs12FromFile(certificate, password is null ? null : File.ReadAllText(password).Trim()),
});
if (server is null)
{
    return 1;
}
// Where games connect, and where their statistics go.
Console.WriteLine(server.Address);
Console.WriteLine(server.ReportAddress);
ended.Wait();
return 0;

static GameServer? Start(GameServerOptions options)
{
    try
    {
        return GameServer.Start(options);
    }
    catch (IOException error)
    {
        Console.Error.WriteLine(error.Message);
        return null;
    }
}

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    ended.Set();
}
