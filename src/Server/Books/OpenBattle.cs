using MessageStruct;

namespace Server;

/// <summary>
/// The battle that a player began last. The client plays it alone; what it may cost and pay stands here, whatever is asked twice and
/// whoever dies in between. It makes room for the next one.
/// </summary>
internal sealed class OpenBattle
{
    public required string Id { get; init; }

    /// <summary>The stage that is played.</summary>
    public required int Stage { get; init; }

    /// <summary>Unix seconds.</summary>
    public required long BeganAt { get; init; }

    /// <summary>What the entry took.</summary>
    public int PaidItem { get; init; }

    public int PaidCount { get; init; }

    /// <summary>The ticket in whose place an advertisement paid for the entry; 0 for none.</summary>
    public int AdvertisedTicket { get; init; }

    /// <summary>
    /// The entry was given back, since the program that played it is gone. Perhaps it has left behind how the battle ended, on another
    /// computer: then that counts, for the entry.
    /// </summary>
    public bool IsReturned { get; set; }

    public required List<Step> Loot { get; init; }

    public required List<TreasureReward> Boxes { get; init; }

    public int Revivals { get; set; }

    public int AdvertisedRevivals { get; set; }

    /// <summary>When the client asked for the last revival. Clients whose answer was lost ask again with the same time.</summary>
    public long RevivalAskedAt { get; set; }

    public int Pickaxes { get; set; }

    /// <summary>The same for the last pickaxe.</summary>
    public long PickaxeAskedAt { get; set; }

    /// <summary>The answer to the settlement, as it was given; null while the battle goes on.</summary>
    public string? Settlement { get; set; }

    /// <summary>What the battle came to.</summary>
    public Reward[] Reward { get; set; } = [];

    /// <summary>How often that was handed out: twice for those who watched an advertisement.</summary>
    public int TimesRewarded { get; set; }
}
