using Tables;

namespace Server;

/// <summary>Single numbers that tune the game.</summary>
internal static class Settings
{
    /// <summary>0 for what the table does not have.</summary>
    public static int Setting(this TableStore tables, GameFuncId id) => tables.Find<CsvFunc>((int)id)?.Value ?? 0;
}
