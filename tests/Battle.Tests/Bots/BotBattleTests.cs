using System.Text.Json;
using Desktop;
using Desktop.Bots;

namespace Battle.Tests;

public sealed class BotBattleTests
{
    public BotBattleTests() => Places.OpenContent();

    /// <summary>What a balance is tuned by has to come out the same, whatever this process has played before.</summary>
    [Theory]
    [InlineData(5, "careless")]
    [InlineData(8, "fair")]
    [InlineData(20, "master")]
    public void The_same_seed_gives_the_same_battle_to_the_last_digit(int stage, string player)
    {
        BattleOrder order = new(stage, player, Account: stage, Seed: 6);

        var first = Play(order);
        var other = Play(order with { Seed = 7 });

        Assert.Equal(first, Play(order));
        Assert.NotEqual(first, other);
    }

    private static string Play(BattleOrder order) => JsonSerializer.Serialize(BotBattle.Play(order) with { RealSeconds = 0 });
}
