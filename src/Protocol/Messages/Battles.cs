namespace MessageStruct;

/// <summary>Starts a stage.</summary>
public struct C_To_S_1007 : IRequest<S_To_C_1007>
{
    /// <summary>The stage as the server counts it.</summary>
    public int id;

    /// <summary>A rewarded advertisement paid for the entry.</summary>
    public bool is_ad;

    /// <summary>The stage whose configuration the battle plays.</summary>
    public int battle_stage;
}

public struct S_To_C_1007
{
    public int ret;
    public string? info;

    /// <summary>Loot per wave.</summary>
    public Step[]? step;
    public TreasureReward[]? treasure;

    /// <summary>Factor on the health of monsters; 0 or less stands for 1.</summary>
    public float hp_factor;
    public string? battle_id;
    public StageBattleConf? stage_conf;
}

/// <summary>Settles the battle of a normal stage.</summary>
public struct C_To_S_1008 : IRequest<S_To_C_1008>
{
    /// <summary>The wave reached, one more when a boss was killed; 17 for a guide stage.</summary>
    public int step;
    public int kill_enemy;
    public int kill_boss;
    public int ad_count;

    /// <summary>Ids of the treasures opened.</summary>
    public int[]? treasure;
    public string? battle_id;
    public bool is_give_up;
    public int max_wave;
    public int[]? cleared_boss_waves;
}

public struct S_To_C_1008
{
    public int ret;
    public string? info;
    public Reward[]? reward;
    public int stage;
    public int wave;
}

/// <summary>Claims the rewards for stage progress up to a position.</summary>
public struct C_To_S_1019 : IRequest<S_To_C_1019>
{
    public int stage;
    public int wave;
    public List<int>? reward_id;
}

public struct S_To_C_1019
{
    public int ret;
    public string? info;
    public int stage;
    public int wave;
}

/// <summary>Claims the settled reward of the last battle; the items arrive in push 2001.</summary>
public struct C_To_S_1020 : IRequest<S_To_C_1020>
{
    public bool is_double;
}

public struct S_To_C_1020
{
    public int ret;
    public string? info;
}

/// <summary>Passes a stage without playing it.</summary>
public struct C_To_S_1021 : IRequest<S_To_C_1021>
{
    public int stage;
}

public struct S_To_C_1021
{
    public int ret;
    public string? info;
}

/// <summary>Settles the battle of a resource stage.</summary>
public struct C_To_S_1031 : IRequest<S_To_C_1031>
{
    public int step;
    public int difficulty;

    /// <summary>Base score of the reward stage that the battle earned.</summary>
    public int buff_reward;
    public int[]? treasure;
    public int kill_enemy;
    public int kill_boss;
    public int ad_count;

    /// <summary>The battle that it settles; clients that do not say mean the one that is open.</summary>
    public string? battle_id;
}

public struct S_To_C_1031
{
    public int ret;
    public string? info;
    public List<ResourceStageProgress>? resource_stage_progress;
    public Reward[]? reward;
}

/// <summary>Settles the battle of a challenge stage.</summary>
public struct C_To_S_1032 : IRequest<S_To_C_1032>
{
    public int step;
    public int cur_score;
    public int[]? treasure;
    public int kill_enemy;
    public int kill_boss;
    public int ad_count;

    /// <summary>The battle that it settles; clients that do not say mean the one that is open.</summary>
    public string? battle_id;
}

public struct S_To_C_1032
{
    public int ret;
    public string? info;
    public List<ChallengeStageProgress>? challenge_stage_progress;
    public Reward[]? reward;
}

/// <summary>Revives in battle.</summary>
public struct C_To_S_1038 : IRequest<S_To_C_1038>
{
    /// <summary>1 after a rewarded advertisement, 2 paid with currency.</summary>
    public int cat;
}

public struct S_To_C_1038
{
    public int ret;
    public string? info;
}

/// <summary>Pays for the pickaxe in battle.</summary>
public struct C_To_S_1063 : IRequest<S_To_C_1063>
{
    /// <summary>1 after a rewarded advertisement, 2 paid with currency.</summary>
    public int cat;
}

public struct S_To_C_1063
{
    public int ret;
    public string? info;
}
