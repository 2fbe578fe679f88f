namespace MessageStruct;

/// <summary>Claims the reward of one quest.</summary>
public struct C_To_S_1004 : IRequest<S_To_C_1004>
{
    /// <summary>Always 1.</summary>
    public int actType;
    public int quest_id;
}

public struct S_To_C_1004
{
    public int ret;
    public string? info;
}

/// <summary>Fetches the quest lists.</summary>
public struct C_To_S_1009 : IRequest<S_To_C_1009>;

public struct S_To_C_1009
{
    public int ret;
    public string? info;
    public List<MsgQuest>? guide_quest;
    public List<MsgQuest>? daily_quest;
    public List<MsgQuest>? weekly_quest;
    public List<MsgQuest>? achievement;
    public List<MsgQuest>? season_pass_quest;

    /// <summary>Seconds until the reset; so are the next two.</summary>
    public long daily_refresh_time;
    public long weekly_refresh_time;
    public long season_pass_refresh_time;
}

/// <summary>Claims the rewards of all quests of one type.</summary>
public struct C_To_S_1010 : IRequest<S_To_C_1010>
{
    public int quest_type;
}

public struct S_To_C_1010
{
    public int ret;
    public string? info;
}
