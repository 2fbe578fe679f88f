/*
 * Plays the first battle through its controls: joystick, cards, speed button and shop button.
 * Enter passes the opening lesson and answers the first offers, after which cards are in the hand
 * and the tests drag them onto the board. A held card slows the clock to 0.3, so the speed tells
 * whether a drag has lifted a card. Where a situation would take long to play, tests send the
 * game's own events instead, for example to add cards or build towers.
 */
using System.Numerics;
using Engine;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>A battle as its player sees and touches it.</summary>
public sealed class BattlePlayTests : IDisposable
{
    private const string Offer = "UiGameMain/picks";
    /// <summary>
    /// The first tower card in the hand. Once lifted, a card hangs directly below "hand" instead,
    /// where tests look for it by its parent's name.
    /// </summary>
    private const string Card = "UiGameMain/hand/ScrollView/cards/towerGrid";

    /// <summary>
    /// Keeps the first stage, so the player starts in the battle with its lesson and not in the
    /// hall.
    /// </summary>
    private readonly TestPlayer _player = new(skipFirstStage: false);

    public void Dispose() => _player.Dispose();

    private static float Speed => World.Current.Clock.Speed;

    /// <summary>Into the battle, with what the first offers bring. They come when the player has learnt to walk.</summary>
    private void Enter()
    {
        // Has to come before the first offers are drawn, so that each run gets the same cards.
        Chance.Seed(1);
        _player.WaitFor("UiGuideOpening");
        _player.WaitUntil(() => _player.Find("UiWaitFor") == null, "the server");
        _player.Tap("UiGuideOpening:btnPass");
        _player.WaitFor("UiFingerHelper");
        // The lesson wants to see him walk, so the stick is held to the left until the offers
        // appear.
        _player.Hold("UiGameMain/joystick", new Vector2(-80, 0));
        _player.WaitFor(Offer);
        _player.LetGo();
        _player.AnswerOffers();
    }

    [Fact]
    public void A_new_player_builds_his_first_tower_and_runs_about()
    {
        Enter();
        _player.Hold(Card, new Vector2(250, 380));
        Assert.Equal(0.3f, Speed);
        // Holding a card over the board builds nothing; only letting go does.
        Assert.Empty(TowerManager.Instance.GetAllTower());
        _player.LetGo();
        Assert.Equal(1, Speed);
        var tower = Assert.Single(TowerManager.Instance.GetAllTower());
        _player.WaitUntil(
            () =>
            {
                // Offers can come up during the fight and are answered here, so that it can go on
                // to the first hit.
                _player.AnswerOffers();
                return tower.m_unit.TotalDamageDealt > BigNumber.Zero;
            },
            "the tower's first hit");

        var hero = RoleManager.Instance.RoleObject!;
        var before = hero.WorldPosition;
        _player.Hold("UiGameMain/joystick", new Vector2(-80, 0));
        _player.Pass(0.5);
        Assert.True(hero.WorldPosition.X < before.X - 0.5f);
        _player.LetGo();
        // Gives him a moment to come to rest, because the next comparison is exact.
        _player.Pass(0.2);
        before = hero.WorldPosition;
        _player.Pass(0.5);
        Assert.Equal(before, hero.WorldPosition);
    }

    [Fact]
    public void The_bars_come_when_the_opening_is_over()
    {
        var (began, ended) = (0.0, 0.0);
        EventManager.addEvent<int>(EventName.Game_Enter_Animation, _ => began = _player.World.Clock.RealTime);
        // Keeps the time of the first end only, should the event come again.
        EventManager.addEvent(EventName.Game_Enter_Animation_End, () => ended = ended == 0 ? _player.World.Clock.RealTime : ended);
        _player.WaitUntil(() => began > 0, "the opening");
        // The opening must last its 3.35 seconds of real time even when the game runs at half
        // speed.
        GlobalData.Instance.SetHalfSpeed();
        _player.Pass(1);
        Assert.Equal("Honeybrook Meadow", _player.TextOf("UiGameMain/opening/place/stage"));
        Assert.Null(_player.Find("UiGameMain/progress"));
        _player.WaitFor("UiGameMain/progress");
        Assert.Equal(3.35, ended - began, 0.05);
        Assert.Null(_player.Find("UiGameMain/opening"));
        Assert.Equal("0", _player.TextOf("UiGameMain/progress/bar/enemies"));
    }

