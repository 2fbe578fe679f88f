using Desktop.Bots;
using Engine;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>At every moment of a battle either its clock runs or something is shown that a tap ends, and at every moment one can leave it.</summary>
public sealed class RestlessBattleTests : IDisposable
{
    private const int Stages = 60;

    private static readonly bool _isLong = Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1";

    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    /// <summary>Late battles are full of elites; yard, library and picnic have rules of their own.</summary>
    public static IEnumerable<TheoryDataRow<int, int>> Battles => !_isLong
        ? [new(30, 2), new(34, 2), new(1001, 1)]
        : from seed in Enumerable.Range(1, 3)
          from stage in (int[])[.. Enumerable.Range(1, Stages), 1001, 2001, GameData.ChallengeStageID]
          select new TheoryDataRow<int, int>(stage, seed);

    [Theory]
    [MemberData(nameof(Battles))]
    public void A_battle_never_stands_still(int stage, int seed)
    {
        _player.WaitFor("UiHallMain");
        Chance.Seed(seed);
        Enter(stage, seed);
        Assert.Null(new ImpatientChild(_player, seed).Play());
    }

    /// <summary>Whoever comes next finds the hall, and a battle that can be played.</summary>
    [Fact]
    public void A_logout_leaves_nothing_of_a_battle_behind()
    {
        using ErrorLog log = new();
        Random dice = new(1);
        _player.WaitFor("UiHallMain");
        for (var seed = 1; seed <= (_isLong ? 200 : 5); seed++)
        {
            Enter(dice.Next(20, Stages), seed);
            Assert.Null(new ImpatientChild(_player, seed).Play(most: 60 * dice.NextDouble()));
            _player.Pass(5 * dice.NextDouble());
            LoginManager.Instance.ReturnToInitialLogin();
            if (_player.Find("HouseAd") != null)
            {
                _player.WaitFor("HouseAd/root/done");
                _player.Tap("HouseAd/root/close");
            }
            _player.Tap("UiLogin:btnRealVisitor");
            _player.WaitFor("UiHallMain");
            Assert.Equal(1, _player.World.Clock.Speed);
            Assert.DoesNotContain(_player.Game.ShownScreens, static screen => screen.StartsWith("UiGame", StringComparison.Ordinal));
        }
        Assert.Empty(log.Errors);
    }

    private void Enter(int stage, int seed)
    {
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit =>
        {
            // For what the child buys, and for all doors.
            int[] riches = [ItemIds.Diamond, ItemIds.Experience, ItemIds.GoldTicket, ItemIds.ExpTicket, ItemIds.Stamina];
            Array.ForEach(riches, item => visit.Player.Purse.Add(item, 1_000_000));
        });
        _player.Game.Enter(stage, StageAccount.At(StageAccount.StageFor(stage), seed) with { diamond = 1_000_000 });
    }
}
