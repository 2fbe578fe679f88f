/*
 * Runs a game server in a temporary folder, on a copy of the content that lies beside the test
 * binaries, with the caller's text as its settings. Dispose ends the server and removes the
 * folder.
 */
using Server;

namespace Playthrough.Tests;

/// <summary>A server of its own, as one runs for many players, with settings of its keeper's.</summary>
public sealed class OtherServer : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("server-").FullName;

    public OtherServer(string settings)
    {
        var source = Path.Combine(AppContext.BaseDirectory, "server");
        foreach (var file in Directory.GetFiles(source, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(_folder, "content", Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        // Has to come after the copying: it replaces a copied settings.json, while File.Copy
        // throws if its target exists already.
        File.WriteAllText(Path.Combine(_folder, "content", "settings.json"), settings);
        Server = GameServer.Start(new GameServerOptions { DataFolder = _folder, ContentFolder = Path.Combine(_folder, "content") });
    }

    public GameServer Server { get; }

    public string Address => Server.Address.ToString();

    public void Dispose()
    {
        Server.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
