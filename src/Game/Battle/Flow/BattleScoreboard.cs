namespace Game;

/// <summary>What one unit, or all towers of a kind, did in a battle.</summary>
public readonly record struct BattleScoreboard(BigNumber TotalDamageDealt, int TotleKillNumber);

/// <summary>Tells the score board about its units, each by a key of its own.</summary>
public interface IBattleDataGetter
{
    Dictionary<int, BattleScoreboard> GetBattleData();
}
