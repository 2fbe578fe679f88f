using System.Security.Cryptography;
using MessageStruct;

namespace Game;

/// <summary>Brings the assets of a label from the content server, deciphered. They are kept in the player's folder for the next start.</summary>
public static class XorEncryptedAssetBundleProvider
{
    private const string CacheFolder = "EncryptedAddressablesCache";

    private const float DownloadShare = 0.9f;
    private const int LongestBundle = 1 << 28;

    /// <summary>Fails with the reason when the server does not have them, or has sent something else.</summary>
    /// <param name="progress">From 0 to 1, on any thread.</param>
    public static Task<AssetPack> Provide(string label, BundleLocation location, Action<float> progress)
    {
        var files = Storage.Files;
        return Task.Run(() => Provide(label, location, files, progress));
    }

    internal static string GetCacheName(BundleLocation location)
    {
        var addressHash = AddressablesCatalogUpdater.StableHash(location.InternalId);
        var name = location.BundleName.Length > 0 ? location.BundleName : addressHash;
        var hash = location.Hash.Length > 0 ? location.Hash : addressHash;
        var file = $"brixv1_{name}_{hash}.bundle";
        return $"{CacheFolder}/{string.Join('_', file.Split(Path.GetInvalidFileNameChars()))}";
    }

    private static async Task<AssetPack> Provide(string label, BundleLocation location, IFileStore files, Action<float> progress)
    {
        var cacheName = GetCacheName(location);
        if (files.ReadBytes(cacheName) is { } kept)
        {
            try
            {
                return Open(label, kept, location);
            }
            catch (InvalidDataException damaged)
            {
                ZyLog.LogWarning(LogModule.Bundle, $"{cacheName} is damaged and comes anew: {damaged.Message}");
                files.Delete(cacheName);
            }
        }
        var answer = await Http.Get(location.InternalId, share => progress(share * DownloadShare), LongestBundle);
        if (!answer.Succeeded)
        {
            throw new IOException($"Unable to load encrypted asset bundle from: {location.InternalId} ({answer.Error})");
        }
        // Only what has proved sound is kept: a broken download would come back at every start.
        var pack = Open(label, answer.Body, location);
        files.WriteBytes(cacheName, answer.Body);
        return pack;
    }

    private static AssetPack Open(string label, byte[] enciphered, BundleLocation location)
    {
        if (location.Hash.Length > 0 && !location.Hash.Equals(Convert.ToHexString(SHA256.HashData(enciphered)), StringComparison.OrdinalIgnoreCase))
        {
            throw new InvalidDataException("its bytes are not those that the catalog describes.");
        }
        return new AssetPack(label, BrixLib.Decrypt(enciphered), AssetPacks.Current);
    }
}
