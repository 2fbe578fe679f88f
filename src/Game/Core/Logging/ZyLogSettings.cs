/*
 * Holds one switch for each log module and a level, which ZyLog asks before it writes a line.
 * Resolve builds them from the JSON shipped with the game and from numbers in the device's
 * preferences, and falls back to defaults when neither is there. Save writes the current state
 * under keys that Resolve reads, so a key must be spelt the same in both.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Game;

/// <summary>Which log lines are written.</summary>
public sealed class ZyLogSettings
{
    /// <summary>
    /// The switches are public fields, which the serializer passes over unless IncludeFields is
    /// set. The converter lets the level be written by name, such as "Warn".
    /// </summary>
    private static readonly JsonSerializerOptions m_json = new()
    {
        IncludeFields = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>
    /// Field names double as keys of the shipped JSON, so renaming one cuts it off from its entry;
    /// an absent key leaves the value given here. ZyLog looks at these switches only at level
    /// Debug, as warnings and errors depend on the level alone.
    /// </summary>
    public bool enableTmp = true;
    public bool enableSys = true;
    public bool enableNet = true;
    public bool enableEvent = true;
    public bool enableAsset = true;
    public bool enableTmp2 = true;
    public bool enableTmp3 = true;
    public bool enableTmp4 = true;
    public bool enableTower = true;
    public bool enableBattle = true;
    public bool enableGuide = true;
    public bool enableCsvHotLoad = true;
    public bool enableBundle = true;
    public LogLevel logLevel = LogLevel.None;

    /// <summary>The settings shipped with the game, changed by what this device has stored.</summary>
    public static ZyLogSettings Resolve(string? shipped, Preferences stored)
    {
        if (ReadShipped(shipped) is { } settings)
        {
            // The switches not set here keep their shipped value. Those below follow the device,
            // where a missing key counts as on; only the level falls back to the shipped one.
            settings.enableTmp2 = IsOn(stored, "ZyLog_EnableTmp2");
            settings.enableTmp3 = IsOn(stored, "ZyLog_EnableTmp3");
            settings.enableTmp4 = IsOn(stored, "ZyLog_EnableTmp4");
            settings.enableTower = IsOn(stored, "ZyLog_EnableTower");
            settings.enableBattle = IsOn(stored, "ZyLog_EnableBattle");
            settings.enableGuide = IsOn(stored, "ZyLog_EnableGuide");
            settings.enableBundle = IsOn(stored, "ZyLog_EnableBundle");
            settings.logLevel = (LogLevel)stored.GetInt("ZyLog_LogLevel", (int)settings.logLevel);
            return settings;
        }
        // Without shipped settings, one of these three keys is enough to show that the device has
        // stored switches.
        if (stored.Has("ZyLog_EnableTmp") || stored.Has("ZyLog_EnableSys") || stored.Has("ZyLog_EnableNet"))
        {
            return new ZyLogSettings
            {
                enableTmp = IsOn(stored, "ZyLog_EnableTmp"),
                enableSys = IsOn(stored, "ZyLog_EnableSys"),
                enableNet = IsOn(stored, "ZyLog_EnableNet"),
                enableEvent = IsOn(stored, "ZyLog_EnableEvent"),
                enableAsset = IsOn(stored, "ZyLog_EnableAsset"),
            };
        }
        // Goes straight to the engine, because ZyLog is still loading these settings and may have
        // none to decide by.
        Engine.Log.Warning("[ZyLog] ZyLogSettings not found, using default settings (all modules enabled)");
        return new ZyLogSettings();
    }

    public void Save(Preferences stored)
    {
        SetOn(stored, "ZyLog_EnableTmp", enableTmp);
        SetOn(stored, "ZyLog_EnableSys", enableSys);
        SetOn(stored, "ZyLog_EnableNet", enableNet);
        SetOn(stored, "ZyLog_EnableEvent", enableEvent);
        SetOn(stored, "ZyLog_EnableAsset", enableAsset);
        SetOn(stored, "ZyLog_EnableTmp2", enableTmp2);
        SetOn(stored, "ZyLog_EnableTmp3", enableTmp3);
        SetOn(stored, "ZyLog_EnableTmp4", enableTmp4);
        SetOn(stored, "ZyLog_EnableTower", enableTower);
        SetOn(stored, "ZyLog_EnableBattle", enableBattle);
        SetOn(stored, "ZyLog_EnableGuide", enableGuide);
        SetOn(stored, "ZyLog_EnableBundle", enableBundle);
        // Stored as a number, so the values of LogLevel must not be renumbered.
        stored.Set("ZyLog_LogLevel", (int)logLevel);
    }

    private static ZyLogSettings? ReadShipped(string? shipped)
    {
        try
        {
            return shipped == null ? null : JsonSerializer.Deserialize<ZyLogSettings>(shipped, m_json);
        }
        catch (JsonException error)
        {
            Engine.Log.Warning($"[ZyLog] Failed to load from the built-in assets: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Only 1 means on: a stored 0 or 2 gives false, a missing key gives true.
    /// </summary>
    private static bool IsOn(Preferences stored, string key) => stored.GetInt(key, 1) == 1;

    private static void SetOn(Preferences stored, string key, bool on) => stored.Set(key, on ? 1 : 0);
}
