namespace Tables;

/// <summary>One stage.</summary>
public sealed class CsvGameStage : CsvDataBase
{
    public string Name { get; set; } = "";
    public string ChapterName_L { get => Localized(field); set; } = "";
    public string Background { get; set; } = "";
    public string MapPrefab { get; set; } = "";

    /// <summary>The stage plays the wave rows that carry this number.</summary>
    [RowOf(typeof(CsvLevelWave), Key = nameof(CsvLevelWave.Stage))]
    public int StageTemplate { get; set; }

    public float dyn_diff { get; set; }

    /// <summary>Factor on the health in the wave rows.</summary>
    public float DiffHp { get; set; }

    public float MultiplyHp { get; set; }

    /// <summary>Factor on the attack in the wave rows.</summary>
    public float DiffAtk { get; set; }

    public float MultiplyAtk { get; set; }
    public int AccountExp { get; set; }

    [RowOf(typeof(CsvReward))]
    public int Reward_1 { get; set; }

    [RowOf(typeof(CsvReward))]
    public int Reward_2 { get; set; }

    [RowOf(typeof(CsvReward))]
    public int Reward_3 { get; set; }

    [RowOf(typeof(CsvReward))]
    public int Reward_4 { get; set; }

    [RowOf(typeof(CsvReward))]
    public int Reward_5 { get; set; }

    /// <summary>Reaching the wave of entry n pays Reward_n.</summary>
    public int[]? RewardTask { get; set; }

    /// <summary>Stamina that entering costs.</summary>
    public int Energy { get; set; }

    public int Pass { get; set; }
    public int Limit { get; set; }

    /// <summary>Buff picks before the first wave.</summary>
    public int StartBuff { get; set; }

    /// <summary>Stand on obstacle cells from the start.</summary>
    [RowOf(typeof(CsvTower))]
    public int[]? NerfTower { get; set; }

    /// <summary>Curse cards that come every few waves.</summary>
    [RowOf(typeof(CsvBuff))]
    public int[]? NerfBuff { get; set; }

    /// <summary>The reward that reaching the wave of an entry of <see cref="RewardTask"/> pays; 0 for none.</summary>
    public int GetReward(int entry) => entry switch
    {
        0 => Reward_1,
        1 => Reward_2,
        2 => Reward_3,
        3 => Reward_4,
        4 => Reward_5,
        _ => 0,
    };
}
