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

    public static void Say(string message) => NativeBridge.Instance!.OnNativeReturn(message);
}
