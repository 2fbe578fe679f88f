namespace MessageStruct;

/// <summary>Items, counters and timers of the player changed.</summary>
public struct S_To_C_2001
{
    /// <summary>1 reward, 2 paid goods, 3 payment failed, 4 play time is over, 5 fragments and equipment, 6 logged in elsewhere.</summary>
    public int item_flag;
    public List<ChangeInfo>? change;
    public List<Item>? item;
    public List<Item>? extra_item;

    /// <summary>Unix time in microseconds; so is the next one.</summary>
    public long stamina_next_recover_at;
    public long sweep_next_recover_at;
}

/// <summary>There is new mail.</summary>
public struct S_To_C_2002;

/// <summary>The anti-addiction notice is due.</summary>
public struct S_To_C_2003;

/// <summary>Quests changed.</summary>
public struct S_To_C_2004;

/// <summary>Growth packs to offer at once.</summary>
public struct S_To_C_2005
{
    public List<MsgGrowthPack>? growth_pop;
}
