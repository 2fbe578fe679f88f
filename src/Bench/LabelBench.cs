/*
 * Times 200 labels from a new random number to their vertices. The constructor builds the scene
 * once, with the labels under one parent, and Measure passes Frame to Rounds for a median time and
 * the bytes of its rounds. Frame writes all texts, runs the layout once and only then draws into a
 * list it has emptied.
 */
using Engine;

namespace Bench;

/// <summary>200 labels whose digits change in every frame, from the new number to the finished vertices.</summary>
internal sealed class LabelBench
{
    private const int Count = 200;

    private readonly World _world = new(new ManualTime());
    private readonly DrawList _list = new();
    private readonly Label[] _labels = new Label[Count];
    private readonly Random _random = new(1);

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

    public IEnumerable<Measurement> Measure()
    {
        var (milliseconds, bytes) = Rounds.Measure(Frame);
        yield return new Measurement("200 labels with changing digits", milliseconds, 0.7, "ms");
        yield return new Measurement("  allocated", bytes, 0, "bytes");
    }

    private void Frame(float time)
    {
        // The largest number is 99,998, so five characters are used; the stack buffer adds nothing
        // to the allocated bytes.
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
