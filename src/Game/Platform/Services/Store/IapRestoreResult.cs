namespace Game;

/// <summary>What the player owns in the store.</summary>
public sealed class IapRestoreResult
{
    public bool Success;
    public IReadOnlyList<IapPurchaseResult> Purchases = [];
    public string? ErrorMessage;
}
