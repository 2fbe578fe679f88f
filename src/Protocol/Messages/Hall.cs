namespace MessageStruct;

/// <summary>Fetches one ranking list.</summary>
public struct C_To_S_1014 : IRequest<S_To_C_1014>
{
    /// <summary>0 level, 1 stage, 2 red diamonds spent, 3 diamonds spent, 4 endless stage.</summary>
    public int cat;
}

public struct S_To_C_1014
{
    public int ret;
    public string? info;
    public List<RankInfo>? rank_list;
    public long refresh_time;
}

/// <summary>Claims the rewards of an attendance page.</summary>
public struct C_To_S_1015 : IRequest<S_To_C_1015>
{
    public int cat;
}

public struct S_To_C_1015
{
    public int ret;
    public string? info;
    public List<AtdWeekItem>? attendance_list;
}

/// <summary>Redeems a gift code.</summary>
public struct C_To_S_1036 : IRequest<S_To_C_1036>
{
    public string? cdk;
}

public struct S_To_C_1036
{
    public int ret;
    public string? info;
}

/// <summary>The reward for time spent online.</summary>
public struct C_To_S_1037 : IRequest<S_To_C_1037>
{
    /// <summary>1 fetch, 2 claim.</summary>
    public int cat;
}

public struct S_To_C_1037
{
    public int ret;
    public string? info;

    /// <summary>Seconds until the next reward.</summary>
    public int count_down;
    public List<Item>? reward_list;
}

/// <summary>Fetches the notices.</summary>
public struct C_To_S_1061 : IRequest<S_To_C_1061>;

public struct S_To_C_1061
{
    public int ret;
    public string? info;
    public List<MsgNews>? news;
}
