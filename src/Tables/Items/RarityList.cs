namespace Tables;

/// <summary>Reads columns that hold one entry for each rarity, from 1 on.</summary>
public static class RarityList
{
    /// <summary>Beyond its end, a list counts on with its last entry.</summary>
    public static T? OfRarity<T>(this T[]? values, int rarity) =>
        values is { Length: > 0 } ? values[Math.Clamp(rarity - 1, 0, values.Length - 1)] : default;
}
