using Engine;
using Game;
using MessageStruct;

namespace Desktop;

/// <summary>Finds the folders that the game works with.</summary>
internal static class Places
{
    /// <summary>The packs beside the program, or those of the repository it was built in.</summary>
    /// <exception cref="IOException">They are missing or damaged.</exception>
    public static void OpenContent()
    {
        ComponentTypes.Register(typeof(AssetBundleManager).Assembly);
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
        {
            foreach (var folder in (ReadOnlySpan<string>)["content", "out/content"])
            {
                var path = Path.Combine(at.FullName, folder);
                if (Directory.Exists(path) && Directory.EnumerateFiles(path, "*.pack").Any())
                {
                    AssetPacks.Current = OpenAll(path);
                    return;
                }
            }
        }
        throw new IOException("The game's content is missing. ./play makes it.");
    }

    // Better no game than one that lacks half its pictures.
    private static AssetPacks OpenAll(string folder)
    {
        var packs = new AssetPacks(folder, BrixLib.Apply);
        try
        {
            foreach (var label in packs.Labels)
            {
                packs.Open(label);
            }
            // The others may lie on a server; this one holds the first screen.
            if (!packs.Labels.Contains(nameof(AssetBundleName.Init)))
            {
                throw new InvalidDataException($"The assets '{nameof(AssetBundleName.Init)}' are missing.");
            }
        }
        catch (InvalidDataException error)
        {
            throw new IOException($"{error.Message} Delete the folder {folder}: ./play makes it anew.", error);
        }
        return packs;
    }

    public static string DataFolder(string? wanted) => wanted ?? Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Meadowguard");
}
