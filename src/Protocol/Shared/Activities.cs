namespace MessageStruct;

/// <summary>Progress of one quest.</summary>
public struct MsgQuest
{
    public int id;
    public int stat;
    public int step;
}

/// <summary>One mail.</summary>
public struct MsgEmail
{
    public int id;
    public string? title;
    public string? body;

    /// <summary>0 unread, any other value read.</summary>
    public int state;
    public int reward_id;
    public List<Reward>? reward_item;
    public string? time;
}

/// <summary>One row of a ranking list; the last row of a list is the player's own.</summary>
public struct RankInfo
{
    public int uid;
    public string? name;
    public long score;
    public int rank;
    public int level;
}

/// <summary>One day of an attendance page.</summary>
public struct AtdWeekItem
{
    public int item_id;
    public int num;
    public int level;
    public int rarity;
    public int is_receive;

    public override readonly string ToString() => $"AtdWeekItem [itemId={item_id}, num={num}, level={level}, hsaReveive={is_receive}]";
}

/// <summary>A group of notices; the notice screen shows group 1.</summary>
public struct MsgNews
{
    public long group_name;
    public List<MsgNewsData>? content;
}

/// <summary>One notice.</summary>
public struct MsgNewsData
{
    public string? title;
    public string? summary;
    public string? details;
    public long create_ts;
}
