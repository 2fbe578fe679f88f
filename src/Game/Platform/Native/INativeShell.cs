namespace Game;

/// <summary>
/// The platform that the game runs on: it signs in, plays advertisements and sells. Answers that take time go to
/// <see cref="NativeBridge.OnNativeReturn"/>, on the main loop.
/// </summary>
public interface INativeShell
{
    /// <param name="argument">Made by <see cref="NativeArg"/>.</param>
    /// <returns>One of the results in <see cref="NativeBridge"/>.</returns>
    int Call(string operation, string? argument);

    /// <summary>True where the edition is the platform's own: then <see cref="ClientEnv"/> asks here.</summary>
    bool KnowsEdition => false;

    /// <summary>What the platform knows about the edition, by a name such as "getChannelName". Flags are "true" or "false".</summary>
    string? Get(string getter) => throw new NotSupportedException("the platform does not know it");
}
