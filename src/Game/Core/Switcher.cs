namespace Game;

/// <summary>Developer switches in the environment of the process.</summary>
public static class Switcher
{
    public static bool IsSwitchOn(string variableName) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variableName));
}
