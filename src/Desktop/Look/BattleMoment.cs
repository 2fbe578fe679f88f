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
internal static class BattleMoment
{
    public const string Prefix = "moment-";

    /// <summary>So that the server, which lives in real time, does not seem to be gone.</summary>
    private const int FramesBetweenRests = 15;

    public static void Play(GameRun game, string name)
    {
        if (name[Prefix.Length..].Split('-') is not [var stageText, var secondsText]
            || !int.TryParse(stageText, out var stage) || !int.TryParse(secondsText, out var seconds)
            || CsvConfigManager.GetConfig<CsvGameStage>(stage) is null)
        {
            throw new FormatException($"'{name}' names no moment. One is called {Prefix}STAGE-SECONDS.");
        }
        BattleTour.Leave(game);
        var heroes = CsvConfigManager.GetConfig<CsvHero>();
        Chance.Seed(stage);
        GlobalData.Instance.SkipBossReward = true;
        using BotAtScreen player = new(game.World, Bot.Named("fair", stage));
        game.Enter(stage, StageAccount.At(stage, seed: stage) with { hero = [new MsgHero { id = heroes[stage % heroes.Count].ID, level = 1, in_use = 1 }] });
        // What the hall wanted to show meanwhile.
        UiManager.Instance.HideAllExcept(UiConfig.UiGameMain, UiConfig.UiExtraGains);
        for (var frame = 0; frame < seconds / GameRun.Frame; frame++)
        {
            game.Pass(GameRun.Frame);
            player.Act();
            if (frame % FramesBetweenRests == 0)
            {
                Thread.Sleep(1);
            }
        }
    }
}
