namespace Game;

/// <summary>The log for developers. Texts are only put together when their line is written.</summary>
public static class ZyLog
{
    public static ZyLogSettings Settings { get; } = new();

    public static void Log(LogModule module, object message, string? color = null)
    {
        if (!IsModuleEnabled(module))
        {
            return;
        }
        string text = $"{GetModuleName(module)} {message}";
        Console.Error.WriteLine(string.IsNullOrEmpty(color) ? text : $"<color={color}>{text}</color>");
    }

    public static void LogFormat(LogModule module, string format, params object?[] args)
    {
        if (IsModuleEnabled(module))
        {
            Console.Error.WriteLine(string.Format($"{GetModuleName(module)} {format}", args));
        }
    }

    public static void LogWarning(LogModule module, object message)
    {
        if (IsLevelAtLeast(LogLevel.Warn))
        {
            Console.Error.WriteLine($"{GetModuleName(module)} {message}");
        }
    }

    public static void LogError(LogModule module, object message)
    {
        if (IsLevelAtLeast(LogLevel.Error))
        {
            Console.Error.WriteLine($"{GetModuleName(module)} {message}");
        }
    }

    /// <summary>Ask first where a message is costly to build.</summary>
    public static bool IsEnabled(LogModule module) => IsModuleEnabled(module);

    public static bool IsLevelAtLeast(LogLevel threshold) => Settings.logLevel >= threshold;

    public static string GetModuleName(LogModule module) => $"[{module}]";

    public static bool IsModuleEnabled(LogModule module) => IsLevelAtLeast(LogLevel.Debug) && module switch
    {
        LogModule.Tmp => Settings.enableTmp,
        LogModule.Sys => Settings.enableSys,
        LogModule.Net => Settings.enableNet,
        LogModule.Event => Settings.enableEvent,
        LogModule.Asset => Settings.enableAsset,
        LogModule.Tmp2 => Settings.enableTmp2,
        LogModule.Tmp3 => Settings.enableTmp3,
        LogModule.Tmp4 => Settings.enableTmp4,
        LogModule.Tower => Settings.enableTower,
        LogModule.Battle => Settings.enableBattle,
        LogModule.Guide => Settings.enableGuide,
        LogModule.CsvHotLoad => Settings.enableCsvHotLoad,
        LogModule.Bundle => Settings.enableBundle,
        _ => true,
    };
}
