/*
 * Runs the server from the command line until SIGINT or SIGTERM arrives. Arguments are read as
 * pairs of name and value and checked first; then the server starts, its rules are awaited, its
 * two addresses are printed, and the main thread blocks on the event that the signal handler sets.
 * Leaving the try block disposes the server before the handlers and the event go. The exit code is
 * 0 after a signal, 1 for a refused value or a caught error, and 2 for wrong usage.
 */
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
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
// Stops short of a last argument without a partner, whose odd count is turned down below. A name
// given twice keeps its later value.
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

if (!ushort.TryParse(given.GetValueOrDefault("--port", "0"), out var port))
{
    return Refuse($"--port: '{given["--port"]}' is no number from 0 to 65535.");
}
if (!IPAddress.TryParse(given.GetValueOrDefault("--listen", "127.0.0.1"), out var listen))
{
    return Refuse($"--listen: '{given["--listen"]}' is no address such as 0.0.0.0.");
}
var certificate = given.GetValueOrDefault("--certificate");
var password = given.GetValueOrDefault("--password-file");
if (certificate is null && !IPAddress.IsLoopback(listen))
{
    return Refuse("--listen: other computers may only connect securely. --certificate is missing.");
}

using var ended = new ManualResetEventSlim();
// Registered before the server starts: a signal during the start leaves the event set, and Wait
// then returns at once.
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
try
{
    using var server = GameServer.Start(new GameServerOptions
    {
        DataFolder = data,
        ContentFolder = given.GetValueOrDefault("--content", GameServerOptions.DefaultContent),
        MessagesPerSecond = 10,
        Port = port,
        Listen = listen,
        Certificate = certificate is null
            ? null
            : X509CertificateLoader.LoadPkcs12(File.ReadAllBytes(certificate), password is null ? null : File.ReadAllText(password).Trim()),
    });
    // GetResult throws the error itself, not an AggregateException around it, so the catches below
    // can match its type.
    server.Rules.GetAwaiter().GetResult();
    // Where games connect, and where their statistics go.
    Console.WriteLine(server.Address);
    Console.WriteLine(server.ReportAddress);
    ended.Wait();
    return 0;
}
catch (CryptographicException error)
{
    return Refuse($"{certificate}: {error.Message}");
}
catch (SocketException error)
{
    return Refuse($"{listen}, port {port}: {error.Message}");
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException)
{
    // A DiskException is an IOException too, so its message ends here.
    return Refuse(error.Message);
}

static int Refuse(string reason)
{
    Console.Error.WriteLine(reason);
    return 1;
}

void End(PosixSignalContext signal)
{
    // Keeps the signal from ending the process by default, so that the main thread can wake and
    // dispose the server.
    signal.Cancel = true;
    ended.Set();
}
