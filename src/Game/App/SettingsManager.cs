using System.Text.Json;

namespace Game;

/// <summary>Keeps the player's settings in a file that is written whole after each change.</summary>
public static class SettingsManager
{
    private const string FileName = "settings.json";

    private static readonly JsonSerializerOptions m_json = new() { IncludeFields = true, WriteIndented = true };

    private static GameSettings? _currentSettings;

    /// <summary>After a change call <see cref="SaveSettings"/>.</summary>
    public static GameSettings CurrentSettings
    {
        get
        {
            if (_currentSettings == null)
            {
                LoadSettings();
            }
            return _currentSettings!;
        }
    }

    public static void LoadSettings()
    {
        try
        {
            _currentSettings = Storage.Files.ReadOrPutAside(FileName, static text => JsonSerializer.Deserialize<GameSettings>(text, m_json), LogFailure);
            if (_currentSettings != null)
            {
                ZyLog.Log(LogModule.Sys, "Settings loaded successfully");
                return;
            }
            ZyLog.Log(LogModule.Sys, "No settings file found, creating default settings");
        }
        catch (Exception error)
        {
            // The file is as it was, and the next start may read it.
            LogFailure(error.Message);
            _currentSettings = new GameSettings();
            return;
        }
        CreateDefaultSettings();
    }

    public static void CreateDefaultSettings()
    {
        _currentSettings = new GameSettings();
        SaveSettings();
    }

    public static void SaveSettings()
    {
        try
        {
            Storage.Files.Write(FileName, JsonSerializer.Serialize(CurrentSettings, m_json));
        }
        catch (Exception error)
        {
            ZyLog.LogError(LogModule.Sys, $"Failed to save settings: {error.Message}");
            return;
        }
        ApplySettings();
    }

    /// <summary>Brings the music in line with its switch and the scene.</summary>
    public static void ApplySettings()
    {
        if (CurrentSettings.openMusic)
        {
            AudioManager.Instance?.PlayMusic(GetCurrentSceneMusicName(), isLoop: true);
        }
        else
        {
            AudioManager.Instance?.StopMusic();
        }
    }

    public static string GetCurrentSceneMusicName() => GlobalData.Instance.CurScene switch
    {
        SceneType.Game => AudioClipName.GetBattleMusic(),
        SceneType.Hall => AudioClipName.HallMusic,
        _ => AudioClipName.LoginMusic,
    };

    /// <summary>For a game that starts anew in the same process.</summary>
    internal static void Reset() => _currentSettings = null;

    private static void LogFailure(string problem) => ZyLog.LogError(LogModule.Sys, $"Failed to load settings: {problem}");
}
