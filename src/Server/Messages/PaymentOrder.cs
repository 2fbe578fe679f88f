using System.Text.Json;

namespace Server;

/// <summary>What a player is about to pay through a service: it gets the order as a text, and gives it back once the money is there.</summary>
/// <param name="Id">Counts as the receipt of the payment.</param>
/// <param name="PackId">Which offer it is, for growth packs.</param>
/// <param name="Product">What it costs is known by this name.</param>
public sealed record PaymentOrder(string Id, int UserId, int ShopId, int PackId, string Product)
{
    public static PaymentOrder Parse(string text) => JsonSerializer.Deserialize<PaymentOrder>(text)!;

    public override string ToString() => JsonSerializer.Serialize(this);
}
