using System.Text.Json.Serialization;

namespace MessageStruct;

/// <summary>Acts on one statue, or sells many.</summary>
public struct C_To_S_1035 : IRequest<S_To_C_1035>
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
    public const int StatueEquip = 1;
    public const int StatueCancelEquip = 2;
    public const int StatueUpgrade = 3;
    public const int StatueUpgradeThree = 4;
    public const int StatueSell = 5;

    /// <summary>All up to a rarity but the one that is placed.</summary>
    public const int StatueSellAll = 6;
    public const int StatueDirectReforge = 7;

    /// <summary>The player sees the new skills first and settles it with <see cref="StatueSelectReforge"/>.</summary>
    public const int StatueSuperiorReforge = 8;
    public const int StatueSelectReforge = 9;
}

public struct S_To_C_1035
{
    public int ret;
    public string? info;
    [JsonConverter(typeof(NullAsDefault<Statue>))]
    public Statue statue;
}

/// <summary>Crafts statues, each from a set of four.</summary>
public struct C_To_S_1045 : IRequest<S_To_C_1045>
{
    public List<MsgStatueCraft>? crafts;
}

public struct S_To_C_1045
{
    public int ret;
    public string? info;
}
