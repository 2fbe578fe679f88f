namespace Game;

/// <summary>What flies to the top bar after a reward.</summary>
public enum CurrencyFlyType
{
    RedDiamond = 1,
    BlueDiamond = 2,
    Exp = 3,
}
