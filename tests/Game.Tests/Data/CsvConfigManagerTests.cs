/*
 * Checks how CsvConfigManager loads tables from a pack, looks rows up and changes them through
 * patches and server data. Tests about loading write a real pack into a temporary folder and go
 * through the private Load; the others fill the tables directly with TestTables. The tables are
 * static, so the constructor resets the services before each test. Callbacks of a load gather in
 * _calls and log lines in _log, which keeps progress and complaints apart.
 */
using MessageStruct;

namespace Game.Tests;

[Collection(StaticServices.Name)]
public sealed class CsvConfigManagerTests : IDisposable
{
    /// <summary>
    /// Each table has a line of column names, a line of types and then its rows; arrays stand in
    /// quotes because they contain commas.
    /// </summary>
    private const string Stages = "ID,StageTemplate,DiffHp,Energy\nint,int,float,int\n4001,7,1,0\n";
    /// <summary>
    /// Waves 500 and 502 belong to stage template 7, and 501 to 8.
    /// </summary>
    private const string Waves = "ID,Stage,Progress,MonsterNum\nint,int,int,int\n500,7,1,3\n501,8,1,4\n502,7,2,5\n";
    /// <summary>
    /// The ID appears twice on purpose, to show which row a lookup and a patch reach.
    /// </summary>
    private const string Buffs = "ID,Weight\nint,int\n10064,100\n10064,50\n";
    private const string Affixes = "ID,QualityBonus\nint,int[]\n1,\"[1,2]\"\n";
    private const string Rewards = "ID,ItemList\nint,int[][]\n1,\"[[1001,5]]\"\n";

    private readonly string _folder = Directory.CreateTempSubdirectory("tables-").FullName;
    private readonly List<string> _log = [];
    private readonly List<string> _calls = [];

    public CsvConfigManagerTests()
    {
        StaticServices.Reset();
        Log.Write = (_, text, _) => _log.Add(text);
    }

    /// <summary>
    /// xUnit calls this after each test, so no folder is left behind.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Patches_wait_for_the_tables_and_are_there_when_loading_completes()
    {
        // No table is loaded yet, so the patch is held back. It must be applied before the
        // completion callback, which already reads weight 0.
        CsvConfigManager.ApplyPatches("v1", Patch("CsvBuff", 10064, "Weight", "0"));
        Load([("CsvGameStage", Stages), ("CsvLevelWave", Waves), ("CsvBuff", Buffs)],
            () => _calls.Add($"complete, weight {CsvConfigManager.GetConfig<CsvBuff>(10064)!.Weight}"));
        Assert.Equal(["1 of 3", "2 of 3", "3 of 3", "complete, weight 0"], _calls);

        // The version "v1" was taken before, so its new value is ignored; "v2" is accepted. Only
        // the first of the two rows with this ID changes, the second keeps 50.
        CsvConfigManager.ApplyPatches("v1", Patch("CsvBuff", 10064, "Weight", "7"));
        Assert.Equal(0, CsvConfigManager.GetConfig<CsvBuff>(10064)!.Weight);
        CsvConfigManager.ApplyPatches("v2", Patch("CsvBuff", 10064, "Weight", "7"));
        Assert.Equal([7, 50], CsvConfigManager.GetConfig<CsvBuff>().Select(row => row.Weight));
        Assert.Empty(_log);
    }

    [Fact]
    public void A_broken_table_ends_loading_with_its_name()
    {
        // The stage table opens a quote and never closes it. Loading stops there: one progress
        // call, one failure and no completion. The table before it stays loaded and the one after
        // it is empty.
        Load([("CsvBuff", Buffs), ("CsvGameStage", "ID\nint\n\"1\n"), ("CsvLevelWave", Waves)], () => _calls.Add("complete"));
        Assert.Equal(2, _calls.Count);
        Assert.StartsWith(
            "[CsvConfigManager] Load failed. bundle=CsvConfig, reason=parse csv failed: CsvGameStage, error=Malformed CSV: missing closing quote",
            _calls[1]);
        Assert.NotNull(CsvConfigManager.GetConfig<CsvBuff>(10064));
        Assert.Empty(CsvConfigManager.GetConfig<CsvLevelWave>());
    }

    [Fact]
    public void A_missing_pack_fails_once()
    {
        // The folder holds no pack. Progress may be null, and the failure callback must come
        // exactly once.
        AssetPacks.Current = new AssetPacks(_folder);
        CsvConfigManager.Instance.Load(null, () => _calls.Add("complete"), _calls.Add);
        StaticServices.RunUntil(() => _calls.Count > 0);
        Assert.Contains("CsvConfig", Assert.Single(_calls));
    }

