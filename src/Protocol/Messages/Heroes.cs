namespace MessageStruct;

/// <summary>Levels up or selects a hero.</summary>
public struct C_To_S_1013 : IRequest<S_To_C_1013>
{
    /// <summary>1 level up, 2 select.</summary>
    public int cat;
    public int hero_id;
}

public struct S_To_C_1013
{
    public int ret;
    public string? info;

    /// <summary>The hero acted on comes first.</summary>
    public List<MsgHero>? hero_info;
}

/// <summary>Unlocks a node of the ability tree, or resets the tree.</summary>
public struct C_To_S_1022 : IRequest<S_To_C_1022>
{
    /// <summary>1 unlock a node, 2 reset the tree.</summary>
    public int cat;
    public int ability_id;
}

public struct S_To_C_1022
{
    public int ret;
    public string? info;

    /// <summary>All nodes that are unlocked afterwards.</summary>
    public List<int>? node_list;
}
