using System.Diagnostics;
using System.Numerics;
using Desktop;
using Engine;
using Game;

namespace Bench;

/// <summary>The bag of a player who owns five hundred things: the frames in which its pages get their cells, and while they scroll.</summary>
internal sealed class BagBench
{
    /// <summary>More than a line in each frame.</summary>
    private const float ScrollStep = 150;

    /// <summary>In each of them a page gets new cells.</summary>
    private const int BuildFrames = 8;

    /// <summary>A page is built once in a game, and a busy machine takes single frames away.</summary>
    private const int Games = 5;

    private readonly CallCounter _device = new();

    public IEnumerable<Measurement> Measure()
    {
        var games = Enumerable.Range(0, Games).Select(_ => Play()).ToList();
        yield return Least("the bag opens: the longest frame", 8, static game => game.Gear);
        yield return Least("its towers open: the longest frame", 6, static game => game.Towers);
        yield return Least("scrolling the bag's gear", 0.25, static game => game.GearScroll);
        yield return Least("scrolling the bag's towers", 0.2, static game => game.TowerScroll);
        yield return Least("scrolling the bag's statues", 0.5, static game => game.StatueScroll);

        Measurement Least(string name, double limit, Func<Figures, double> figure) => new(name, games.Min(figure), limit, "ms");
    }

    private readonly record struct Figures(double Gear, double Towers, double GearScroll, double TowerScroll, double StatueScroll);

    private Figures Play()
    {
        ManualTime time = new(DateTimeOffset.UtcNow);
        using var game = new GameRun(prepare: static preferences => preferences.Set(UIPrivacyAgreement.AgreedKey, 1), time: time);
        game.WaitFor(UiConfig.UiHallMain);
        game.GiveEverything();
        UiManager.Instance.Load<UiInventory>(UiConfig.UiInventory);
        game.WaitUntil(static () => UiManager.Instance.HasUi(UiConfig.UiInventory), "the bag");
        var bag = (UiInventory)UiManager.Instance.GetUi(UiConfig.UiInventory)!;

        var gear = LongestFrame(static () => UiManager.Instance.Show<UiInventory>(UiConfig.UiInventory));
        var gearScroll = MeasureScrolling("gear");
        var towers = LongestFrame(() => bag.OnPageButtonClick(1));
        var towerScroll = MeasureScrolling("towers");
        bag.OnPageButtonClick(2);
        return new Figures(gear, towers, gearScroll, towerScroll, MeasureScrolling("statues"));

        double MeasureScrolling(string page)
        {
            var list = bag.Object.Find($"root/pages/{page}")!.Get<ScrollView>()!;
            var step = ScrollStep;
            return Rounds.Measure(_ =>
            {
                var most = list.Content!.Size.Y - list.Window.Size.Y;
                step = list.Content.Offset.Y + step < 0 || list.Content.Offset.Y + step > most ? -step : step;
                list.Content.Offset += new Vector2(0, step);
                Frame();
            }).Milliseconds;
        }

        // The click belongs to the first of them.
        double LongestFrame(Action open)
        {
            var longest = 0.0;
            // What was read before would be collected in one of these frames.
            GC.Collect();
            for (var i = 0; i < BuildFrames; i++)
            {
                var start = Stopwatch.GetTimestamp();
                if (i == 0)
                {
                    open();
                }
                Frame();
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            return longest;
        }

        void Frame()
        {
            time.Advance(GameRun.Frame);
            game.World.Frame(_device);
        }
    }
}
