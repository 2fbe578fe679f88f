using Desktop.Bots;
using Engine;
using Game;
using MessageStruct;
using Tables;

namespace Desktop.Look;

/// <summary>
/// A moment of a battle as players see it: "moment-12-90" is stage 12 after ninety seconds. A bot plays it with what somebody owns who
/// comes there for the first time.
/// </summary>
internal sealed class BattleMoment
{
    public const string Prefix = "moment-";

    /// <summary>As long as people look at an offer.</summary>
    private const double ReadingSeconds = 2.5;

    /// <summary>So that the server, which lives in real time, does not seem to be gone.</summary>
    private const int FramesBetweenRests = 15;

    private readonly EventManager.EventHandlerList _events = [];
    private readonly GameRun _game;
    private readonly Bot _bot;
    private List<BuffBase>? _offer;
    private double _answerTime;

    private BattleMoment(GameRun game, int stage)
    {
        _game = game;
        _bot = Bot.Named("fair", stage);
        EventManager.addEvent<List<BuffBase>, bool, bool>(EventName.Game_Buff_Random, (offer, _, _) =>
            (_offer, _answerTime) = (offer, game.World.Clock.RealTime + ReadingSeconds), _events);
    }

    public static void Play(GameRun game, string name)
    {
        if (name[Prefix.Length..].Split('-') is not [var stageText, var secondsText]
            || !int.TryParse(stageText, out var stage) || !int.TryParse(secondsText, out var seconds))
        {
            throw new FormatException($"'{name}' names no moment. One is called {Prefix}STAGE-SECONDS.");
        }
        BattleTour.Leave(game);
        var heroes = CsvConfigManager.GetConfig<CsvHero>();
        Chance.Seed(stage);
        GlobalData.Instance.SkipBossReward = true;
        BattleMoment moment = new(game, stage);
        game.Enter(stage, StageAccount.At(stage, seed: stage) with { hero = [new MsgHero { id = heroes[stage % heroes.Count].ID, level = 1, in_use = 1 }] });
        // What the hall wanted to show meanwhile.
        UiManager.Instance!.HideAllExcept(UiConfig.UiGameMain, UiConfig.UiExtraGains);
        for (var frame = 0; frame < seconds / GameRun.Frame; frame++)
        {
            game.Pass(GameRun.Frame);
            moment.Act();
            if (frame % FramesBetweenRests == 0)
            {
                Thread.Sleep(1);
            }
        }
        moment._events.RemoveAll();
        InputManager.JoyStick = default;
    }

    private void Act()
    {
        if (!GlobalData.Instance.IsPaused)
        {
            _bot.Play(GameManager.Instance.Hand);
        }
        else if (_offer is { } offer && _game.World.Clock.RealTime >= _answerTime)
        {
            _offer = null;
            _game.World.FindAll<UiGameBuffView>()[0].SetVisible(false);
            EventManager.sendEvent(EventName.Game_Select_Buff, _bot.Choose(offer).RuntimeID, true);
        }
    }
}
