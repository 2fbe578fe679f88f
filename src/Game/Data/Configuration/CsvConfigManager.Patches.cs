/*
 * Overwrites rows of the shared tables in memory with values from the server. ApplyPatches changes
 * columns at once when the main tables are loaded; otherwise it parks the list, and Load has
 * TryApplyPendingPatches work it off after the last table. ApplyServerStageConf does not queue: it
 * needs the stage row and the wave table to be there already. Nothing here keeps the former
 * values, so a change cannot be taken back.
 */
using MessageStruct;

namespace Game;

// What the server changes in loaded tables: some columns for everybody, and the waves of a stage that starts.
public sealed partial class CsvConfigManager
{
    private static string? m_appliedPatchVersion;
    private static string? m_pendingPatchVersion;
    private static List<CsvTablePatch>? m_pendingPatches;

    /// <summary>Patches that come before the main tables wait for them. A version that was applied is not applied again.</summary>
    public static bool ApplyPatches(string? version, List<CsvTablePatch>? patches)
    {
        // A null or empty version never counts as applied, so patches without one get through on
        // every call.
        if (patches is not { Count: > 0 } || (!string.IsNullOrEmpty(version) && version == m_appliedPatchVersion))
        {
            return true;
        }
        if (m_mainTablesLoaded)
        {
            return ApplyPatchesInternal(version, patches);
        }
        // Only one list waits: a second call before the tables are loaded replaces the first.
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
        // Looked up before the stage is touched, so that a missing wave table leaves the stage
        // unchanged.
        if (m_tables.Named(nameof(CsvLevelWave)) is not { } waves)
        {
            ZyLog.LogError(LogModule.CsvHotLoad, "server stage conf skipped: CsvLevelWave not loaded");
            return;
        }
        // GetConfig(int) picks the waves whose Stage equals this template: with template 9001 on
        // stage 7, asking for 7 gives the rows of Stage 9001.
        stage.StageTemplate = conf.stage_template;
        stage.DiffHp = conf.diff_hp;
        stage.DiffAtk = conf.diff_atk;
        // OfType drops null entries, which the waveRows in the log still counts.
        foreach (var wave in (conf.waves ?? []).OfType<StageWaveConf>())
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
            + $"diffHp={TableStore.FormatPatchValue(conf.diff_hp)}, diffAtk={TableStore.FormatPatchValue(conf.diff_atk)}, waveRows={conf.waves?.Length ?? 0}", "green");
    }

    internal static void TryApplyPendingPatches()
    {
        if (m_pendingPatches is { } patches)
        {
            var version = m_pendingPatchVersion;
            // Emptied before applying, so that the list is not applied a second time even if
            // applying throws.
            m_pendingPatches = null;
            m_pendingPatchVersion = null;
            ApplyPatchesInternal(version, patches);
        }
    }

    private static bool ApplyPatchesInternal(string? version, List<CsvTablePatch> patches)
    {
        var updatedFieldCount = patches.Sum(static patch => m_tables.Patch(patch.table, patch.Changes()));
        // Set only after all tables were patched; an exception on the way leaves the version open
        // for another try.
        m_appliedPatchVersion = version;
        ZyLog.Log(LogModule.CsvHotLoad, $"patch applied, version={version}, updatedFieldCount={updatedFieldCount}", "green");
        return true;
    }
}
