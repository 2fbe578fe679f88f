namespace MessageStruct;

/// <summary>A position on the way through the stages.</summary>
public struct StageInfo
{
    public int stage;
    public int wave;

    /// <summary>True when this wave lies not beyond the position.</summary>
    public readonly bool Covers(int itsStage, int itsWave) => stage > itsStage || (stage == itsStage && wave >= itsWave);
}

/// <summary>What the player reached in one resource stage.</summary>
public struct ResourceStageProgress
{
    public int stage_id;
    public int difficulty;
    public int max_pass_reward;
}

/// <summary>What the player reached in one challenge stage.</summary>
public struct ChallengeStageProgress
{
    public int stage_id;
    public int last_score;
    public int best_score;
}

/// <summary>The server's own version of a stage, which replaces the configured one for a battle.</summary>
public sealed class StageBattleConf
{
    public int stage_template;
    public float diff_hp;
    public float diff_atk;
    public StageWaveConf[]? waves;
}

/// <summary>One wave of a stage that the server replaces or adds.</summary>
public sealed class StageWaveConf
{
    public int id;
    public int stage;
    public int progress;
    public int time;
    public int duration;
    public float spawn_interval;
    public int monster_id;
    public int monster_type;
    public int monster_num;
    public int monster_health;
    public int monster_attack;
    public float monster_speed;
}
