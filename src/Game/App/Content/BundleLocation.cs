namespace Game;

/// <summary>Where a catalog says that the assets of a label are.</summary>
/// <param name="InternalId">A web address, or a path on this computer.</param>
/// <param name="Hash">The SHA-256 of the file in hexadecimal digits; empty when nobody has taken it.</param>
public sealed record BundleLocation(string InternalId, string BundleName = "", string Hash = "")
{
    public bool IsRemote => AddressablesCatalogUpdater.IsHttpUrl(InternalId);
}
