using System.Collections;
using System.Globalization;
using MessageStruct;

namespace Game;

// What the server changes in loaded tables: some columns for everybody, and the waves of a stage that starts.
public sealed partial class CsvConfigManager
{
    private static readonly Dictionary<string, string[]> m_patchableFields = new()
    {
        [nameof(CsvBuff)] =
            [nameof(CsvBuff.Weight), nameof(CsvBuff.Value_1), nameof(CsvBuff.Value_2), nameof(CsvBuff.Value_3), nameof(CsvBuff.Value_4)],
        [nameof(CsvGameStage)] = [nameof(CsvGameStage.DiffHp), nameof(CsvGameStage.DiffAtk), nameof(CsvGameStage.Energy)],
        [nameof(CsvBaseValueTemplate)] =
            [nameof(CsvBaseValueTemplate.BaseValue), nameof(CsvBaseValueTemplate.QualityBonus), nameof(CsvBaseValueTemplate.ItemLevelBonus)],
        [nameof(CsvReward)] = [nameof(CsvReward.ItemList)],
    };

    private static string? m_appliedPatchVersion;
    private static string? m_pendingPatchVersion;
    private static List<CsvTablePatch>? m_pendingPatches;

    /// <summary>Patches that come before the main tables wait for them. A version that was applied is not applied again.</summary>
    public static bool ApplyPatches(string? version, List<CsvTablePatch>? patches)
    {
        if (patches is not { Count: > 0 } || (!string.IsNullOrEmpty(version) && version == m_appliedPatchVersion))
        {
            return true;
        }
        if (m_mainTablesLoaded)
        {
            return ApplyPatchesInternal(version, patches);
        }
        m_pendingPatchVersion = version;
        m_pendingPatches = patches;
        ZyLog.Log(LogModule.CsvHotLoad, $"patch queued, version={version}, tableCount={patches.Count}", "cyan");
        return true;
    }

    /// <summary>For the rest of the run the stage plays the server's waves.</summary>
    public static void ApplyServerStageConf(int stageID, StageBattleConf? conf)
    {
        if (conf == null)
        {
            return;
        }
        if (GetConfig<CsvGameStage>(stageID) is not { } stage)
        {
            ZyLog.LogWarning(LogModule.CsvHotLoad, $"server stage conf skipped: CsvGameStage[ID={stageID}] not found");
            return;
        }
        if (m_tables.Named(nameof(CsvLevelWave)) is not { } waves)
        {
            ZyLog.LogError(LogModule.CsvHotLoad, "server stage conf skipped: CsvLevelWave not loaded");
            return;
        }
        stage.StageTemplate = conf.stage_template;
        stage.DiffHp = conf.diff_hp;
        stage.DiffAtk = conf.diff_atk;
        foreach (var wave in conf.waves ?? [])
        {
            waves.Put(new CsvLevelWave
            {
                ID = wave.id,
                Stage = wave.stage,
                Progress = wave.progress,
                Time = wave.time,
                Duration = wave.duration,
                SpawnInterval = wave.spawn_interval,
                MonsterID = wave.monster_id,
                MonsterType = wave.monster_type,
                MonsterNum = wave.monster_num,
                MonsterHealth = wave.monster_health,
                MonsterAttack = wave.monster_attack,
                MonsterSpeed = wave.monster_speed,
            });
        }
        ZyLog.Log(LogModule.CsvHotLoad, $"server stage conf applied: stage={stageID}, template={conf.stage_template}, "
            + $"diffHp={FormatPatchValue(conf.diff_hp)}, diffAtk={FormatPatchValue(conf.diff_atk)}, waveRows={conf.waves?.Length ?? 0}", "green");
    }

