namespace Server;

/// <summary>Reads columns that hold one number for each rarity, from 1 on.</summary>
internal static class RarityList
{
    /// <summary>Beyond its end, a list counts on with its last entry.</summary>
    public static int OfRarity(this int[]? values, int rarity) =>
        values is { Length: > 0 } ? values[Math.Clamp(rarity - 1, 0, values.Length - 1)] : 0;
}
