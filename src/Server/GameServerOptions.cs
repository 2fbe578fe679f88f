using System.Net;
using System.Security.Cryptography.X509Certificates;
using Tables;

namespace Server;

/// <summary>How a server is started.</summary>
public sealed record GameServerOptions
{
    /// <summary>Beside the program.</summary>
    public static readonly string DefaultContent = Path.Combine(AppContext.BaseDirectory, "server");

    /// <summary>The player's data folder. The server keeps its books in the folder "server" there.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Holds the tables, the new player's start, gift codes and texts.</summary>
    public string ContentFolder { get; init; } = DefaultContent;

    /// <summary>Only this computer can connect unless another address is given; that also needs a certificate.</summary>
    public IPAddress Listen { get; init; } = IPAddress.Loopback;

    /// <summary>0: any free one.</summary>
    public int Port { get; init; }

    public X509Certificate2? Certificate { get; init; }

    /// <summary>How many each line may send for long, so that greedy clients keep no others waiting. 0: any number.</summary>
    public int MessagesPerSecond { get; init; }

    /// <summary>Asks the store whether a receipt is good for one of its products. Without a store nothing can be paid.</summary>
    public Func<string, string, bool>? IsPaid { get; init; }

    /// <summary>Asks another service whether a token shows that its user has signed in. Without it accounts of such services are refused.</summary>
    public Func<string, string, bool>? IsSignedIn { get; init; }

    /// <summary>Hands over what costs money without a payment, for trying out.</summary>
    public bool TestPayments { get; init; }

    public TimeProvider Clock { get; init; } = new SteadyClock();

    public ITableLog Log { get; init; } = new ConsoleLog();
}