    /// <summary>Text without a value is the value zero, or an empty list.</summary>
    internal static object ConvertPatchValue(string? rawValue, Type type)
    {
        var text = rawValue ?? "";
        if (type == typeof(string))
        {
            return text;
        }
        if (type == typeof(bool))
        {
            return ParsePatchBool(text);
        }
        if (string.IsNullOrWhiteSpace(text))
        {
            return type.IsArray ? Array.CreateInstance(type.GetElementType()!, 0) : Activator.CreateInstance(type)!;
        }
        return type == typeof(int[]) ? JsonLists.Ints(text)
            : type == typeof(long[]) ? JsonLists.Longs(text)
            : type == typeof(float[]) ? JsonLists.Floats(text)
            : type == typeof(string[]) ? JsonLists.Strings(text)
            : type == typeof(int[][]) ? JsonLists.IntLists(text)
            : type == typeof(float) ? Cells.ParseFloat(text)
            : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    internal static bool ParsePatchBool(string text) => text.Trim().Trim('"').ToLowerInvariant() is "true" or "1" or "yes" or "y";

    internal static string FormatPatchValue(object? value) => value switch
    {
        null => "null",
        IEnumerable list and not string => $"[{string.Join(",", list.Cast<object>().Select(FormatPatchValue))}]",
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    internal static void TryApplyPendingPatches()
    {
        if (m_pendingPatches is { } patches)
        {
            var version = m_pendingPatchVersion;
            m_pendingPatches = null;
            m_pendingPatchVersion = null;
            ApplyPatchesInternal(version, patches);
        }
    }

    private static bool ApplyPatchesInternal(string? version, List<CsvTablePatch> patches)
    {
        var updatedFieldCount = patches.Where(patch => patch.rows is { Count: > 0 }).Sum(ApplyTablePatch);
        m_appliedPatchVersion = version;
        ZyLog.Log(LogModule.CsvHotLoad, $"patch applied, version={version}, updatedFieldCount={updatedFieldCount}", "green");
        return true;
    }

    private static int ApplyTablePatch(CsvTablePatch patch)
    {
        if (string.IsNullOrEmpty(patch.table))
        {
            ZyLog.LogWarning(LogModule.CsvHotLoad, "patch skipped: empty table name");
            return 0;
        }
        if (m_tables.Named(patch.table) is not { } table)
        {
            ZyLog.LogError(LogModule.CsvHotLoad, $"table not found: {patch.table}");
            return 0;
        }
        var updated = 0;
        foreach (var rowPatch in patch.rows!.Where(row => row.fields is { Count: > 0 }))
        {
            if (table.Find(rowPatch.id) is not { } row)
            {
                ZyLog.LogWarning(LogModule.CsvHotLoad, $"row not found: {patch.table}[ID={rowPatch.id}]");
                continue;
            }
            foreach (var field in rowPatch.fields!.Where(field => !string.IsNullOrEmpty(field.field)))
            {
                updated += TryPatchField(patch.table, row, field.field!, field.value);
            }
        }
        return updated;
    }

    private static bool IsFieldPatchable(string table, string field) =>
        m_patchableFields.TryGetValue(table, out var fields) && fields.Contains(field);

    /// <summary>How many fields changed: one or none.</summary>
    private static int TryPatchField(string table, CsvDataBase row, string field, string? rawValue)
    {
        var place = $"{table}[ID={row.ID}].{field}";
        if (!IsFieldPatchable(table, field))
        {
            ZyLog.LogWarning(LogModule.CsvHotLoad, $"field not allowed: {place}");
            return 0;
        }
        var column = RowClass.Of(row.GetType()).Find(field)!;
        try
        {
            var oldValue = column.Get(row);
            column.Set(row, ConvertPatchValue(rawValue, column.Type));
            ZyLog.Log(LogModule.CsvHotLoad, $"{place}: {FormatPatchValue(oldValue)} -> {FormatPatchValue(column.Get(row))}", "yellow");
            return 1;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            ZyLog.LogError(LogModule.CsvHotLoad, $"patch failed: {place}={rawValue}, error={error.Message}");
            return 0;
        }
    }
}
