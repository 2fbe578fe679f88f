using System.Runtime.CompilerServices;

namespace Game;

/// <summary>The log for developers. Texts are only put together when their line is written.</summary>
public static class ZyLog
{
    private const string SettingsAssetName = "ZyLogSettings";

    private static ZyLogSettings? _settings;

    /// <summary>Whose switches the settings follow. Lines can be written before the player's folder is open.</summary>
    private static Preferences? _source;

    private static bool _isLoadingSettings;

    /// <summary>Missing only while they are being read; nothing is logged then.</summary>
    public static ZyLogSettings? Settings
    {
        get
        {
            if ((_settings == null || _source != Storage.Preferences) && !_isLoadingSettings)
            {
                _isLoadingSettings = true;
                try
                {
                    _source = Storage.Preferences;
                    _settings = ZyLogSettings.Resolve(BuiltInAssets.GetText($"{SettingsAssetName}.json"), Storage.Preferences);
                }
                finally
                {
                    _isLoadingSettings = false;
                }
            }
            return _settings;
        }
    }

    /// <summary>The next line reads the settings anew.</summary>
    public static void RefreshSettings() => _settings = null;

    /// <summary>Keeps the current switches on this device.</summary>
    public static void SaveSettings() => _settings?.Save(Storage.Preferences);

    public static void Log(LogModule module, object? message, string? color = null) => Log(module, message, null, color);

    public static void Log(LogModule module, object? message, SceneObject? context, string? color = null)
    {
        if (IsModuleEnabled(module))
        {
            var text = $"{GetModuleName(module)} {message}";
            Engine.Log.Info(string.IsNullOrEmpty(color) ? text : $"<color={color}>{text}</color>", context);
        }
    }

    /// <summary>For texts with values inside: nothing is put together, and no value boxed, unless the line is written.</summary>
    public static void Log(LogModule module, [InterpolatedStringHandlerArgument(nameof(module))] LogText text, string? color = null)
        => Log(module, text, null, color);

    public static void Log(
        LogModule module, [InterpolatedStringHandlerArgument(nameof(module))] LogText text, SceneObject? context, string? color = null)
    {
        if (text.IsWritten)
        {
            Log(module, (object)text.Take(), context, color);
        }
    }

    public static void LogFormat(LogModule module, string format, params object?[] args)
    {
        if (IsModuleEnabled(module))
        {
            Log(module, (object)Fill(format, args));
        }
    }

    public static void LogFormat(LogModule module, SceneObject? context, string format, params object?[] args)
    {
        if (IsModuleEnabled(module))
        {
            Log(module, (object)Fill(format, args), context);
        }
    }

    // The usual numbers of values, which are boxed only for a line that is written.
    public static void LogFormat<T>(LogModule module, string format, T value)
    {
        if (IsModuleEnabled(module))
        {
            Log(module, (object)Fill(format, [value]));
        }
    }

    public static void LogFormat<T1, T2>(LogModule module, string format, T1 value1, T2 value2)
    {
        if (IsModuleEnabled(module))
        {
            Log(module, (object)Fill(format, [value1, value2]));
        }
    }

    public static void LogWarning(LogModule module, object? message, SceneObject? context = null)
    {
        if (IsLevelAtLeast(LogLevel.Warn))
        {
            Engine.Log.Warning($"{GetModuleName(module)} {message}", context);
        }
    }

    public static void LogError(LogModule module, object? message, SceneObject? context = null)
    {
        if (IsLevelAtLeast(LogLevel.Error))
        {
            Engine.Log.Error($"{GetModuleName(module)} {message}", context);
        }
    }

    /// <summary>Ask first where a message is costly to build.</summary>
    public static bool IsEnabled(LogModule module) => IsModuleEnabled(module);

    public static bool IsLevelAtLeast(LogLevel threshold) => Settings is { } settings && settings.logLevel >= threshold;

    public static string GetModuleName(LogModule module) => $"[{module}]";

    public static bool IsModuleEnabled(LogModule module)
    {
        if (Settings is not { logLevel: >= LogLevel.Debug } settings)
        {
            return false;
        }
        return module switch
        {
            LogModule.Tmp => settings.enableTmp,
            LogModule.Sys => settings.enableSys,
            LogModule.Net => settings.enableNet,
            LogModule.Event => settings.enableEvent,
            LogModule.Asset => settings.enableAsset,
            LogModule.Tmp2 => settings.enableTmp2,
            LogModule.Tmp3 => settings.enableTmp3,
            LogModule.Tmp4 => settings.enableTmp4,
            LogModule.Tower => settings.enableTower,
            LogModule.Battle => settings.enableBattle,
            LogModule.Guide => settings.enableGuide,
            LogModule.CsvHotLoad => settings.enableCsvHotLoad,
            LogModule.Bundle => settings.enableBundle,
            _ => true,
        };
    }

    // A slip in a log line must not break what it reports on.
    private static string Fill(string format, object?[] args)
    {
        try
        {
            return string.Format(format, args);
        }
        catch (FormatException)
        {
            return format;
        }
    }
}
