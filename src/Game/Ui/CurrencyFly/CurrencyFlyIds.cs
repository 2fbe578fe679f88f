/*
 * Converts currency types to item ids and back by one rule, id = 1000 + type, so the enum's
 * numbers and the ItemIds constants must be kept in step.
 */
namespace Game;

/// <summary>Which item stands for a flying currency, and in which slot of the top bar it lands.</summary>
public static class CurrencyFlyIds
{
    public const int RedDiamondItemId = ItemIds.RedDiamond;
    public const int BlueDiamondItemId = ItemIds.Diamond;
    public const int ExpItemId = ItemIds.Experience;

    public static bool TryFromItemTid(int tid, out CurrencyFlyType type)
    {
        // Relies on red diamond being the lowest id and experience the highest, with only flying
        // currencies between them.
        var isKnown = tid is >= RedDiamondItemId and <= ExpItemId;
        type = isKnown ? (CurrencyFlyType)(tid - 1000) : 0;
        return isKnown;
    }

    /// <summary>
    /// An undefined type gives 0 and not an id.
    /// </summary>
    public static int ToItemTid(CurrencyFlyType type) => Enum.IsDefined(type) ? 1000 + (int)type : 0;

    public static ComTop.TopBarType ToTopBarType(CurrencyFlyType type) => type switch
    {
        CurrencyFlyType.RedDiamond => ComTop.TopBarType.RedDiamond,
        CurrencyFlyType.BlueDiamond => ComTop.TopBarType.BlueDiamond,
        _ => ComTop.TopBarType.UserInfo,
    };
}
