using System.Diagnostics;
using System.Runtime.InteropServices;
using Desktop;
using Desktop.Bots;
using Engine;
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

    /// <summary>Milliseconds that nobody calls a stop.</summary>
    private const double Unnoticed = 100;

    private const int FirstStage = StageIds.FirstLesson;

    /// <summary>With its two smaller copies.</summary>
    private const long BytesOfPage = Texture.PageSize * Texture.PageSize * 4 / 16 * 21;

    /// <summary>The largest, as it was read and as it is drawn.</summary>
    private const long BytesOfGround = 45_000_000;

    public IEnumerable<Measurement> Measure()
    {
        Places.OpenContent();
        using PlayFolder folder = new();
        var figures = folder.PlayInWords(PlayWord).Split(' ', 3);
        yield return new Measurement(
            "the longest pause while the game loads", double.Parse(figures[0]), Unnoticed + TakeMemory(AssetPacks.Current.PageCount * BytesOfPage), "ms");
        yield return new Measurement($"  from then on: {figures[2]}", double.Parse(figures[1]), Unnoticed + TakeMemory(BytesOfGround), "ms");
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

    /// <summary>
    /// Milliseconds that this machine needs to hand out so much memory. Where the processor draws, pictures are ordinary memory, and some
    /// machines are slow to give it.
    /// </summary>
    private static unsafe double TakeMemory(long bytes)
    {
        var start = Stopwatch.GetTimestamp();
        var memory = NativeMemory.Alloc((nuint)bytes);
        NativeMemory.Clear(memory, (nuint)bytes);
        NativeMemory.Free(memory);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
