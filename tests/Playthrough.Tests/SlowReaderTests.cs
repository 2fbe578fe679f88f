/*
 * Plays the first battle, stage 4001, through the screen as a player would, with a pause for each
 * text that is new to him. SkipStory brings the game from the opening to the battle, and Move then
 * chooses one action from what the screen shows and lets some time pass. Read also checks that the
 * battle's clock stands still meanwhile. Two further tests leave that battle early, by defeat and
 * by giving up, and check that stage 4001 comes again.
 */
using System.Numerics;
using Desktop;
using Desktop.Bots;
using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>The first battle of a player who reads everything, half a second for each word, before he does anything.</summary>
public sealed class SlowReaderTests : IDisposable
{
    private const double SecondsPerWord = 0.5;
    private const string Card = "UiGameMain/hand/ScrollView/cards/towerGrid";

    /// <summary>From the first card to the bright cells, and to some beside them.</summary>
    private static readonly Vector2[] _places = [new(250, 380), new(330, 380), new(170, 380), new(250, 460), new(330, 460), new(170, 460), new(410, 420)];

    private readonly TestPlayer _player = new(skipFirstStage: false);
    /// <summary>
    /// A fixed seed makes the pilot's choices repeat from run to run.
    /// </summary>
    private readonly HeroPilot _pilot = new(new Random(1));
    /// <summary>
    /// Texts read so far, in the whole battle; a text that comes back costs no more time.
    /// </summary>
    private readonly HashSet<string> _known = [];

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void He_wins_it(int seed)
    {
        Chance.Seed(seed);
        SkipStory();
        // The reward screen alone ends the loop. Move lets frames pass whatever it finds, so the
        // battle goes on between two looks.
        for (var moves = 0; _player.Find("UiGameReward") == null; moves++)
        {
            Move(moves);
        }
        Assert.NotNull(_player.Find("UiGameReward:won"));
    }

    [Fact]
    public void Whoever_loses_it_all_the_same_begins_again_at_once()
    {
        SkipStory();
        _player.WaitFor("UiFingerHelper/finger");
        // Stands in for an enemy at the end of its way, which loses the battle without waiting for
        // one.
        EventManager.sendEvent(EventName.Game_Enemy_Move_End_Point);
        _player.Tap("UiGameReward:btnGetReward");
        _player.WaitUntil(static () => GameData.Peek is { CurWave: 0 } && GameManager.Instance.EntryState == BattleEntryState.InBattle, "the battle");
        Assert.Equal(4001, GameManager.Instance.CurStage);
        Assert.Equal(4001, UserManager.Current!.StageInfo.stage);
        // He knows how to walk.
        _player.WaitFor("UiGameMain/picks");
        Assert.False(UiManager.Instance.HasUi(UiConfig.UiHallMain));
    }

    [Fact]
    public void Whoever_gives_it_up_finds_it_again_where_battles_begin()
    {
        SkipStory();
        _player.WaitFor("UiFingerHelper/finger");
        _player.Tap("UiGameMain:btnSetting");
        _player.Tap("UiGameSetting:btnLeave");
        _player.Tap("UiGameReward:btnGetReward");
        _player.WaitFor("UiHallMain:btnStartGame");
        Assert.Equal(4001, UserManager.Current!.StageInfo.stage);
        _player.Tap("UiHallMain:btnStartGame");
        _player.WaitFor("UiGameMain/picks");
        Assert.Equal(4001, GameManager.Instance.CurStage);
    }

    private void SkipStory()
    {
        _player.WaitFor("UiGuideOpening");
        // The opening is there before the waiting screen has gone, so the tap on the button has to
        // wait for that.
        _player.WaitUntil(() => _player.Find("UiWaitFor") == null, "the server");
        _player.Tap("UiGuideOpening:btnPass");
        _player.WaitFor("UiGameMain/progress");
    }

    /// <summary>
    /// The order of the cases matters: an offer goes first, then a pointing finger, and a card is
    /// placed freely when neither is there.
    /// </summary>
    private void Move(int moves)
    {
        if (_player.Find("UiGameMain/picks") is { } picks)
        {
            Read(picks);
            _player.AnswerOffers();
        }
        else if (_player.Find("UiFingerHelper/finger") != null)
        {
            Read(_player.Find("UiFingerHelper")!);
            // A running guide is answered with the joystick, pushed left for 0.3 seconds;
            // otherwise the finger is answered by dragging the first card to the first place.
            if (GuideManager.Instance.IsGuideRunning())
            {
                _player.Hold("UiGameMain/joystick", new Vector2(-80, 0));
                _player.Pass(0.3);
                _player.LetGo();
            }
            else
            {
                _player.Drag(Card, _places[0]);
            }
        }
        else if (_player.Find(Card) != null)
        {
            // Goes round the seven places: move 0 tries (250, 380), move 6 tries (410, 420), and
            // move 7 the first again. A place that takes no card thus doesn't hold him up for
            // good.
            _player.Drag(Card, _places[moves % _places.Length]);
        }
        RunAbout();
    }

    /// <summary>After stardrops and monsters.</summary>
    private void RunAbout()
    {
        const int frames = 30;
        for (var i = 0; i < frames; i++)
        {
            _pilot.Steer();
            _player.Pass(GameRun.Frame);
        }
    }

    /// <summary>What he has read once he knows. The battle waits for him.</summary>
    private void Read(SceneObject shown)
    {
        var before = GameStateManager.Instance.CurTime;
        // Add returns false for a known text, so the filter both skips it and remembers new ones.
        // "Build a tower" costs 3 × 0.5 = 1.5 seconds the first time and nothing later.
        foreach (var label in shown.GetAllBelow<Label>(withInactive: false).Where(label => _known.Add(label.Text)))
        {
            _player.Pass(SecondsPerWord * label.Text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Length);
        }
        Assert.Equal(before, GameStateManager.Instance.CurTime);
    }
}
