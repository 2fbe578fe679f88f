using System.Numerics;

namespace Engine;

/// <summary>Makes tweens and moves them once a frame, in the order in which they were made.</summary>
public sealed class TweenRunner(Clock clock)
{
    private readonly List<Tween> _running = [];

    public Tween Value(Func<float> read, Action<float> write, float to, float seconds, object? target = null) =>
        Add(new ValueTween<float>(target, read, write, to, seconds, float.Lerp));

    public Tween Value(Func<Vector2> read, Action<Vector2> write, Vector2 to, float seconds, object? target = null) =>
        Add(new ValueTween<Vector2>(target, read, write, to, seconds, Vector2.Lerp));

    public Tween Value(Func<Colour> read, Action<Colour> write, Colour to, float seconds, object? target = null) =>
        Add(new ValueTween<Colour>(target, read, write, to, seconds, Colour.Lerp));

    /// <summary>A number on its way, for whatever the caller does with it.</summary>
    public Tween Value(float from, float to, float seconds, Action<float> write) => Value(() => from, write, to, seconds);

    public Sequence Sequence() => Add(new Sequence());

    /// <summary>Calls once after a time.</summary>
    public Tween Call(float seconds, Action action) => Sequence().Wait(seconds).OnComplete(action);

    /// <summary>Ends all tweens of a target, steps of sequences included: where they stand, or at their end values.</summary>
    public void Kill(object target, bool complete = false)
    {
        for (var i = 0; i < _running.Count; i++)
        {
            if (!_running[i].IsStep)
            {
                _running[i].KillFor(target, complete);
            }
        }
    }

    public bool IsRunning(object target)
    {
        foreach (var tween in _running)
        {
            if (!tween.IsStep && tween.Concerns(target))
            {
                return true;
            }
        }
        return false;
    }

    internal T Add<T>(T tween) where T : Tween
    {
        tween.Runner = this;
        Start(tween);
        return tween;
    }

    internal void Start(Tween tween)
    {
        tween.FirstFrame = clock.Frame;
        if (!tween.IsRunning)
        {
            tween.IsRunning = true;
            _running.Add(tween);
        }
    }

    internal void Run()
    {
        // Only those that exist now: what callbacks make meanwhile begins with the next frame.
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = _running[i];
            if (!tween.IsStep && (!tween.Paused || tween.IsOrphan))
            {
                Advance(tween);
            }
        }
        _running.RemoveAll(static tween => !(tween.IsRunning = !tween.IsStep && !tween.IsOver));
    }

    private void Advance(Tween tween)
    {
        var step = tween.UsesGameTime ? clock.Step : clock.RealStep;
        try
        {
            tween.Advance(tween.FirstFrame == clock.Frame ? 0 : step * tween.Speed);
        }
        catch (Exception error)
        {
            Log.Error(error, tween.Target);
            tween.End();
        }
    }
}
