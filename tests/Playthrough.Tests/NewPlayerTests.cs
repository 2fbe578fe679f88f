/*
 * Plays the first battles of a new player by tapping where the guide points, and checks that the
 * guide ends for good. The long test goes through LearnToWalkAndBuild, Win, Follow and EnterBattle
 * in the order in which the game unlocks things, then restarts on the same folder. Two shorter
 * tests share PickTwiceInTheSecondBattle and look at the arrow and finger that explain tower
 * cards. The steps build on each other: Win expects a running battle, and EnterBattle expects that
 * no guide is active.
 */
using System.Numerics;
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Playthrough.Tests;

/// <summary>The first hour of a new player, who does what the guide points at.</summary>
public sealed class NewPlayerTests : IDisposable
{
    private const int Sword = 2101;
    private const int GearKey = 1021;
    private const int LastWave = 15;
    private const string Card = "UiGameMain/hand/ScrollView/cards/towerGrid";

    private readonly string _folder = Directory.CreateTempSubdirectory("new-player-").FullName;
    private TestPlayer _player = null!;

    /// <summary>
    /// One language in a normal run and all of them when the variable is "1", since each one plays
    /// the whole story.
    /// </summary>
    public static TheoryData<LanguageType> Languages => Environment.GetEnvironmentVariable("MEADOWGUARD_LONG") == "1"
        ? [.. Enum.GetValues<LanguageType>()]
        : [LanguageType.EN_US];

    /// <summary>
    /// Empty while no guide is running.
    /// </summary>
    private static string Guide => GuideManager.Instance.GetCurrentGuideKey();

