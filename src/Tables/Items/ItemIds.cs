namespace Tables;

/// <summary>The items that rules of the game and the server know by name. All others are known to the content alone.</summary>
public static class ItemIds
{
    public const int RedDiamond = 1001;
    public const int Diamond = 1002;
    public const int Experience = 1003;
    public const int Stamina = 1006;
    public const int SweepPoint = 1007;
    public const int AbilityPoint = 1008;
    public const int ReforgeStone = 1010;
    public const int SuperiorReforgeStone = 1012;
    public const int SeasonBadge = 1013;
    public const int GoldTicket = 1014;
    public const int ExpTicket = 1015;
    public const int StatueReforgeStone = 1018;
    public const int SuperiorStatueReforgeStone = 1020;

    private const int Towers = 6000;

    public static int OfTower(TowerType kind) => Towers + (int)kind;

    /// <summary>An empty place has no tower.</summary>
    public static TowerType TowerOf(int itemId) => (TowerType)(itemId % Towers);
}
