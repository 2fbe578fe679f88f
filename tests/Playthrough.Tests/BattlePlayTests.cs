using System.Numerics;
using Engine;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>A battle as its player sees and touches it.</summary>
public sealed class BattlePlayTests : IDisposable
{
    private const string Offer = "UiGameMain/picks";
    private const string Card = "UiGameMain/hand/ScrollView/cards/towerGrid";

    private readonly TestPlayer _player = new(skipFirstStage: false);

    public void Dispose() => _player.Dispose();

    private static float Speed => World.Current.Clock.Speed;

    private void AnswerOffers()
    {
        while (_player.Find(Offer) != null)
        {
            _player.Tap("UiGameMain/picks/root/content/first");
            _player.Pass(0.2);
        }
    }

    [Fact]
    public void A_new_player_builds_his_first_tower_and_runs_about()
    {
        Chance.Seed(1);
        _player.WaitFor("UiGameMain");
        Assert.Null(_player.Find("UiGameMain/progress"));
        _player.WaitFor(Offer);
        Assert.Equal("1/5", _player.TextOf("UiGameMain/progress/bar/wave"));
        AnswerOffers();

        _player.Hold(Card, new Vector2(250, 380));
        Assert.Equal(0.3f, Speed);
        Assert.Empty(TowerManager.Instance.GetAllTower());
        _player.LetGo();
        Assert.Equal(1, Speed);
        var tower = Assert.Single(TowerManager.Instance.GetAllTower());
        _player.WaitUntil(
            () =>
            {
                AnswerOffers();
                return tower.m_unit.TotalDamageDealt > BigNumber.Zero;
            },
            "the tower's first hit");

        var hero = RoleManager.Instance.RoleObject!;
        var before = hero.WorldPosition;
        _player.Hold("UiGameMain/joystick", new Vector2(-80, 0));
        _player.Pass(0.5);
        Assert.True(hero.WorldPosition.X < before.X - 0.5f);
        _player.LetGo();
        _player.Pass(0.2);
        before = hero.WorldPosition;
        _player.Pass(0.5);
        Assert.Equal(before, hero.WorldPosition);
    }
}
