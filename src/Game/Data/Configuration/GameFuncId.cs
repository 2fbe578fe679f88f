/*
 * Numbers each setting with the id of its CsvFunc row, by which GameFuncConfig looks it up.
 */
namespace Game;

/// <summary>The settings of <see cref="GameFuncConfig"/>.</summary>
public enum GameFuncId
{
    MaxReviveCount = 100,
    FirstReviveCost = 101,
    SecondReviveCost = 102,
    ThirdReviveCost = 103,
    MaxAdReviveCount = 104,
    ReviveCurrencyType = 105,
    BossNextWaveCountdownSkipSeconds = 110,
}
