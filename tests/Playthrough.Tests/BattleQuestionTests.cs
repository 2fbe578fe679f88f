/*
 * Plays battles with taps and keys through a TestPlayer and checks how they stop for a question
 * and go on after it. The constructor brings each test to the same point: stage 1 has begun, the
 * first boost offer is open and the clock stands, so tests that need a running battle call
 * AnswerOffers first. They mostly send EventManager events in place of real fighting, then let
 * game time pass and look at screens, cards or server data. Speed shows whether a question still
 * holds the battle, _picks gathers the boosts taken, and _line lets a test lose messages on their
 * way.
 */
using System.Numerics;
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>What a battle asks and tells its player, answered by taps. The battle always goes on, at the speed that it had.</summary>
public sealed class BattleQuestionTests : IDisposable
{
    private const string Offer = "UiGameMain/picks";
    private const string Cards = "UiGameMain/picks/root/content/";
    private const string Item = "UiGameMain/hand/ScrollView/cards/activeItemGrid";
    /// <summary>
    /// Like the constant below, an id that BuffManager.CsvIdToBuff turns into a boost. It has to be
    /// one that counts kills, because the test reads that count on the screen.
    /// </summary>
    private const int CardsGrowWithKills = 20099;
    private const int AttackForAllTowers = 21007;
    private const string NotEnough = "Not enough for that";

