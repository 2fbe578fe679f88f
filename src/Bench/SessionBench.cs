using Desktop.Bots;
using Game;
using Tables;

namespace Bench;

/// <summary>
/// A player's whole first visit, up to the end of his first battle, as he sees it: the longest time for which the picture stands still, and
/// where that is.
/// </summary>
internal sealed class SessionBench
{
    /// <summary>Makes this program play instead of measuring; the data folder follows.</summary>
    public const string PlayWord = "--play-a-session";

    private const int FirstStage = StageIds.FirstLesson;

    public IEnumerable<Measurement> Measure()
    {
        using PlayFolder folder = new();
        var figures = folder.PlayInWords(PlayWord).Split(' ', 3);
        yield return new Measurement("the longest pause while the game loads", double.Parse(figures[0]), Pause.MostWhileLoading(), "ms");
        yield return new Measurement($"  from then on: {figures[2]}", double.Parse(figures[1]), Pause.MostLater(), "ms");
    }

    /// <summary>Runs in a process of its own.</summary>
    public static int Run(string dataFolder)
    {
        using LiveGame game = new(dataFolder);
        game.WaitFor(UiConfig.UiHallMain);
        var loading = game.LongestFrame;
        game.Begin("in the hall");
        game.Pass(3);
        game.Begin("on the way into the battle");
        GameOverState? end = null;
        EventManager.addEvent<GameOverState>(EventName.Game_Over, state => end ??= state);
        game.EnterStage(FirstStage);
        game.WaitFor(UiConfig.UiGameMain);
        game.Pass(1);
        game.Begin("in the battle");
        using (BotAtScreen player = new(game.World, Bot.Named("fair", FirstStage)))
        {
            game.WaitUntil(
                () =>
                {
                    player.Act();
                    return end != null;
                },
                "the end of the battle");
        }
        game.Begin("at the end of the battle");
        game.Pass(3);
        var (moment, longest) = game.LongestFrames.Skip(1).MaxBy(static frame => frame.Milliseconds);
        Console.WriteLine($"{loading} {longest} {moment}");
        return 0;
    }
}
