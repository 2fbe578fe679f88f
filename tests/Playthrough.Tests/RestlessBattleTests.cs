using Desktop.Bots;
using Engine;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>At every moment of a battle either its clock runs or something is shown that a tap ends.</summary>
public sealed class RestlessBattleTests : IDisposable
{
    private const int Stages = 60;

    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    /// <summary>Late battles are full of elites; yard, library and picnic have rules of their own.</summary>
    public static IEnumerable<TheoryDataRow<int, int>> Battles => Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") != "1"
        ? [new(30, 2), new(34, 2), new(1001, 1)]
        : from seed in Enumerable.Range(1, 3)
          from stage in (int[])[.. Enumerable.Range(1, Stages), 1001, 2001, GameData.ChallengeStageID]
          select new TheoryDataRow<int, int>(stage, seed);

    [Theory]
    [MemberData(nameof(Battles))]
    public void A_battle_never_stands_still(int stage, int seed)
    {
        _player.WaitFor("UiHallMain");
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
        {
            // For what the child buys, and for all doors.
            int[] riches = [ItemIds.Diamond, ItemIds.Experience, ItemIds.GoldTicket, ItemIds.ExpTicket];
            Array.ForEach(riches, item => visit.Player.Purse.Add(item, 1_000_000));
        });
        Chance.Seed(seed);
        _player.Game.Enter(stage, StageAccount.At(StageAccount.StageFor(stage), seed) with { diamond = 1_000_000 });
        Assert.Null(new ImpatientChild(_player, seed).Play());
    }
}
