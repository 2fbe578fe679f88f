using System.Reflection;

namespace Game;

/// <summary>What the player has set. Screens reach a setting by its name, which is also its key in the file.</summary>
public sealed class GameSettings
{
    public bool openMusic = true;
    public bool openSound = true;

    /// <summary>Stored settings hold it, although there is no chat.</summary>
    public bool openChat = true;

    /// <summary>The battlefield shakes.</summary>
    public bool openShock = true;
    public bool openDamageText = true;
    public int languageSet = 1;
    public int sortRule;
    public int displayRule = 1;
    public int statueSortRule;

    /// <summary>The one entered last on this computer; 0 before the first, so that who comes from another one goes on where he was.</summary>
    public int stage;

    /// <summary>The number of the player who has entered it; 0 in settings that do not say.</summary>
    public int stagePlayer;

    /// <summary>Null for a name that is no setting.</summary>
    public object? GetValue(string propertyName) => FindField(propertyName)?.GetValue(this);

    public void SetValue(string propertyName, object value) => FindField(propertyName)?.SetValue(this, value);

    /// <summary>True only for a switch that is on.</summary>
    public bool GetBoolValue(string propertyName) => GetValue(propertyName) is true;

    private static FieldInfo? FindField(string name)
    {
        if (string.IsNullOrEmpty(name))
        {
            ZyLog.LogWarning(LogModule.Sys, "Property name cannot be null or empty");
            return null;
        }
        var field = typeof(GameSettings).GetField(name);
        if (field == null)
        {
            ZyLog.LogWarning(LogModule.Sys, $"Property '{name}' not found");
        }
        return field;
    }
}
