namespace Game;

/// <summary>An offer that comes and goes, and its button with it.</summary>
public enum FunctionEntryActivityType
{
    None = 0,
    NoAds = 1,
    FirstRecharge = 2,
    GrowthPack = 3,
}