    public void Dispose()
    {
        _player.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void The_guide_leads_from_the_story_to_quests_and_never_comes_back(LanguageType language)
    {
        // The language is put into the preferences before the game starts, so that the story is
        // already told in it.
        _player = new TestPlayer(_folder, preferences => preferences.Set(LocalizedUtil.LocalizedPrefsKey, (int)language), skipFirstStage: false);
        _player.WaitFor("UiGuideOpening");
        _player.WaitForServer();
        // Else he would look at a loading screen between the story and his first battle.
        _player.WaitUntil(static () => AssetBundleManager.Instance.IsBundleLoaded(AssetBundleName.Battle), "the battle to be ready during the story");
        _player.Tap("UiGuideOpening:btnPass");
        LearnToWalkAndBuild();
        Win();
        Follow("guide_stage1_bag_equip", taps: 3);
        _player.WaitUntil(static () => InventoryManager.Instance.GetInventory(Sword) is { IsUse: true }, "the sword in his hand");
        EnterBattle();
        Win();
        Follow("guide_stage2_tower_equip", taps: 3);
        _player.Tap("UiTowerTips:m_confirmBtn");
        // The same guide goes on after the confirmation. Its taps are split in two because that
        // button is tapped by its own name and not through the focus frame.
        Follow("guide_stage2_tower_equip", taps: 1);
        EnterBattle();
        Win();

        _player.Tap("UiHallMain:btnStartGame");
        _player.Tap("UiStageSelect/root/page@/main/buttons/battle/start");
        _player.WaitFor("UiGameMain");
        AnswerOffers();
        Assert.Null(_player.Find("UiHallMain:btnQuest"));
        Win();
        _player.Tap("UiFeatureUnlock:btnConfirm");
        Follow("guide_quest", taps: 1);
        _player.Tap("UiQuestList:btnClose");

        _player.Tap("UiHallMain:btnStartGame");
        _player.TapItem("UiStageSelect/root/page@/main/rewards", GearKey);
        _player.WaitFor("UiGetReward");
        _player.Pass(2);
        _player.TapAt("UiGetReward:closeInfo");
        _player.Tap("UiStageSelect:btnClose");
        // What the guide shows there waits until he comes to it.
        PageJumpUtil.Instance.JumpTo(10);
        _player.WaitFor("UiShops");
        _player.Pass(1);
        _player.Tap("UiShops/root/choice/chests");
        Follow("guide_stage1_chest", taps: 1);
        _player.WaitFor("UiGetReward");

        _player.Dispose();
        // A restart on the same folder: lessons that are done must have been saved, not just
        // remembered by the running game.
        _player = new TestPlayer(_folder, skipFirstStage: false);
        _player.Tap("UiFirstRecharge:closeBtn");
        _player.WaitFor("UiHallMain:btnQuest");
        _player.Tap("UiWindowBottomBar/bar/tabs/shop");
        _player.Pass(1);
        Assert.Equal("", Guide);
        Assert.Null(_player.Find("UiGuideMask"));
    }

    [Fact]
    public void The_large_pictures_of_the_story_go_with_it()
    {
        _player = new TestPlayer(_folder, skipFirstStage: false);
        // Collected while the story is on screen, since its pictures cannot be found through the
        // scene afterwards. The set counts a texture shared by several pictures once.
        var textures = _player.WaitFor("UiGuideOpening").GetAllBelow<Image>().Select(static picture => picture.Sprite?.Texture).OfType<Texture>().ToHashSet();
        _player.WaitForServer();
        _player.Tap("UiGuideOpening:btnPass");
        _player.WaitFor("UiGameMain");
        // Without at least one texture of its own the check below would prove nothing about
        // freeing.
        Assert.Contains(textures, static texture => !texture.IsPage);
        // Both directions count: a texture that is no page must be freed, and a page must not be,
        // because other pictures may lie on it.
        Assert.All(textures, static texture => Assert.Equal(!texture.IsPage, texture.IsFreed));
    }

    [Fact]
    public void The_arrow_that_asks_for_a_tower_goes_with_the_last_card()
    {
        PickTwiceInTheSecondBattle();
        _player.Drag(Card, new Vector2(250, 380));
        Assert.NotNull(_player.Find("UiGameMain/guideArrow"));
        // Another place than the first card's, so a second tower is built. With it the hand has no
        // card left for the arrow to ask for.
        _player.Drag(Card, new Vector2(410, 380));
        Assert.Equal(2, TowerManager.Instance.GetAllTower().Count);
        Assert.Null(_player.Find("UiGameMain/guideArrow"));
    }

    [Fact]
    public void A_card_that_makes_a_tower_stronger_is_pointed_at_until_the_player_has_done_it()
    {
        const string finger = "UiFingerHelper/finger";
        PickTwiceInTheSecondBattle();

        var hand = GameManager.Instance.Hand;
        // A second card of the same tower, so that after the first is built the other can only
        // strengthen it.
        hand.AddTower(((TowerCard)hand.Cards[0]).TowerID);
        _player.Drag(Card, new Vector2(250, 380));
        _player.WaitFor(finger);
        var twin = Assert.Single(TowerManager.Instance.GetAllTower()).Object.WorldPosition;
        // The arrow has to stand on the tower already built, so its place in the world is
        // converted to the screen and compared.
        Assert.Equal(0, Vector2.Distance(PositionTools.WorldPointToUiPoint(twin), _player.Find("UiGameMain/guideArrow")!.WorldPosition), 0.01);
        _player.Hold(Card, new Vector2(250, 380));
        // The finger shows how to drag, so it goes as soon as the player holds the card himself.
        Assert.Null(_player.Find(finger));
        _player.LetGo();
        _player.Pass(0.5);
        // Still a single tower, now of level 2: the card went into the twin and did not build
        // another.
        Assert.Equal(2, Assert.Single(TowerManager.Instance.GetAllTower()).m_towerLevel);
        Assert.Null(_player.Find("UiFingerHelper"));
        // Long enough for a hint that comes back after a while to show itself.
        _player.Pass(5);
        Assert.Null(_player.Find("UiGameMain/guideArrow"));
    }

    private void LearnToWalkAndBuild()
    {
        _player.WaitFor("UiFingerHelper");
        Assert.Null(_player.Find("UiGameMain/picks"));
        _player.Hold("UiGameMain/joystick", new Vector2(-80, 0));
        // The joystick stays held until the guide's key is empty, because the lesson ends by
        // walking and not by a tap.
        _player.WaitUntil(static () => Guide.Length == 0, "the end of the first lesson");
        _player.LetGo();
        AnswerOffers();
        _player.WaitFor("UiFingerHelper/finger");
        _player.WaitFor("UiGameMain/guideArrow");
        // A tap explains a card, but not over the hand from which he shall drag it.
        _player.Tap(Card);
        _player.Pass(1);
        Assert.Null(_player.Find("UiTowerExplain2"));
        // With the finger on the bright cells the card is held far above them.
        _player.DragInwards(Card, new Vector2(250, 600));
        Assert.Empty(TowerManager.Instance.GetAllTower());
        _player.WaitFor("UiFingerHelper/finger");
        _player.DragInwards(Card, new Vector2(250, 380));
        _player.WaitUntil(() => _player.Find("UiFingerHelper") == null, "the end of the second lesson");
        Assert.Single(TowerManager.Instance.GetAllTower());
    }

    private void PickTwiceInTheSecondBattle()
    {
        // Seeded before the game starts, so that the offers and with them the cards in the hand
        // are the same in each run.
        Chance.Seed(1);
        _player = new TestPlayer(_folder);
        _player.WaitFor("UiHallMain");
        _player.Game.Host.Server!.Change(UserManager.Current!.UserId, static visit => visit.Player.Campaign.Reached = new StageInfo { stage = 4002 });
        // The server and the running game each hold the stage reached, so both are changed. With
        // one alone they would disagree about which battle comes next.
        UserManager.Current.SetStageInfo(4002, 0);
        _player.Tap("UiHallMain:btnStartGame");
        _player.WaitFor("UiGameMain");
        AnswerOffers();
        Assert.Null(_player.Find("UiGameMain/guideArrow"));
        // Calls for a second round of offers without playing for it. After the first round there
        // is no arrow yet, and after this one there must be.
        GameManager.Instance.Offers.GetBuff();
        AnswerOffers();
        _player.WaitFor("UiGameMain/guideArrow");
    }

    private void AnswerOffers()
    {
        _player.WaitFor("UiGameMain/picks");
        _player.AnswerOffers();
    }

    private void EnterBattle()
    {
        Assert.Equal("", Guide);
        _player.Tap("UiWindowBottomBar/bar/tabs/home");
        _player.Tap("UiHallMain:btnStartGame");
        _player.WaitFor("UiGameMain");
        AnswerOffers();
    }

    /// <summary>The leader of the last wave falls. Nothing stands over the reward.</summary>
    private void Win()
    {
        // Events stand in for fighting through 15 waves: the last wave starts, its boss dies and
        // the battle ends. Their order matters, as the death should count for the last wave.
        EventManager.sendEvent(EventName.Game_Level_Wave_Start, LastWave, LastWave);
        EventManager.sendEvent(EventName.Game_Enemy_Die, 0, EnemyType.Boss, EnemySpawnSource.Wave, 0);
        EventManager.sendEvent(EventName.DebugEndGame);
        _player.WaitFor("UiGameReward");
        _player.WaitForServer();
        _player.Tap("UiGameReward:btnGetReward");
        _player.WaitFor("UiGetReward");
        _player.Pass(2);
        // Nothing may cover the reward, even after two seconds. The next guide or unlocked feature
        // has to wait until it is closed.
        Assert.Null(_player.Find("UiGuideMask"));
        Assert.Null(_player.Find("UiFeatureUnlock"));
        _player.WaitForServer();
        _player.TapAt("UiGetReward:closeInfo");
        _player.WaitUntil(() => _player.Find("UiGetReward") == null, "the end of the reward");
    }

    /// <summary>
    /// Taps through that many steps of the named guide and fails if another guide is showing. The
    /// caller gives the count, so a guide can be left halfway and taken up again.
    /// </summary>
    private void Follow(string guide, int taps)
    {
        for (var i = 0; i < taps; i++)
        {
            _player.WaitFor("UiGuideMask:focusFrame");
            Assert.Equal(guide, Guide);
            var step = GuideManager.Instance.GetCurrentStepIndex();
            _player.TapAt("UiGuideMask:focusFrame");
            // The frame may stay in view between steps, so a change of the index is what shows
            // that the tap was taken. Otherwise the next tap could hit the same step twice.
            _player.WaitUntil(() => GuideManager.Instance.GetCurrentStepIndex() != step, $"the end of step {step}");
            _player.WaitForServer();
        }
    }
}
