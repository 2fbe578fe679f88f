using Tables;

namespace Desktop.Bots;

/// <summary>
/// Finds how healthy the monsters of a stage may be for a player to win as often as he shall. Each round plays near the best guess so far,
/// where battles tell most.
/// </summary>
internal sealed class HealthSearch(int stage)
{
    public const int Rounds = 8;

    private const int BattlesInRound = 25;

    /// <summary>How fast the odds to win fall with health, both as logarithms. Nearly the same in all stages.</summary>
    private const double Steepness = 4.5;

    /// <summary>Rates near 100 % would take too many battles to tell apart, so they are reckoned from this one.</summary>
    private const double Measured = 0.82;

    // Guesses are logarithms of health.
    private const double GuessWidth = 0.7;
    private const double Step = 0.01;
    private const double Spread = 0.1;

    private readonly Random _dice = new(stage);
    private readonly List<(double Health, bool IsWon)> _battles = [];
    private int _seed = 1000;

    public int Stage => stage;

    /// <summary>
    /// Guide and picnic have rules of their own. In stages 2 and 3 a careless player loses by where he builds: half or twice the health
    /// changes little.
    /// </summary>
    public static bool CanFind(int stage) => stage is not (2 or 3) and < StageIds.Challenge;

    /// <summary>How often he wins at his first try.</summary>
    public double Wish => stage switch
    {
        1 => 0.95,
        4 => 0.25,
        5 => 0.97,
        <= 7 => 0.88,
        >= StageIds.Gold => 0.85,
        _ => Measured,
    };

    /// <summary>Whom the stage is measured by. The fair player wins the first ones whatever their monsters are like.</summary>
    public string Player => stage < 5 ? "careless" : "fair";

    /// <summary>What the health of all monsters has to be multiplied by.</summary>
    public double Factor => Math.Exp(Guess() + (Odds(Measured) - Odds(Wish)) / Steepness);

    /// <summary>Battles that nobody has played yet; what the table plays shall be another try.</summary>
    public List<BattleOrder> NextRound()
    {
        var guess = Guess();
        return [.. Enumerable.Range(0, BattlesInRound).Select(_ => new BattleOrder(
            stage, Player, StageAccount.StageFor(stage), ++_seed, (float)Math.Exp(guess + Spread * (2 * _dice.NextDouble() - 1))))];
    }

    public void Add(BattleResult result) => _battles.Add((Math.Log(result.Order.Health), result.IsWon));

    // The health, as a logarithm, at which what has happened was most likely.
    private double Guess()
    {
        var (best, likeliest) = (0.0, double.MinValue);
        for (var guess = -3.0; guess <= 3; guess += Step)
        {
            var likelihood = -guess * guess / (2 * GuessWidth * GuessWidth);
            foreach (var (health, isWon) in _battles)
            {
                var odds = Odds(Measured) - Steepness * (health - guess);
                likelihood -= Math.Log(1 + Math.Exp(isWon ? -odds : odds));
            }
            if (likelihood > likeliest)
            {
                (best, likeliest) = (guess, likelihood);
            }
        }
        return best;
    }

    private static double Odds(double rate) => Math.Log(rate / (1 - rate));
}
