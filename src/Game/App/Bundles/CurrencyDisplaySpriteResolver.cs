using System.Diagnostics.CodeAnalysis;

namespace Game;

/// <summary>Names the icon of a currency by its amount, and the icons that have words in them.</summary>
public static class CurrencyDisplaySpriteResolver
{
    public const int LocalizedExpItemId = ItemIds.Experience;
    public const int LocalizedExpDouble = 8002;

    public static string GetBaseSpriteName(int itemId) => $"item_{itemId}";

    /// <summary>With thresholds 10 and 100 the amounts 1 to 10 take icon 1, up to 100 icon 2, and more icon 3.</summary>
    public static string GetSpriteName(int itemId, int count, int[]? thresholds)
    {
        var name = GetBaseSpriteName(itemId);
        if (count <= 0 || !IsValidThresholds(thresholds))
        {
            return name;
        }
        var tier = 1 + thresholds.Count(threshold => threshold < count);
        return $"{name}_{tier}";
    }

    /// <summary>They rise, from above 0.</summary>
    public static bool IsValidThresholds([NotNullWhen(true)] int[]? thresholds)
    {
        if (thresholds is not { Length: > 0 })
        {
            return false;
        }
        var last = 0;
        foreach (var threshold in thresholds)
        {
            if (threshold <= last)
            {
                return false;
            }
            last = threshold;
        }
        return true;
    }

    public static bool TryGetLocalizedSpriteName(int itemId, [NotNullWhen(true)] out string? spriteName)
    {
        spriteName = itemId is LocalizedExpItemId or LocalizedExpDouble ? GetBaseSpriteName(itemId) : null;
        return spriteName != null;
    }
}
