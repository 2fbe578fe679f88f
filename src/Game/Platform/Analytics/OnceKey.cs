using System.Security.Cryptography;
using System.Text;

namespace Game;

/// <summary>The end of a stored key that remembers for a player, or for one of his payments, that something was told.</summary>
internal static class OnceKey
{
    private const int HashBytes = 12;

    public static string User => GlobalData.Instance.myUid.ToString();

    /// <summary>A payment's own number has no business in the settings.</summary>
    public static string OfReceipt(string receiptKey) =>
        $"{User}_{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(receiptKey)).AsSpan(0, HashBytes))}";
}
