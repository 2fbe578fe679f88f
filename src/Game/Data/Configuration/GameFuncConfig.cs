namespace Game;

/// <summary>Single numbers that tune the game. A battle can ask at any time: what the table lacks has a built-in value.</summary>
public static class GameFuncConfig
{
    private static readonly Dictionary<GameFuncId, int> m_defaults = new()
    {
        [GameFuncId.MaxReviveCount] = 3,
        [GameFuncId.FirstReviveCost] = 50,
        [GameFuncId.SecondReviveCost] = 100,
        [GameFuncId.ThirdReviveCost] = 200,
        [GameFuncId.MaxAdReviveCount] = 1,
        [GameFuncId.ReviveCurrencyType] = ItemIds.Diamond,
        [GameFuncId.BossNextWaveCountdownSkipSeconds] = 2,
    };

    private static readonly HashSet<GameFuncId> m_warned = [];

    public static int MaxReviveCount => GetValue(GameFuncId.MaxReviveCount);

    public static int MaxAdReviveCount => GetValue(GameFuncId.MaxAdReviveCount);

    /// <summary>The item that revivals cost.</summary>
    public static int ReviveCurrencyType => GetValue(GameFuncId.ReviveCurrencyType);

    /// <param name="reviveCount">1 for the first revival of a battle.</param>
    public static int GetReviveCost(int reviveCount) => reviveCount switch
    {
        1 => GetValue(GameFuncId.FirstReviveCost),
        2 => GetValue(GameFuncId.SecondReviveCost),
        3 => GetValue(GameFuncId.ThirdReviveCost),
        _ => 0,
    };

    public static int GetValue(GameFuncId id) => GetValue(id, GetDefaultValue(id));

    public static int GetValue(GameFuncId id, int defaultValue)
    {
        if (TryGetValue(id, out var value))
        {
            return value;
        }
        WarnFallbackOnce(id, defaultValue);
        return defaultValue;
    }

    /// <summary>Without a row the value is the built-in one.</summary>
    public static bool TryGetValue(GameFuncId id, out int value)
    {
        var row = CsvConfigManager.GetConfig<CsvFunc>((int)id);
        value = row?.Value ?? GetDefaultValue(id);
        return row != null;
    }

    public static int GetDefaultValue(GameFuncId id) => m_defaults.GetValueOrDefault(id);

    internal static void Reset() => m_warned.Clear();

    private static void WarnFallbackOnce(GameFuncId id, int defaultValue)
    {
        if (m_warned.Add(id))
        {
            ZyLog.LogWarning(LogModule.Tmp, $"[GameFuncConfig] CsvFunc not ready or missing. id={id}, use default={defaultValue}");
        }
    }
}