    [Fact]
    public void Finds_towers_waves_and_costs()
    {
        TestTables.Load(("CsvTower", "ID,Level\nint,int\n23,3\n"), ("CsvGameStage", Stages), ("CsvLevelWave", Waves),
            ("CsvExp", "ID,Hero2Exp,Tower3Exp\nint,int,int\n4,40,60\n"));
        Assert.Equal(3, CsvConfigManager.GetConfig(20, 3)!.Level);
        // Stage 4001 has template 7, so its waves are those whose Stage is 7. An unknown stage
        // gives an empty list, not null.
        Assert.Equal([500, 502], CsvConfigManager.GetConfig(4001).Select(wave => wave.ID));
        Assert.Empty(CsvConfigManager.GetConfig(4002));
        // The first argument picks the row and the second the column: 4 and 2 read Hero2Exp in row
        // 4. A cost that the table lacks is the highest int, so that it does not look free.
        Assert.Equal((40, int.MaxValue), (CsvConfigManager.GetHeroUpgradeCost(4, 2), CsvConfigManager.GetHeroUpgradeCost(4, 4)));
        Assert.Equal((60, int.MaxValue), (CsvConfigManager.GetTowerUpgradeCost(4, 3), CsvConfigManager.GetTowerUpgradeCost(5, 3)));
        Assert.Equal(40, CsvConfigManager.GetValueByName(CsvConfigManager.GetConfig<CsvExp>(4)!, "Hero2Exp"));
        Assert.Null(CsvConfigManager.GetValueByName(CsvConfigManager.GetConfig<CsvExp>(4)!, "Hero9Exp"));
    }

    /// <summary>
    /// The last two values are the content of the field afterwards, or null if there is no row to
    /// read, and the start of the expected complaint, or null for none. Field names are
    /// case-sensitive, and a comma in a number is skipped, so "1,5" becomes 15. A refused patch
    /// leaves the old value, while empty text empties an array.
    /// </summary>
    [Theory]
    [InlineData("CsvBuff", 10064, "Weight", " 12 ", "12", null)]
    [InlineData("CsvBuff", 10064, "weight", "12", null, "field not allowed: CsvBuff[ID=10064].weight")]
    [InlineData("CsvLevelWave", 500, "MonsterNum", "12", "3", "field not allowed: CsvLevelWave[ID=500].MonsterNum")]
    [InlineData("CsvBuff", 5, "Weight", "12", null, "row not found: CsvBuff[ID=5]")]
    [InlineData("CsvTower", 5, "Attack", "12", null, "table not found: CsvTower")]
    [InlineData("", 5, "Attack", "12", null, "patch skipped: empty table name")]
    [InlineData("CsvGameStage", 4001, "DiffHp", "1,5", "15", null)]
    [InlineData("CsvGameStage", 4001, "DiffHp", "abc", "1", "patch failed: CsvGameStage[ID=4001].DiffHp=abc, error=expected a number")]
    [InlineData("CsvGameStage", 4001, "Energy", "99999999999", "0", "patch failed: CsvGameStage[ID=4001].Energy=99999999999, error=")]
    [InlineData("CsvBaseValueTemplate", 1, "QualityBonus", "[10,20,30]", "[10,20,30]", null)]
    [InlineData("CsvBaseValueTemplate", 1, "QualityBonus", "10,20", "[1,2]", "patch failed: CsvBaseValueTemplate[ID=1].QualityBonus=10,20, error=")]
    [InlineData("CsvReward", 1, "ItemList", "[[1001,5],[1002,10]]", "[[1001,5],[1002,10]]", null)]
    [InlineData("CsvReward", 1, "ItemList", "", "[]", null)]
    public void Takes_only_patches_that_are_allowed_and_readable(
        string table, int id, string field, string value, string? expected, string? complaint)
    {
        TestTables.Load(("CsvGameStage", Stages), ("CsvLevelWave", Waves), ("CsvBuff", Buffs), ("CsvBaseValueTemplate", Affixes), ("CsvReward", Rewards));
        var patches = Patch(table, id, field, value);
        // A second, valid patch follows in the same list. It must take effect even when the first
        // one is refused.
        patches.AddRange(Patch("CsvBuff", 10064, "Value_1", "0.5"));
        CsvConfigManager.ApplyPatches("", patches);
        // Trying again after the patches were handled must not repeat a complaint, hence the
        // single line expected below.
        CsvConfigManager.TryApplyPendingPatches();

        if (expected != null)
        {
            var row = FindRow(table, id)!;
            // Values are compared as text, so that one parameter can stand for numbers and nested
            // arrays alike.
            Assert.Equal(expected, TableStore.FormatPatchValue(CsvConfigManager.GetValueByName(row, field)));
        }
        Assert.Equal(0.5f, CsvConfigManager.GetConfig<CsvBuff>(10064)!.Value_1);
        Assert.Equal(complaint != null, _log.Count == 1);
        Assert.All(_log, line => Assert.StartsWith($"[CsvHotLoad] {complaint}", line));
    }

