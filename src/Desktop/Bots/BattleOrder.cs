namespace Desktop.Bots;

/// <summary>A battle to play.</summary>
/// <param name="Player">See <see cref="Bot.Names"/>.</param>
/// <param name="Account">The player owns what people own when they come to this stage.</param>
/// <param name="Health">In place of the monsters' own, as a factor.</param>
internal readonly record struct BattleOrder(int Stage, string Player, int Account, int Seed, float Health = 1);
