using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>Acts on one statue, or sells many.</summary>
public struct C_To_S_1035
{
    /// <summary>
    /// 1 place, 2 take off, 3 upgrade once, 4 upgrade with three or more, 5 sell, 6 sell the unplaced ones of a rarity,
    /// 7 reforge, 8 superior reforge, 9 confirm a superior reforge.
    /// </summary>
    public int cat;
    public int id;
    public int rarity;
    public bool is_change;
}

public struct S_To_C_1035
{
    public int ret;
    public string? info;
    [JsonConverter(typeof(NullAsDefault<Statue>))]
    public Statue statue;
}

/// <summary>Crafts statues, each from a set of four.</summary>
public struct C_To_S_1045
{
    public List<MsgStatueCraft>? crafts;
}

public struct S_To_C_1045
{
    public int ret;
    public string? info;
}
