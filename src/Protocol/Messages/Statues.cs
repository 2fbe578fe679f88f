using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>Acts on one statue, or sells many.</summary>
public struct C_To_S_1035
{
    /// <summary>One of <see cref="StatueChange"/>.</summary>
    public int cat;
    public int id;
    public int rarity;
    public bool is_change;
}

/// <summary>What to do with a statue.</summary>
public static class StatueChange
{
    public const int Equip = 1;
    public const int CancelEquip = 2;
    public const int Upgrade = 3;
    public const int UpgradeThree = 4;
    public const int Sell = 5;

    /// <summary>All up to a rarity but the one that is placed.</summary>
    public const int SellAll = 6;
    public const int DirectReforge = 7;

    /// <summary>The player sees the new skills first and settles it with <see cref="SelectReforge"/>.</summary>
    public const int SuperiorReforge = 8;
    public const int SelectReforge = 9;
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
