namespace Engine;

/// <summary>What stays between runs. The program opens a folder; until then everything lives in memory.</summary>
public static class Storage
{
    static Storage() => Open(new MemoryFiles());

    public static IFileStore Files { get; private set; } = null!;

    public static Preferences Preferences { get; private set; } = null!;

    public static SecretStore Secrets { get; private set; } = null!;

    public static void Open(IFileStore files)
    {
        Files = files;
        Preferences = new Preferences(files);
        Secrets = new SecretStore(files);
    }
}
