namespace Game.Tests;

/// <summary>A platform that does what the test says.</summary>
public sealed class ScriptedShell : INativeShell
{
    public List<string> Calls { get; } = [];

    public Func<string, int> Answer { get; set; } = static _ => NativeBridge.ResultAsync;

    public int Call(string operation, string? argument)
    {
        Calls.Add($"{operation} {argument}");
        return Answer(operation);
    }

    /// <summary>What it knows of the edition; without it, the program asks itself.</summary>
    public Dictionary<string, string?>? Edition { get; set; }

    public bool KnowsEdition => Edition != null;

    public string? Get(string getter) => Edition![getter];

    public static void Say(string message) => NativeBridge.Instance!.OnNativeReturn(message);
}
