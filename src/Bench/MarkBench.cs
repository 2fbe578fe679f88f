/*
 * Measures what a full board of marks adds to a scene in time, bytes and draw calls. Measure first
 * times the bare scene, then calls Fill and times the same frame again with Fight before it, and
 * reports the differences. Both runs share the clock, the world and the draw list, so Fill must
 * stay between them. Fight needs the bars and counters that Fill has stored.
 */
using System.Numerics;
using Desktop;
using Desktop.Look;
using Engine;
using Game;
using Tables;

namespace Bench;

/// <summary>All that may stand over a full board: 512 rising numbers, 300 health bars that shrink, 60 counters and 60 previews.</summary>
internal sealed class MarkBench
{
    private const int Numbers = 512;
    private const int Bars = 300;
    private const int Towers = 60;
    private const int MostDrawCalls = 3;

    private readonly ManualTime _time = new();
    private readonly DrawList _list = new();
    private readonly HpProgress[] _bars = new HpProgress[Bars];
    private readonly int[] _counters = new int[Towers];
    private readonly BigNumber _full = BigNumber.FromPow(10, 10, 20);
    private int _frame;

    public IEnumerable<Measurement> Measure()
    {
        FreshStart.Prepare();
        Places.OpenContent();
        Storage.Open(new MemoryFiles());
        World world = new(_time);
        var view = new SceneObject("MainCamera").Add<SceneView>();
        Onlooker.Begin(_time).Leave();
        // Else the signs of life that it sends every few seconds would be counted, too.
        SocketManager.Instance.DisconnectForLogout();
        var (without, before) = Rounds.Measure(Frame);
        // Each frame empties the list before it draws, so this count belongs to the last bare
        // frame alone.
        var drawCalls = _list.CommandCount;
        Fill();
        var (with, bytes) = Rounds.Measure(time =>
        {
            Fight();
            Frame(time);
        });
        // The least is 512 * 3 + 300 * 2 + 60 * 2 = 2256 quads in the last frame.
        if (_list.QuadCount < Numbers * 3 + Bars * 2 + Towers * 2)
        {
            throw new InvalidOperationException("Marks are missing: the figures would prove nothing.");
        }
        yield return new Measurement("512 numbers, 300 bars, counters, previews", with - without, 0.2, "ms");
        yield return new Measurement("  allocated", bytes - before, 0, "bytes");
        yield return new Measurement("  draw calls", _list.CommandCount - drawCalls, MostDrawCalls, "");

        void Frame(float time)
        {
            _time.Advance(BattleRun.StepSeconds);
            world.Step();
            _list.Clear();
            view.Draw(_list);
        }
    }

    private void Fill()
    {
        HpProgressManager.Instance.Init();
        for (var i = 0; i < Bars; i++)
        {
            _bars[i] = HpProgressManager.Instance.CreateHpPrefab();
            _bars[i].Init(_full, _full, i % 4);
            _bars[i].SetVisible(true);
        }
        for (var i = 0; i < Towers; i++)
        {
            SceneObject tower = new("tower") { Position = PlaceOf(i) };
            _counters[i] = TowerSnookerBulletCountBatchManager.Instance.Acquire(tower, Vector2.UnitY, i);
            TowerPreviewBatchManager.Instance.Acquire(tower, TowerType.Arrow);
        }
    }

    private void Fight()
    {
        _frame++;
        for (var i = 0; i < Bars; i++)
        {
            // The bar rises by 59/60 at most and then drops back, as the remainder is taken in
            // whole numbers before the division.
            _bars[i].UpdatePosition(PlaceOf(i) + new Vector2(0, _frame % 60 / 60f));
            // The share runs from 0 to 0.99 and differs between neighbours: bar 30 in frame 95
            // gets 125 % 100 / 100.0 = 0.25.
            _bars[i].UpdateProgress(_full * ((i + _frame) % 100 / 100.0));
        }
        foreach (var counter in _counters)
        {
            TowerSnookerBulletCountBatchManager.Instance.SetCount(counter, _frame % 30, playAnimation: true);
        }
        var numbers = DamageTextBatchManager.Instance;
        // Only numbers that are gone are replaced: with 500 still active, the loop adds 12 and the
        // board is full again.
        for (var i = numbers.GetActiveCount(); i < Numbers; i++)
        {
            numbers.ShowDamageEffect(PlaceOf(i), new BigNumber(1 + i / 3.0, i % 6), isCritical: i % 5 == 0);
        }
    }

    /// <summary>
    /// Twenty places in a row and twenty rows, repeating after 400. Number 45 has column 5 and row
    /// 2, hence (-4, -8).
    /// </summary>
    private static Vector2 PlaceOf(int number) => new(number % 20 * 0.8f - 8, number / 20 % 20 - 10);
}