    /// <summary>
    /// Strings keep their spaces and null becomes an empty string. For a bool, quotes and case do
    /// not matter, but an unknown word such as "on" is false and no error. Blank text gives an
    /// empty array.
    /// </summary>
    [Theory]
    [InlineData(typeof(string), " a ", " a ")]
    [InlineData(typeof(string), null, "")]
    [InlineData(typeof(bool), " \"Yes\" ", "True")]
    [InlineData(typeof(bool), "on", "False")]
    [InlineData(typeof(long), " 5000000000 ", "5000000000")]
    [InlineData(typeof(double), "1.5", "1.5")]
    [InlineData(typeof(long[]), "[5000000000]", "[5000000000]")]
    [InlineData(typeof(string[]), "[\"a\",\"b c\"]", "[a,b c]")]
    [InlineData(typeof(string[]), " ", "[]")]
    public void Patches_can_hold_values_of_every_kind(Type type, string? text, string expected) =>
        Assert.Equal(expected, TableStore.FormatPatchValue(TableStore.ConvertPatchValue(text, type)));

    [Fact]
    public void A_stage_plays_the_waves_that_the_server_sends()
    {
        TestTables.Load(("CsvGameStage", Stages), ("CsvLevelWave", Waves));
        // The stage moves to template 8. Wave 500 moves along and gets 9 monsters, 501 was already
        // there and keeps its 4, and 9001 is added as a new row. Wave 502 stays with template 7
        // and drops out; the null entry is skipped.
        CsvConfigManager.ApplyServerStageConf(4001, new StageBattleConf
        {
            stage_template = 8,
            diff_hp = 2,
            diff_atk = 3,
            waves = [new StageWaveConf { id = 500, stage = 8, monster_num = 9 }, null!, new StageWaveConf { id = 9001, stage = 8 }],
        });
        var stage = CsvConfigManager.GetConfig<CsvGameStage>(4001)!;
        Assert.Equal((8, 2f, 3f), (stage.StageTemplate, stage.DiffHp, stage.DiffAtk));
        Assert.Equal([(500, 9), (501, 4), (9001, 0)], CsvConfigManager.GetConfig(4001).Select(wave => (wave.ID, wave.MonsterNum)));
        Assert.Empty(_log);

        // An unknown stage is not created, only reported.
        CsvConfigManager.ApplyServerStageConf(4002, new StageBattleConf());
        Assert.Equal("[CsvHotLoad] server stage conf skipped: CsvGameStage[ID=4002] not found", Assert.Single(_log));
    }

    [Fact]
    public void Game_values_come_from_the_table_or_are_built_in()
    {
        // The value is asked for twice without a table: both times the default comes back, but
        // only one line is logged.
        Assert.Equal((3, 3), (GameFuncConfig.MaxReviveCount, GameFuncConfig.MaxReviveCount));
        Assert.Equal("[Tmp] [GameFuncConfig] CsvFunc not ready or missing. id=MaxReviveCount, use default=3", Assert.Single(_log));
        TestTables.Load(("CsvFunc", "ID,Value\nint,int\n101,0\n102,70\n103,80\n"));
        // Revive n costs what row 100 + n says, so 2 gives 70. For 0 and 4 there is no row and the
        // cost is 0, without another log line.
        Assert.Equal([0, 0, 70, 80, 0], Enumerable.Range(0, 5).Select(GameFuncConfig.GetReviveCost));
        Assert.Single(_log);
    }

    /// <summary>
    /// The typed lookup needs the class at compile time. Names not listed fall through to
    /// CsvReward, so a further table in the cases above needs its own arm.
    /// </summary>
    private static CsvDataBase? FindRow(string table, int id) => table switch
    {
        nameof(CsvBuff) => CsvConfigManager.GetConfig<CsvBuff>(id),
        nameof(CsvGameStage) => CsvConfigManager.GetConfig<CsvGameStage>(id),
        nameof(CsvLevelWave) => CsvConfigManager.GetConfig<CsvLevelWave>(id),
        nameof(CsvBaseValueTemplate) => CsvConfigManager.GetConfig<CsvBaseValueTemplate>(id),
        _ => CsvConfigManager.GetConfig<CsvReward>(id),
    };

    /// <summary>
    /// Wraps one field of one row of one table in the nested form that ApplyPatches takes.
    /// </summary>
    private static List<CsvTablePatch> Patch(string table, int id, string field, string value) =>
        [new() { table = table, rows = [new() { id = id, fields = [new() { field = field, value = value }] }] }];

    private void Load((string Name, string Text)[] tables, Action complete)
    {
        PackWriter pack = new();
        foreach ((var name, var text) in tables)
        {
            pack.AddText(name, text);
        }
        pack.Write(Path.Combine(_folder, $"{AssetBundleName.CsvConfig}.pack"));
        AssetPacks.Current = new AssetPacks(_folder);
        CsvConfigManager.Instance.Load((done, total) => _calls.Add($"{done} of {total}"), complete, _calls.Add);
        // Waits for the first callback only. Tests that read several entries afterwards rely on
        // all of them arriving in the same step.
        StaticServices.RunUntil(() => _calls.Count > 0);
    }
}