    /// <summary>
    /// The language is fixed before the game starts, because many tests compare English words.
    /// </summary>
    private readonly TestPlayer _player = new(prepare: static preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)LanguageType.EN_US));
    /// <summary>
    /// Filled by the listener that the constructor adds. The two opening offers count too, so a
    /// test that has answered them starts from 2 unless it clears the list.
    /// </summary>
    private readonly List<int> _picks = [];
    /// <summary>
    /// Null until the game first asks for a socket, and replaced whenever it asks again. A rule set
    /// on one line is therefore not carried over to the next.
    /// </summary>
    private DeafLine? _line;

    /// <summary>
    /// The order matters: the socket hook stands before the game runs on to the hall, a user exists
    /// before his server data is changed, and the pick listener is there before the first offer
    /// opens. xUnit builds a new instance for each test case, so this runs anew every time.
    /// </summary>
    public BattleQuestionTests()
    {
        SocketManager.CreateSocket = address => _line = new DeafLine(address, _player.World.MainLoop, static _ => false);
        // With a fixed seed the draws repeat from run to run, so that a failure can be repeated as
        // well.
        Chance.Seed(1);
        _player.WaitFor("UiHallMain");
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit => visit.Player.Campaign.Reached = new StageInfo { stage = 1 });
        EventManager.addEvent<int, bool>(EventName.Game_Select_Buff, (id, _) => _picks.Add(id));
        StartStage();
    }

    public void Dispose() => _player.Dispose();

    /// <summary>
    /// 0 while a question or the pause page stands, 0.3 while a card is held or a tower explained,
    /// otherwise 1, or 2 after SetFastSpeed.
    /// </summary>
    private static float Speed => World.Current.Clock.Speed;

    /// <summary>
    /// What the client believes he owns. The server's purse may be ahead of it until a message
    /// arrives, so tests wait for this value after a payment.
    /// </summary>
    private static int Diamonds => UserManager.Current!.Diamond;

    /// <summary>
    /// Looks once, at this moment. Where a screen needs time to come or go, wait first.
    /// </summary>
    private bool IsShown(string path) => _player.Find(path) != null;

    /// <summary>
    /// Returns with the first offer open and the clock at 0. It can be called again once the player
    /// is back in the hall.
    /// </summary>
    private void StartStage()
    {
        GameManager.Instance.RequestStartStage(1, static () => EventManager.sendEvent(EventName.System_In_GameScene, 1, 0), null, isAd: false);
        _player.WaitFor(Offer);
    }

    /// <summary>
    /// An open result screen is not enough, since it can stand there without data while the server
    /// is away. Before it opens GetUi may give null, which counts as not yet.
    /// </summary>
    private void WaitForSettlement() =>
        _player.WaitUntil(static () => ((UiGameReward?)UiManager.Instance.GetUi(UiConfig.UiGameReward))?.HasData == true, "the settlement");

    /// <summary>
    /// Checks as well that the battle runs again at normal speed. Where something else still holds
    /// the battle, or the speed is 2, call _player.AnswerOffers or tap the cards instead.
    /// </summary>
    private void AnswerOffers()
    {
        _player.AnswerOffers();
        Assert.Equal(1, Speed);
    }

    /// <summary>
    /// Closes the advertisement only after its done mark has appeared, so it counts as watched to
    /// the end.
    /// </summary>
    private void WatchAd()
    {
        _player.WaitFor("HouseAd/root/done");
        _player.Tap("HouseAd/root/close");
    }

    /// <summary>
    /// Sets a total, not an addition: with 10 in hand, a count of 1000 adds 990. The server's purse
    /// changes first and the push then tells the client, so both agree when this returns. The
    /// client's count has to match the server's beforehand, or the difference is wrong.
    /// </summary>
    private void OwnDiamonds(int count)
    {
        var (user, before) = (UserManager.Current!.UserId, Diamonds);
        _player.Game.Host.Server!.Change(user, visit => visit.Player.Purse.Add(ItemIds.Diamond, count - before));
        _player.Game.Host.Server.Push(user, new S_To_C_2001 { change = [new ChangeInfo { cat = 2, old1 = before, new1 = count }] });
        _player.WaitUntil(() => Diamonds == count, "the diamonds");
    }

    /// <summary>
    /// Opens the question about a revival, or leads straight to the lost result once the three
    /// revivals are used up.
    /// </summary>
    private void LetMonsterThrough()
    {
        EventManager.sendEvent(EventName.Game_Enemy_Move_End_Point);
        // The second one changes nothing.
        EventManager.sendEvent(EventName.Game_Enemy_Move_End_Point);
    }

    /// <summary>
    /// The opening brings two offers. A tap at once is ignored, a tap after a second counts, and a
    /// further tap on another card of the same offer adds nothing, so _picks goes 0, 1 and then 2
    /// with the second offer.
    /// </summary>
    [Fact]
    public void Boosts_are_offered_one_after_another_and_each_is_picked_once()
    {
        // Nobody picks by mistake while the title is still being written.
        _player.WaitFor(Cards + "title");
        _player.Tap(Cards + "first");
        Assert.Empty(_picks);
        Assert.Equal(0, Speed);
        _player.Pass(1);

        _player.Tap(Cards + "second");
        // Behind the list the battle would go on.
        _player.Tap(Cards + "mine");
        _player.Tap(Cards + "third");
        _player.Pass(1);
        Assert.Single(_picks);
        AnswerOffers();
        Assert.Equal(2, _picks.Count);

        // From here the battle has to come back to 2, which is why the loop taps the cards itself:
        // AnswerOffers would insist on 1.
        GlobalData.Instance.SetFastSpeed();
        // Both levels come before either is answered, so the second offer has to wait for the
        // first.
        EventManager.sendEvent(EventName.Game_Player_Level_Up, 2);
        EventManager.sendEvent(EventName.Game_Player_Level_Up, 3);
        // Counting starts at 3 because of the two opening picks. The clock must still stand at 0
        // between the two offers.
        for (var picks = 3; picks <= 4; picks++)
        {
            Assert.Equal(0, Speed);
            _player.Tap(Cards + "first");
            _player.WaitUntil(() => _picks.Count == picks, "the pick");
        }
        Assert.Equal(2, Speed);
    }

    /// <summary>It opens under the finger of somebody who steers his hero with one stroke after another.</summary>
    [Fact]
    public void Nobody_takes_a_boost_that_he_cannot_have_read()
    {
        AnswerOffers();
        EventManager.sendEvent(EventName.Game_Player_Level_Up, 2);
        // The place of the card is what counts: the tap goes to that pixel, as from a finger that
        // was already on its way.
        var card = _player.WaitFor(Cards + "second");
        _player.Pass(0.4);
        _player.TapPixel(TestPlayer.PixelOf(card));
        // Leaves time for a wrongly taken boost to close the offer. As the offer still stands, the
        // tap after 0.4 s was ignored, while the same card is taken a second later.
        _player.Pass(1);
        Assert.True(IsShown(Offer));
        _player.Tap(Cards + "second");
        _player.WaitUntil(() => !IsShown(Offer), "the answer");
    }

    [Fact]
    public void A_battle_waits_on_its_pause_page_while_the_window_is_minimised()
    {
        // The opening offer already holds the battle, so no pause page may open on top of it.
        _player.World.NotifyBackground(true);
        Assert.False(IsShown("UiGameSetting"));
        AnswerOffers();
        _player.World.NotifyBackground(true);
        _player.Pass(5);
        // Coming back to the window does not start the battle again; that takes the continue
        // button.
        _player.World.NotifyBackground(false);
        Assert.Equal(0, Speed);
        _player.Tap("UiGameSetting:btnContinue");
        Assert.Equal(1, Speed);
    }

    [Fact]
    public void Whoever_pauses_with_an_item_in_his_hand_keeps_it()
    {
        AnswerOffers();
        EventManager.sendEvent(EventName.Game_Add_Active_Bomb, ActiveItemID.Bomb, 10f);
        // The finger stays down until LetGo, so the pause below opens in the middle of a drag.
        _player.Hold(Item, new Vector2(0, 200));
        _player.PressKey(Key.Escape);
        _player.WaitFor("UiGameSetting");
        // Let go over the pause page, the bomb must not be played. The last line finds it still in
        // the hand.
        _player.LetGo();
        // The page has to have been open for a moment before the key can close it.
        _player.Pass(0.5);
        _player.PressKey(Key.Escape);
        _player.WaitUntil(() => _player.Find("UiGameSetting") is null, "the end of the pause");
        Assert.Equal(1, Speed);
        Assert.NotNull(_player.Find(Item));
    }

    [Fact]
    public void An_offer_opens_at_once_and_sends_a_held_card_back_into_the_hand()
    {
        AnswerOffers();
        EventManager.sendEvent(EventName.Game_Add_Active_Bomb, ActiveItemID.Bomb, 10f);
        _player.Hold(Item, new Vector2(0, 200));
        Assert.Equal(0.3f, Speed);
        // No time passes between this event and the check, so the offer has to open and stop the
        // clock within the event itself.
        EventManager.sendEvent(EventName.Game_Player_Level_Up, 2);
        Assert.Equal((true, 0), (IsShown(Offer), Speed));
        _player.LetGo();
        AnswerOffers();
        // Exactly one: the card was neither used up by letting go nor put back twice.
        Assert.Single(GameManager.Instance.Hand.Cards.OfType<ItemCard>());
    }

    [Fact]
    public void News_of_cards_waits_until_nothing_is_asked_any_more()
    {
        AnswerOffers();
        EventManager.sendEvent(EventName.Game_Add_Active_Pickaxe);
        _player.WaitForText("New card: Pickaxe");
        EventManager.sendEvent(EventName.Game_Player_Level_Up, 2);
        EventManager.sendEvent(EventName.Game_Player_Level_Up, 3);
        EventManager.sendEvent(EventName.Game_Add_Active_Shovel);
        EventManager.sendEvent(EventName.Game_Add_Active_Shovel);
        // Long enough for news to show up if it did not wait. The pickaxe's news, already on the
        // screen, has to give way to the offer too.
        _player.Pass(5);
        Assert.Empty(News());
        // The next offer follows at once.
        _player.Tap(Cards + "first");
        // One of the two level offers is answered here, the third pick after the two opening ones.
        // The next offer opens without a gap, so the screen may never be seen without one; the
        // count ends the wait in that case.
        _player.WaitUntil(() => !IsShown(Offer) || _picks.Count == 3, "the pick");
        // A short moment in which news could slip in between two offers.
        _player.Pass(0.1);
        Assert.Empty(News());
        AnswerOffers();
        // The pickaxe is told again because the offer cut its news short, and two equal cards get
        // a line each. The texts are sorted, so the order on the screen does not matter here.
        Assert.Equal(["New card: Garden Spade", "New card: Garden Spade", "New card: Pickaxe"], News().Order());
        _player.Pass(3);
        Assert.Empty(News());

        // News that arrives while the revival is asked about, in a battle then given up, must not
        // turn up over the result.
        LetMonsterThrough();
        EventManager.sendEvent(EventName.Game_Add_Active_Pickaxe);
        _player.Tap("UiGameRevival:abandonBtn");
        _player.WaitFor("UiGameReward");
        _player.Pass(1);
        Assert.Empty(News());

        IEnumerable<string> News() => _player.Texts.Where(static text => text.StartsWith("New card", StringComparison.Ordinal));
    }

    [Fact]
    public void The_window_about_the_hero_goes_by_a_tap_anywhere_or_the_key()
    {
        AnswerOffers();
        // Both ways have to close the window by themselves, so it is opened afresh for each.
        Action[] ways = [() => _player.TapAt("UiHeroInfo/root/stats"), () => _player.PressKey(Key.Escape)];
        foreach (var close in ways)
        {
            _player.Tap("UiGameMain/progress/hero");
            _player.WaitFor("UiHeroInfo");
            _player.Pass(0.5);
            close();
            _player.WaitUntil(() => _player.Find("UiHeroInfo") is null, "the end of the window");
        }
    }

    [Fact]
    public void Three_times_a_battle_an_advertisement_brings_other_cards()
    {
        // Works on the opening offer, which stays unanswered through the three refreshes.
        var shown = Names();
        for (var left = 3; left > 0; left--)
        {
            _player.Pass(1);
            Assert.Equal($"Refresh {left}/3", _player.TextOf(Cards + "refresh"));
            _player.Tap(Cards + "refresh");
            WatchAd();
            _player.WaitForText("New cards!");
            Assert.Equal(0, Speed);
            // All that there are: he has five towers.
            Assert.Equal(2, Names().Except(shown).Count());
            // Each round is compared with the one just before it. With five boosts to draw from
            // and three on show, 5 - 3 = 2 can be new, and the third card has to be one seen
            // before.
            shown = Names();
        }
        // The fourth try brings a note and no advertisement, and the offer can still be answered.
        // The refreshes themselves pick nothing, so the count ends at the two opening picks.
        _player.Tap(Cards + "refresh");
        _player.WaitForText("No refreshes left");
        AnswerOffers();
        Assert.Equal(2, _picks.Count);

        string[] Names() => [.. new[] { "first", "second", "third" }.Select(card => _player.TextOf(Cards + card))];
    }

    [Fact]
    public void Luck_takes_some_boosts_at_once_or_leaves_the_cards()
    {
        AnswerOffers();
        // Forgets the two opening picks, so that the counts below start from nothing.
        _picks.Clear();
        GameData.Instance.HasSpecialBuff = true;
        EventManager.sendEvent(EventName.Game_Player_Level_Up, 2);
        // This try finds nothing: the offer still stands at speed 0 and is answered with an
        // ordinary card, which makes one pick.
        _player.Tap(Cards + "lucky/try");
        Assert.Equal(0, Speed);
        AnswerOffers();
        Assert.Single(_picks);

        // Answers the game's question with exactly two boosts, so a second row has to appear and a
        // third must not.
        EventManager.addEvent(EventName.Game_OnSpecialBuffSelected, static () =>
            EventManager.sendEvent(EventName.Game_OnSpecialBuffSelectedEnd, GameManager.Instance.GetRandomBuff()[..2]));
        EventManager.sendEvent(EventName.Game_Player_Level_Up, 3);
        _player.Tap(Cards + "lucky/try");
        _player.WaitFor(Cards + "lucky/found/rows/second");
        Assert.False(IsShown(Cards + "lucky/found/rows/third"));
        // A tap on an ordinary card while the found boosts are shown must not count. The total is
        // the 1 from before plus the 2 found, not 4.
        _player.Tap(Cards + "first");
        Assert.Equal(0, Speed);
        _player.Pass(1.5);
        Assert.Equal(3, _picks.Count);
        Assert.Equal(1, Speed);
    }

    [Fact]
    public void An_elites_basket_is_taken_whole_or_not_at_all()
    {
        // Counts baskets whether they are taken or refused: 1 + 1 + 2 makes the 4 at the end.
        var told = 0;
        EventManager.addEvent(EventName.Game_Triggered_Boss_Reward, () => told++);
        AnswerOffers();
        var prices = CountPrices();
        var cards = KillElites(1);
        _player.Tap("UiBossReward:btnCancel");
        // Refusing changes neither side of the bargain. That keeps the first value of prices good
        // for the next check.
        Assert.Equal((cards, prices), (CountCards(), CountPrices()));
        AnswerOffers();

        cards = KillElites(1);
        _player.Tap("UiBossReward:btnConfirm");
        // Taking the basket gives three cards and one lasting boost to the monsters, both
        // together.
        Assert.Equal((cards + 3, prices + 1), (CountCards(), CountPrices()));
        Assert.False(IsShown("UiBossReward"));
        AnswerOffers();

        // Two that fall at once ask one after the other.
        cards = KillElites(2);
        _player.Tap("UiBossReward:btnConfirm");
        // The cards of the first basket are there already, but the clock still stands because the
        // second one asks.
        Assert.Equal((cards + 3, 0), (CountCards(), Speed));
        // Goes to the player directly, since the helper of this class would expect a running
        // battle while the second basket is still open.
        _player.AnswerOffers();
        _player.Tap("UiBossReward:btnCancel");
        AnswerOffers();
        Assert.Equal(4, told);

        // Sums the stacks, because equal cards may lie together as one card with a higher count.
        static int CountCards() => GameManager.Instance.Hand.Cards.Sum(static card => card.Count);

        // What makes monsters stronger.
        static int CountPrices() => GameManager.Instance.GetEnemyBuff(EnemyType.Normal | EnemyType.Elite | EnemyType.Boss).Count;

        // Returns with the basket's question open. The cards are counted last, after the level
        // offers are answered, so that nothing from those is mistaken for the basket's.
        int KillElites(int count)
        {
            for (; count > 0; count--)
            {
                EventManager.sendEvent(EventName.Game_Enemy_Die, 1, EnemyType.Elite, EnemySpawnSource.Summon, 11);
            }
            // They may have brought a level, too.
            _player.AnswerOffers();
            _player.WaitFor("UiBossReward");
            Assert.Equal(0, Speed);
            return CountCards();
        }
    }

    [Theory]
    [InlineData(3, EnemyType.Elite, "Next wave in 60 s")]
    [InlineData(15, EnemyType.Boss, null)]
    public void Leaders_beaten_early_show_how_long_the_next_wave_takes_to_come(int wave, EnemyType leader, string? words)
    {
        AnswerOffers();
        GameStateManager.Instance.SetStage(34, null, null);
        // One call moves on by one wave, so wave 3 takes three calls.
        for (var i = 0; i < wave; i++)
        {
            GameStateManager.Instance.StartState();
        }
        EventManager.sendEvent(EventName.Game_Boss_Or_Elite_Wave_Clear, leader, wave);
        // Null stands for a note that is not shown at all, as after the boss of wave 15.
        Assert.Equal(words, IsShown("UiGameMain/progress/nextWave") ? _player.TextOf("UiGameMain/progress/nextWave") : null);
    }

    /// <summary>
    /// The price doubles with each revival, however it was paid: 50, then 100, then 200. The second
    /// one is taken for an advertisement and still counts, both towards the price and towards the
    /// limit of three.
    /// </summary>
    [Fact]
    public void A_revival_costs_more_each_time_and_one_is_free_for_an_advertisement()
    {
        AnswerOffers();
        // Enough for the first revival and not for the second: 60 - 50 leaves 10 against a price
        // of 100.
        OwnDiamonds(60);
        LetMonsterThrough();
        Assert.Equal("50", _player.TextOf("UiGameRevival:currencyCostText"));
        Assert.Equal("Wake-ups left in this battle: 3", _player.TextOf("UiGameRevival:allRemainText"));
        _player.Tap("UiGameRevival:currencyBtn");
        _player.WaitUntil(() => !IsShown("UiGameRevival"), "the hero");
        _player.WaitUntil(static () => Diamonds == 10, "the price");
        Assert.Equal(1, Speed);

        LetMonsterThrough();
        Assert.Equal("100", _player.TextOf("UiGameRevival:currencyCostText"));
        _player.Tap("UiGameRevival:currencyBtn");
        // The refused payment leaves the window open, so the advertisement can be chosen next.
        _player.WaitForText(NotEnough);
        _player.Tap("UiGameRevival:adBtn");
        WatchAd();
        _player.WaitUntil(() => !IsShown("UiGameRevival"), "the hero");

        // The third is the last.
        OwnDiamonds(1000);
        LetMonsterThrough();
        Assert.Equal("0 left", _player.TextOf("UiGameRevival:adRemainText"));
        Assert.Equal("Wake-ups left in this battle: 1", _player.TextOf("UiGameRevival:allRemainText"));
        _player.Tap("UiGameRevival:currencyBtn");
        // 1000 - 200 for the third revival.
        _player.WaitUntil(static () => Diamonds == 800, "the price");
        // None is left, so the battle is lost without another question.
        LetMonsterThrough();
        _player.WaitFor("UiGameReward/root/lost");
    }

    [Fact]
    public void A_revival_whose_answer_is_lost_is_asked_for_again_and_paid_once()
    {
        AnswerOffers();
        OwnDiamonds(60);
        LetMonsterThrough();
        // The server does get the request and takes the price, as the next wait shows; what goes
        // missing is its reply.
        _line!.LosesAnswer = static message => message == (int)EventName.Msg_GameRevival;
        _player.Tap("UiGameRevival:currencyBtn");
        _player.WaitUntil(static () => Diamonds == 10, "the price");
        // Time enough for the game to stop waiting for the reply. The question must stay open so
        // that he can ask again.
        _player.Pass(20);
        Assert.True(IsShown("UiGameRevival"));
        _line.LosesAnswer = static _ => false;
        // A request still under way, or the waiting screen, would get in the way of the next tap.
        _player.WaitUntil(() => !SocketManager.Instance.IsWaiting && !IsShown("UiWaitFor"), "what else was asked meanwhile");
        _player.Tap("UiGameRevival:currencyBtn");
        _player.WaitUntil(() => !IsShown("UiGameRevival"), "the hero");
        LetMonsterThrough();
        // Shows that the server counted one revival although it was asked for twice: after two the
        // price would be 200. The 10 diamonds show that it was paid for once.
        Assert.Equal("100", _player.TextOf("UiGameRevival:currencyCostText"));
        Assert.Equal(10, Diamonds);
    }

    [Fact]
    public void Whoever_has_watched_an_advertisement_gets_his_pickaxe_also_when_the_answer_is_lost()
    {
        const string pickaxe = "UiGameMain:btnPayPickaxe";
        AnswerOffers();
        EventManager.sendEvent(EventName.Tower_Build, new Vector2(-3.5f, 2.5f), TowerManager.GetTowerID(TowerType.Obstacles, 1));
        _line!.LosesAnswer = static message => message == (int)EventName.Msg_PayPickaxe;
        _player.Tap(pickaxe);
        WatchAd();
        // Lets the game give up on the reply, which leads to the note about the failure.
        _player.Pass(16);
        _player.WaitForText("That did not work. Please try again later.");
        _line.LosesAnswer = static _ => false;
        // Offers may have come up in the meantime, and they would cover the button.
        _player.AnswerOffers();
        // No WatchAd follows: the advertisement already seen has to be enough for this second try.
        _player.Tap(pickaxe);
        _player.WaitForText("2/3");
    }

    /// <summary>
    /// The parameter is also the expected outcome: after a defeat the factor on the monsters'
    /// health is below 1 in the next battle, after giving up it is not.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_was_beaten_meets_weaker_monsters_and_who_gave_up_the_same(bool isBeaten)
    {
        AnswerOffers();
        if (isBeaten)
        {
            LetMonsterThrough();
            _player.Tap("UiGameRevival:abandonBtn");
        }
        else
        {
            _player.Tap("UiGameMain:btnSetting");
            _player.Tap("UiGameSetting:btnLeave");
        }
        WaitForSettlement();
        _player.Tap("UiGameReward:btnGetReward");
        _player.WaitFor("UiHallMain");
        StartStage();
        Assert.Equal(isBeaten, GameData.Instance.CurHpFactor < 1);
    }

    /// <summary>He closes it over the login.</summary>
    [Fact]
    public void An_advertisement_brings_nothing_to_whoever_comes_after_a_logout()
    {
        AnswerOffers();
        _player.Tap("UiGameMain:btnAd");
        // WatchAd would close it at once, but the logout has to fall between the end of the
        // advertisement and its closing.
        _player.WaitFor("HouseAd/root/done");
        LoginManager.Instance.ReturnToInitialLogin();
        _player.Tap("HouseAd/root/close");
        _player.Tap("UiLogin:btnRealVisitor");
        _player.WaitFor("UiHallMain");
        // Neither the late reward nor the abandoned battle may leave the clock standing for the
        // next login.
        Assert.Equal(1, Speed);
    }

    [Fact]
    public void The_result_waits_for_the_server_and_leads_back_into_the_hall()
    {
        AnswerOffers();
        _player.Tap("UiGameMain:btnSetting");
        _player.WaitFor("UiGameSetting");
        Assert.Equal(0, Speed);
        _player.Tap("UiGameSetting:btnContinue");
        Assert.Equal(1, Speed);

        // Stopped before he leaves, so that the result screen opens with nothing to show and its
        // button answers with a note instead of leading to the hall.
        _player.Game.Host.StopServer();
        _player.Tap("UiGameMain:btnSetting");
        _player.Tap("UiGameSetting:btnLeave");
        _player.Tap("UiGameReward:btnGetReward");
        _player.WaitForText("Still counting, one moment");
        _player.StartServer();
        // Nobody taps for this: the settlement comes by itself once the server is back.
        WaitForSettlement();
        // Nothing was won so soon, so there is nothing to double.
        Assert.False(IsShown("UiGameReward:btnPlayAd"));
        _player.Tap("UiGameReward:btnGetReward");
        _player.WaitFor("UiHallMain");
        Assert.Equal(1, Speed);
    }

    [Fact]
    public void The_escape_key_closes_what_lies_on_top_and_pauses_else()
    {
        // The opening offer cannot be closed by the key, and no pause page may open over it.
        Escape();
        Assert.False(IsShown("UiGameSetting"));
        AnswerOffers();
        Escape();
        _player.WaitFor("UiGameSetting");
        _player.Tap("UiGameSetting:gameBuffView");
        _player.WaitFor("UIBattleBuff");
        // Takes away just the upper window; the pause page below it keeps the clock at 0.
        Escape();
        Assert.False(IsShown("UIBattleBuff"));
        Assert.Equal(0, Speed);
        // Space does the same.
        Escape(Key.Space);
        Assert.False(IsShown("UiGameSetting"));
        Assert.Equal(1, Speed);

        void Escape(Key key = Key.Escape)
        {
            // Windows have to be open before they can be closed.
            _player.Pass(0.3);
            _player.PressKey(key);
            _player.Pass(0.3);
        }
    }

    [Fact]
    public void A_battle_goes_on_while_the_line_is_gone_and_when_it_is_back()
    {
        AnswerOffers();
        // A copy, so that the later checks compare with the screens from before the line broke.
        List<string> shown = [.. _player.Game.ShownScreens];
        var logins = 0;
        // Added after the first login, so that it counts the new login alone.
        EventManager.addEvent(EventName.System_On_LoginComplete, () => logins++);
        _player.Game.Host.StopServer();
        _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Reconnecting, "the end of the line");
        // Checked once the game has noticed the break, and again after the login: neither may stop
        // the clock or open a screen.
        AssertGoesOn();
        _player.StartServer();
        _player.WaitUntil(() => logins == 1, "the login");
        AssertGoesOn();

        void AssertGoesOn()
        {
            // Two seconds of play have to move the battle's own time by two seconds, give or take
            // 0.1.
            var before = GameStateManager.Instance.CurTime;
            _player.Pass(2);
            Assert.Equal(before + 2, GameStateManager.Instance.CurTime, 0.1);
            Assert.Equal(shown, _player.Game.ShownScreens);
        }
    }

    [Fact]
    public void A_battle_lost_after_its_boss_fell_opens_no_stage()
    {
        AnswerOffers();
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, 15, 15);
        // This ordinary monster stays alive, so the boss's death does not end the wave and the
        // battle can still be lost.
        EventManager.sendEvent(EventName.Game_Enemy_create, 0, EnemyType.Normal, EnemySpawnSource.Wave, 11);
        EventManager.sendEvent(EventName.Game_Enemy_create, 1, EnemyType.Boss, EnemySpawnSource.Wave, 11);
        EventManager.sendEvent(EventName.Game_Enemy_Die, 1, EnemyType.Boss, EnemySpawnSource.Wave, 11);
        EventManager.sendEvent(EventName.Game_Over, GameOverState.MonsterReachedGoal);
        _player.WaitUntil(static () => UiManager.Instance.GetUi(UiConfig.UiGameReward) is UiGameReward { HasData: true }, "the settlement");
        // The last wave was begun but not finished, so 15 - 1 = 14 is recorded and the stage stays
        // 1.
        Assert.Equal((1, 14), (UserManager.Current!.StageInfo.stage, UserManager.Current.StageInfo.wave));
    }

    /// <summary>The game may not have noticed yet that nobody hears it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_reward_that_an_advertisement_doubled_comes_also_when_the_line_is_gone(bool isNoticed)
    {
        AnswerOffers();
        // Wave 9 of 15 has begun, so there is something to win and the button for doubling it is
        // offered.
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, 9, 15);
        EventManager.sendEvent(EventName.Game_Over, GameOverState.PlayerQuit);
        WaitForSettlement();
        _player.Tap("UiGameReward:btnPlayAd");
        if (isNoticed)
        {
            _player.Game.Host.StopServer();
            _player.WaitUntil(static () => SocketManager.Instance.State == NetState.Reconnecting, "the end of the line");
        }
        else
        {
            // The line swallows the request itself while the game still takes itself to be
            // connected. With LosesAnswer the server would already have acted.
            _line!.IsDeafFor = static message => message == (int)EventName.Msg_StageEndReward;
        }
        WatchAd();
        // He gets back to the hall without having to wait for the server.
        _player.WaitFor("UiHallMain");
        if (isNoticed)
        {
            _player.StartServer();
        }
        else
        {
            // Nothing else would tell the game that its request was not heard; the reconnect leads
            // it to ask again.
            SocketManager.Instance.GoReconnect("test");
        }
        _player.WaitUntil(() => TimesRewarded() == 2, "the reward and its double");

        // Changes nothing: Change is used here to read the server's own record, which the callback
        // copies out before the method returns.
        int TimesRewarded()
        {
            var times = 0;
            _player.Game.Host.Server!.Change(UserManager.Current!.UserId, visit => times = visit.Player.Campaign.Battle!.TimesRewarded);
            return times;
        }
    }

    [Fact]
    public void Rewards_appear_one_after_another_with_like_currencies_together()
    {
        AnswerOffers();
        UiGameReward? result = null;
        UiManager.Instance.Show<UiGameReward>(UiConfig.UiGameReward, screen => result = screen);
        _player.WaitUntil(() => result != null, "the result");
        // The two entries of 1002 become one cell, 50 + 30 = 80, at the place of the first. The
        // two of 3001 stay apart.
        Reward[] rewards = [new() { tid = 1002, num = 50 }, new() { tid = 6010, num = 1 }, new() { tid = 1002, num = 30 }, new() { tid = 3001 }, new() { tid = 3001 }];
        result!.SetData([.. rewards, .. Enumerable.Repeat(new Reward { tid = 2001 }, 10)]);
        Assert.Equal(0, CountShown());
        _player.WaitUntil(() => CountShown() == 2, "two things");
        _player.Pass(1.5);
        Assert.Equal(10, CountShown());
        Assert.Equal([1002, 6010, 3001, 3001], Cells().Take(4).Select(static cell => cell.GetItemID()));
        Assert.Contains("x80", _player.Texts);
        Assert.True(IsShown("UiGameReward:btnPlayAd"));

        // A settlement that was sent again may be answered twice.
        result.SetData(rewards);
        // Falls in the middle of the first run, while cells are still appearing. The second run
        // has to replace it: four cells in the end, not eight.
        _player.Pass(0.15);
        result.SetData(rewards);
        _player.Pass(1.5);
        Assert.Equal([1002, 6010, 3001, 3001], Cells().Select(static cell => cell.GetItemID()));
        Assert.Equal(4, CountShown());

        List<ComItem> Cells() => _player.WaitFor("UiGameReward:itemRoot").GetAllBelow<ComItem>(withInactive: false);

        // A cell that has yet to appear exists already at scale 0, so this counts the visible ones
        // and Cells finds the others too.
        int CountShown() => Cells().Count(static cell => cell.Object.Scale.X > 0);
    }

    [Theory]
    [InlineData(TowerType.Cannon, "range")]
    [InlineData(TowerType.SpikeWall, "lineRanges")]
    public void A_tower_is_explained_while_the_battle_goes_on_slowly(TowerType type, string reach)
    {
        AnswerOffers();
        EventManager.sendEvent(EventName.Tower_Build, new System.Numerics.Vector2(-0.5f, 0.5f), TowerManager.GetTowerID(type, 3));
        // Assert.Single also hands back the tower, and fails if the field holds none or more than
        // one of this type.
        _player.TapField(Assert.Single(TowerManager.Instance.GetTowers(type)).Object.WorldPosition);
        Assert.Equal("Lv. 3", _player.TextOf("UiTowerExplain2:levelText"));
        // One of the two pictures of the reach is shown and never both; the parameter names the
        // right one.
        Assert.Equal(reach == "range", IsShown("UiTowerExplain2:range"));
        Assert.Equal(reach == "lineRanges", IsShown("UiTowerExplain2:lineRanges"));
        Assert.Equal(0.3f, Speed);
        _player.Tap("UiTowerExplain2:btnClose");
        Assert.Equal(1, Speed);

        // A card reaches nowhere yet.
        _player.Tap("UiGameMain/hand/ScrollView/cards/towerGrid");
        _player.WaitFor("UiTowerExplain2");
        Assert.False(IsShown("UiTowerExplain2:range") || IsShown("UiTowerExplain2:lineRanges"));
    }

    [Theory]
    [InlineData(TowerType.Cannon, true, true)]
    [InlineData(TowerType.Gemini, false, true)]
    [InlineData(TowerType.ObstaclesStone, false, false)]
    public void Only_towers_that_fight_tell_how_well_and_only_those_that_grow_how_far(TowerType type, bool fights, bool grows)
    {
        AnswerOffers();
        EventManager.sendEvent(EventName.Tower_Build, new System.Numerics.Vector2(-0.5f, 0.5f), TowerManager.GetTowerID(type, 1));
        // Takes the last of its type, in case the field had some before this one was built.
        var tower = TowerManager.Instance.GetTowers(type)[^1];
        // Worn gear gives it to all towers alike.
        tower.GetBuffController().AddBuff(BuffManager.CsvIdToBuff(AttackForAllTowers)!);
        using ErrorLog log = new();
        // The error log is open by now. A tower that does not fight carries an attack boost here
        // as well, and explaining it must not cause an error.
        _player.TapField(tower.Object.WorldPosition);
        _player.WaitFor("UiTowerExplain2");
        Assert.Equal(fights, IsShown("UiTowerExplain2:stats"));
        Assert.Equal(grows, IsShown("UiTowerExplain2:levelText"));
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Running_boosts_show_how_far_they_have_come()
    {
        AnswerOffers();
        var boost = BuffManager.CsvIdToBuff(CardsGrowWithKills)!;
        GameManager.Instance.GetPassiveBuffController()!.AddBuff(boost);
        // Adding the boost is followed by applying it by hand, so that it runs before the kill
        // below is reported.
        boost.OnApply();
        EventManager.sendEvent(EventName.Game_Enemy_Die, 1, EnemyType.Normal, EnemySpawnSource.Summon, 11);
        _player.Pass(0.1);
        // One kill, so one label with the number 1. After the boost is removed its label has to go
        // as well.
        Assert.Equal(["1"], Shown());
        GameManager.Instance.GetPassiveBuffController()!.RemoveBuff(boost, triggerStunImmunity: false);
        _player.Pass(0.1);
        Assert.Empty(Shown());

        IEnumerable<string> Shown() => _player.WaitFor("UiGameMain/progress/GameBuffHud").GetAllBelow<Label>(withInactive: false).Select(static text => text.Text);
    }
}
