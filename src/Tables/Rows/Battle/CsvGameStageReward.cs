namespace Tables;

/// <summary>What a stage pays: for each wave (`Param`), for a victory (`Base`), for a hundred points (`Bonus`), and what it can drop. The id is the stage's.</summary>
[RowOf(typeof(CsvGameStage))]
public sealed class CsvGameStageReward : CsvDataBase
{
    public int BaseExp { get; set; }
    public int BaseGold { get; set; }
    public float ExpParam { get; set; }
    public float GoldParam { get; set; }
    public float KillExpBonus { get; set; }
    public float KillGoldBonus { get; set; }

    [RowOf(typeof(CsvDropGroup))]
    public int[]? DropGroupId { get; set; }
}