    /// <summary>
    /// One entry can stand for several equal cards, so the counts are added up instead of the
    /// entries.
    /// </summary>
    private static int CountCards() => GameManager.Instance.Hand.Cards.Sum(static card => card.Count);

    [Fact]
    public void In_a_full_hand_only_steep_drags_lift_a_card_and_whatever_ends_them_gives_the_old_speed_back()
    {
        Enter();
        // Until then time stands still.
        _player.Drag(Card, new Vector2(250, 380));
        GlobalData.Instance.SetFastSpeed();
        // With room in the hand even a level drag lifts the card. This has to be tried before the
        // cards below fill it.
        Drag(0, lifts: true);
        foreach (var type in (ReadOnlySpan<TowerType>)[TowerType.Cannon, TowerType.Arrow, TowerType.Cake, TowerType.SnowMan, TowerType.Sniper, TowerType.Pill])
        {
            EventManager.sendEvent(EventName.Buff_AddTower, (int)type + 1);
        }
        _player.Pass(0.1);
        // In a full hand a flat drag is left to scrolling. The limit lies between 20 and 30
        // degrees from the horizontal, on both sides and also downwards: 150 is 30 degrees from
        // level and lifts, 160 is only 20 and does not.
        foreach (var (degrees, lifts) in new[] { (0, false), (20, false), (30, true), (90, true), (150, true), (160, false), (-90, true) })
        {
            Drag(degrees, lifts);
        }
        Assert.Single(TowerManager.Instance.GetAllTower());

        var count = CountCards();
        _player.Hold(Card, new Vector2(250, 380));
        // The drag is broken off during a pause. The speed must stay 0 until Resume and then be 2
        // again, not the 0.3 of the held card.
        GlobalData.Instance.Pause(this);
        EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
        Assert.Equal(0, Speed);
        GlobalData.Instance.Resume(this);
        Assert.Equal(2, Speed);
        // The finger is still down, but no longer holds a card: moving and lifting it must neither
        // build nor use up anything.
        _player.MoveFinger(new Vector2(10, 10));
        _player.LetGo();
        Assert.Single(TowerManager.Instance.GetAllTower());
        Assert.Equal(count, CountCards());

        void Drag(int degrees, bool lifts)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            var way = new Vector2(cos, sin) * 60;
            _player.Hold(Card, way);
            // The angle is compared along with the speed so that a failure names it.
            Assert.Equal((degrees, lifts ? 0.3f : 2), (degrees, Speed));
            // Back to the lower edge, where cards are kept.
            _player.MoveFinger(new Vector2(0, -100) - way);
            _player.LetGo();
            Assert.Equal(2, Speed);
        }
    }

    [Fact]
    public void Whoever_listens_hears_which_card_makes_which_tower_stronger()
    {
        Enter();
        var hand = Assert.Single(_player.World.FindAll<UiTowerScrollView>());
        List<(int Card, int Type, int Tower, Box Place)> told = [];
        EventManager.addEvent<int, int, int, Box>(EventName.Guide_TowerCard_Upgradeable, (card, type, tower, place) => told.Add((card, type, tower, place)));
        var cake = TowerManager.GetTowerID(TowerType.Cake, 1);
        // No tower stands yet, so this card has nothing to strengthen and nothing may be told.
        EventManager.sendEvent(EventName.Buff_AddTower, cake);
        Assert.Empty(told);
        EventManager.sendEvent(EventName.Tower_Build, new Vector2(-0.5f, -0.5f), cake);
        var tower = Assert.Single(TowerManager.Instance.GetAllTower());
        // Now a cake tower stands, and the new card is announced exactly once, with the same card,
        // tower and place that the hand gives when asked.
        EventManager.sendEvent(EventName.Buff_AddTower, cake);
        Assert.True(hand.TryGetFirstUpgradeableTowerCard(out var card, out var towerIndex));
        Assert.Equal((cake, (int)TowerType.Cake, towerIndex, card!.Box!), Assert.Single(told));
        Assert.Equal(tower.m_towerIndex, towerIndex);
        Assert.True(hand.TryGetFirstTowerCardTarget(out var first));
        Assert.Equal(_player.WaitFor(Card).Box, first);
    }

    [Fact]
    public void A_tower_is_built_where_its_card_is_seen_also_when_the_board_has_moved_meanwhile()
    {
        Enter();
        _player.Hold(Card, new Vector2(250, 380));
        // The lifted card is the active one whose parent is "hand"; those still in the row have
        // another parent.
        var seen = _player.World.FindAll<UiItemTowerGrid>().Find(static card => card.Object.Parent!.Name == "hand" && card.Object.IsActive)!.Object.WorldPosition;
        // On large boards the camera goes along with the hero.
        PositionTools.MainCamera!.Object.Position += new Vector2(2, 0);
        _player.Pass(0.1);
        _player.LetGo();
        // Converted after the camera has moved, so that card and tower are compared as the player
        // sees them at the end.
        var built = PositionTools.WorldPointToUiPoint(Assert.Single(TowerManager.Instance.GetAllTower()).Object.WorldPosition);
        Assert.InRange(Vector2.Distance(seen, built), 0, 0.01f);
    }

    /// <summary>The lowest row of cells is the one that a finger reaches from just above the edge where cards are kept.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Cards_are_kept_at_the_lower_edge_and_work_on_every_cell_above_it(bool byMouse)
    {
        Enter();
        _player.UsesMouse = byMouse;
        // The lesson wants the first tower elsewhere.
        Assert.Single(_player.World.FindAll<UiTowerScrollView>()).AskedCells = null;
        EventManager.sendEvent(EventName.Game_Add_Active_Thugs, 10f, 1f);
        // Searches upwards from row 0 for the first cell in column 4 that can be built on.
        var lowest = Enumerable.Range(0, TileMapHelper.Instance.Height).First(static y => TileMapHelper.Instance.GetTileGridStruct((4, y)).IsBuild());
        foreach (var (card, column) in new[] { ("UiGameMain/hand/ScrollView/cards/activeItemGrid", 4), (Card, 8) })
        {
            var cell = PositionTools.WorldPointToScreenPoint(TileMapHelper.Instance.GridIndexToWorldCenter((column, lowest)));
            // A card floats 300 pixels above a finger but lies right at the mouse. For a cell at
            // height 500 the finger therefore goes to 200, the mouse to 500.
            var finger = cell - new Vector2(0, byMouse ? 0 : 300);
            var count = CountCards();
            // Hold wants the way from the card, so the card's own position is taken off. The drag
            // first goes 50 pixels above the aim, to lift the card clearly before it is brought
            // back.
            _player.Hold(card, finger + new Vector2(0, 50) - TestPlayer.PixelOf(_player.WaitFor(card)));
            // The edge is 80 high for a finger, and as high as the hand for the mouse.
            _player.MoveFinger(new Vector2(0, byMouse ? -220 : -55));
            _player.LetGo();
            Assert.Equal(count, CountCards());
            // For a finger the two drags end 5 pixels below and 5 above the aim (50 - 55 and +5).
            // The first keeps the card and the second uses it, so the edge must lie between them.
            _player.Drag(card, finger + new Vector2(0, 5) - TestPlayer.PixelOf(_player.WaitFor(card)));
            Assert.Equal(count - 1, CountCards());
        }
        var tower = Assert.Single(TowerManager.Instance.GetAllTower());
        // A tower can cover several cells, so the aimed one only has to be among them.
        Assert.Contains((8, lowest), TileMapHelper.Instance.GetTowerCells(tower.m_towerIndex).ToArray());
    }

    [Fact]
    public void A_held_card_stays_at_the_pointer_when_the_window_changes_its_size()
    {
        Enter();
        _player.UsesMouse = true;
        _player.Hold(Card, new Vector2(250, 600));
        var screen = _player.World.Screen;
        var before = Held();
        screen.Resize(1000, 1600);
        _player.Pass(0.1);
        // The frame is 800 wide now and begins 100 pixels further right.
        Assert.InRange(Vector2.Distance(before - new Vector2(100, -160), Held()), 0, 30);
        _player.LetGo();

        Vector2 Held() => TestPlayer.PixelOf(_player.World.FindAll<UiItemTowerGrid>().Find(static card => card.Object.Parent!.Name == "hand" && card.Object.IsActive)!.Object);
    }

    [Fact]
    public void Speed_and_pickaxes_are_paid_for_by_advertisements_and_diamonds()
    {
        const string speed = "UiGameMain:btnAd";
        const string pickaxe = "UiGameMain:btnPayPickaxe";
        Enter();
        // Until then time stands still.
        _player.Drag(Card, new Vector2(250, 380));
        Assert.NotNull(_player.Find("UiGameMain:speedAd"));
        // Who never sees any gets their rewards at once.
        UserManager.Current!.SetNoAds(0, -1, sendEvent: true);
        // Without the speed-up only normal and double speed take turns.
        foreach (var expected in (ReadOnlySpan<string>)["x2", "x1", "x2", "x1"])
        {
            _player.Tap(speed);
            Assert.Equal(expected, _player.TextOf(speed));
        }
        // With the speed-up the button goes through four steps and comes back to x1.
        UserManager.Current.SetGameSpeedUp(0, -1, sendEvent: true);
        foreach (var (expected, factor) in new[] { ("x2", 2), ("x3", 3), ("x0.5", 0.5f), ("x1", 1) })
        {
            _player.Tap(speed);
            Assert.Equal((expected, factor), (_player.TextOf(speed), Speed));
        }

        // Only where there is something to dig.
        Assert.Null(_player.Find(pickaxe));
        BuildObstacle();
        // What is paid for also comes into a hand that takes no more.
        while (GameManager.Instance.Hand.AddActiveItem(ActiveItemID.Pickaxe, []))
        {
        }
        // Counted after the hand has been filled, so the two bought below must come on top of a
        // hand that refuses others.
        var held = GameManager.Instance.Hand.CountOf(ActiveItemID.Pickaxe);
        _player.Tap(pickaxe);
        _player.WaitForText("2/3");
        // The first pickaxe is gone, and the next one has a price in diamonds.
        Assert.Equal("50", _player.TextOf("UiGameMain:txtPayPickaxe"));
        // Brings the purse to exactly 149, by a negative amount if there is more. After the 50 are
        // paid 99 remain, and these must not be enough for the third.
        _player.Game.Host.Server!.Change(UserManager.Current.UserId, static visit =>
            visit.Player.Purse.Add(ItemIds.Diamond, 149 - visit.Player.Purse.Count(ItemIds.Diamond)));
        _player.Tap(pickaxe);
        _player.WaitForText("1/3");
        _player.Tap(pickaxe);
        _player.WaitForText("Not enough for that");
        Assert.Equal("1/3", _player.TextOf("UiGameMain:payPickaxeCount"));
        Assert.Equal(held + 2, GameManager.Instance.Hand.CountOf(ActiveItemID.Pickaxe));

        // The next battle has its own.
        _player.Tap("UiGameMain:btnSetting");
        _player.Tap("UiGameSetting:btnLeave");
        // The button for the reward is of use only when the settlement's data has come.
        _player.WaitUntil(static () => UiManager.Instance.GetUi(UiConfig.UiGameReward) is UiGameReward { HasData: true }, "the settlement");
        _player.Tap("UiGameReward:btnGetReward");
        _player.WaitFor("UiHallMain");
        // Leaving may have changed the stage that is due, so it is read after the return to the
        // hall.
        var next = UserManager.Current!.StageInfo.stage;
        GameManager.Instance.RequestStartStage(next, () => EventManager.sendEvent(EventName.System_In_GameScene, next, 0), null, isAd: false);
        _player.WaitFor("UiGameMain");
        BuildObstacle();
        _player.WaitForText("3/3");

        // Builds by event, so no card is needed and the place is the same in both battles.
        static void BuildObstacle() =>
            EventManager.sendEvent(EventName.Tower_Build, new Vector2(-3.5f, 2.5f), TowerManager.GetTowerID(TowerType.Obstacles, 1));
    }
}
