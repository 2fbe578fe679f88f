namespace Game;

/// <summary>A paid purchase on its way to the server.</summary>
/// <param name="Param1">Which offer it was, for growth packs.</param>
/// <param name="Key">Tells one payment from all others.</param>
/// <param name="FirstPurchaseCandidate">The player had never paid before.</param>
/// <param name="IsRestore">Found again in the store: nobody waits for it.</param>
internal sealed record PendingReceipt(
    IapPurchaseResult Purchase, int ShopId, int Param1, string Key, bool FirstPurchaseCandidate, bool IsRestore);
