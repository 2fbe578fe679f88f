namespace MessageStruct;

/// <summary>Changes equipment, the tower line-up or the player's name.</summary>
public struct C_To_S_1003
{
    /// <summary>
    /// 1 wear, 2 take a captured piece, 3 discard a captured piece, 4 place a tower, 5 rename the player, 6 take off,
    /// 7 remove a tower from the line-up, 8 level up a tower, 9 discard the captured pieces of a rarity,
    /// 88 spend fragments on a tower.
    /// </summary>
    public int cat;
    public long value1;
    public long value2;
    public string? value3;
}

public struct S_To_C_1003
{
    public int ret;
    public string? info;

    /// <summary>For <c>cat</c> 88: 1 the tower became usable, 2 it gained a level.</summary>
    public long? value1;
}

/// <summary>Clears the new mark of an item, a hero or a statue.</summary>
public struct C_To_S_1023
{
    public int item_id;

    /// <summary>Server id of a statue, else 0.</summary>
    public int statue_id;
}

public struct S_To_C_1023
{
    public int ret;
    public string? info;
    public int item_id;
    public int statue_id;
}

/// <summary>Reforges a piece of equipment.</summary>
public struct C_To_S_1024
{
    public int tid;
}

public struct S_To_C_1024
{
    public int ret;
    public string? info;
    public Equip? equip;
}

/// <summary>Rolls new skills for a piece of equipment, to be confirmed with 1026.</summary>
public struct C_To_S_1025
{
    public int tid;
}

public struct S_To_C_1025
{
    public int ret;
    public string? info;
    public List<int>? old_skill_list;
    public List<int>? new_skill_list;
}

/// <summary>Takes or drops the skills that 1025 rolled.</summary>
public struct C_To_S_1026
{
    public int tid;
    public bool is_change;
}

public struct S_To_C_1026
{
    public int ret;
    public string? info;
    public Equip? equip;
}

/// <summary>Uses an item that lets the player choose one reward.</summary>
public struct C_To_S_1039
{
    public int tid;
    public int reward_id;
}

public struct S_To_C_1039
{
    public int ret;
    public string? info;
}
