using System.Diagnostics;
using Engine;

namespace Bench;

/// <summary>200 labels whose digits change in every frame, from the new number to the finished vertices.</summary>
sealed class LabelBench
{
    const int Count = 200;
    const int Rounds = 300;

    static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(1);

    readonly World _world = new(new ManualTime());
    readonly DrawList _list = new();
    readonly Label[] _labels = new Label[Count];
    readonly Random _random = new(1);

    public LabelBench()
    {
        var top = new SceneObject("top", world: _world);
        top.Add<Box>();
        for (var i = 0; i < Count; i++)
        {
            _labels[i] = new SceneObject("label", top).Add<Label>();
            _labels[i].Object.GetOrAdd<Box>();
        }
    }

    /// <summary>Milliseconds for a frame, the median of many, and the bytes allocated in all of them.</summary>
    public (double Milliseconds, long Bytes) Measure()
    {
        var start = Stopwatch.GetTimestamp();
        // The runtime takes its time to find out which methods deserve its best code.
        while (Stopwatch.GetElapsedTime(start) < WarmUp)
        {
            Frame();
        }
        var times = new double[Rounds];
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var round = 0; round < Rounds; round++)
        {
            start = Stopwatch.GetTimestamp();
            Frame();
            times[round] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        var bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Array.Sort(times);
        return (times[Rounds / 2], bytes);
    }

    void Frame()
    {
        Span<char> digits = stackalloc char[16];
        _list.Clear();
        foreach (var label in _labels)
        {
            _random.Next(10, 99_999).TryFormat(digits, out var length);
            label.Write(digits[..length]);
        }
        _world.Layout.Run();
        foreach (var label in _labels)
        {
            label.Draw(_list, 1);
        }
    }
}
