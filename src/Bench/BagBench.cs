using System.Diagnostics;
using System.Numerics;
using Desktop;
using Engine;
using Game;

namespace Bench;

/// <summary>The bag of a player who owns five hundred things: while its pages are built, and while they scroll.</summary>
internal sealed class BagBench
{
    private const double FrameLimit = 16;
    /// <summary>More than a line in each frame.</summary>
    private const float ScrollStep = 150;

    /// <summary>In each of them a page gets new cells.</summary>
    private const int BuildFrames = 8;

    private readonly ManualTime _time = new(DateTimeOffset.UtcNow);
    private readonly CallCounter _device = new();

    public IEnumerable<Measurement> Measure()
    {
        using var game = new GameRun(prepare: static preferences => preferences.Set(UIPrivacyAgreement.AgreedKey, 1), time: _time);
        game.WaitUntil(static () => UiManager.Instance?.IsUiValid(UiConfig.UiHallMain) == true, "the hall");
        game.GiveEverything();
        UiManager.Instance!.Load<UiInventory>(UiConfig.UiInventory);
        game.WaitUntil(static () => UiManager.Instance.HasUi(UiConfig.UiInventory), "the bag");

        UiManager.Instance.Show<UiInventory>(UiConfig.UiInventory);
        var bag = (UiInventory)UiManager.Instance.GetUi(UiConfig.UiInventory)!;
        yield return new Measurement("a frame while the bag's gear is built", MeasureFrames(), FrameLimit, "ms");
        yield return new Measurement("scrolling the bag's gear", MeasureScrolling("gear"), FrameLimit, "ms");
        bag.OnPageButtonClick(1);
        yield return new Measurement("a frame while the bag's towers are built", MeasureFrames(), FrameLimit, "ms");
        yield return new Measurement("scrolling the bag's towers", MeasureScrolling("towers"), FrameLimit, "ms");
        bag.OnPageButtonClick(2);
        yield return new Measurement("scrolling the bag's statues", MeasureScrolling("statues"), FrameLimit, "ms");

        double MeasureScrolling(string page)
        {
            var list = bag.Object.Find($"root/pages/{page}")!.Get<ScrollView>()!;
            var step = ScrollStep;
            return Rounds.Measure(_ =>
            {
                var most = list.Content!.Size.Y - list.Window.Size.Y;
                step = list.Content.Offset.Y + step < 0 || list.Content.Offset.Y + step > most ? -step : step;
                list.Content.Offset += new Vector2(0, step);
                Frame(game.World);
            }).Milliseconds;
        }

        // The median, since a busy machine takes single frames away.
        double MeasureFrames()
        {
            var frames = new double[BuildFrames];
            for (var i = 0; i < frames.Length; i++)
            {
                var start = Stopwatch.GetTimestamp();
                Frame(game.World);
                frames[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            Array.Sort(frames);
            return frames[frames.Length / 2];
        }
    }

    private void Frame(World world)
    {
        _time.Advance(GameRun.Frame);
        world.Frame(_device);
    }
}
