namespace MessageStruct;

/// <summary>Changes equipment, the tower line-up or the player's name.</summary>
public struct C_To_S_1003 : IRequest<S_To_C_1003>
{
    /// <summary>One of <see cref="InventoryChange"/>.</summary>
    public int cat;
    public long value1;
    public long value2;
    public string? value3;
}

public struct S_To_C_1003
{
    public int ret;
    public string? info;

    /// <summary>
    /// For <see cref="InventoryChange.SpendTowerFragments"/>: 1 the tower became usable, 2 it has one piece more towards its next level.
    /// </summary>
    public long? value1;
}

/// <summary>What to change.</summary>
public static class InventoryChange
{
    public const int Wear = 1;
    public const int TakeCaptured = 2;
    public const int DiscardCaptured = 3;
    public const int PlaceTower = 4;
    public const int Rename = 5;
    public const int TakeOff = 6;
    public const int RemoveTower = 7;
    public const int RaiseTower = 8;

    /// <summary>All captured pieces up to a rarity.</summary>
    public const int DiscardCapturedUpTo = 9;
    public const int SpendTowerFragments = 88;
}

/// <summary>Clears the new mark of an item, a hero or a statue.</summary>
public struct C_To_S_1023 : IRequest<S_To_C_1023>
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
public struct C_To_S_1024 : IRequest<S_To_C_1024>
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
public struct C_To_S_1025 : IRequest<S_To_C_1025>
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
public struct C_To_S_1026 : IRequest<S_To_C_1026>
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
public struct C_To_S_1039 : IRequest<S_To_C_1039>
{
    public int tid;
    public int reward_id;
}

public struct S_To_C_1039
{
    public int ret;
    public string? info;
}
