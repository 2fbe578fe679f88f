/*
 * Keeps a timeline of steps, each with its start in seconds, and moves them all from the one time
 * that its base class counts. The building methods sort steps in and lengthen the timeline. Later,
 * Seek in the base class calls Place, which turns the part of the pass into a time for GoForward
 * or GoBack. GoTo brings started steps to one end between passes without running calls, while
 * Rewind also makes them read their start values anew.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Tweens, waits and calls that run as one tween. Calls are made on the way forward only.</summary>
public sealed class Sequence : Tween
{
    // In the order of their start; with the same start, in the order in which they were added.
    private readonly List<Step> _steps = [];
    private double _duration;
    /// <summary>
    /// Where Join starts. Tweens and waits move it but calls do not, so a Join after a call starts
    /// with the tween or wait before that call.
    /// </summary>
    private double _lastStart;
    private double _at;

    private struct Step
    {
        public double At;
        public Tween? Tween;
        public Action? Call;
        public bool Called;
    }

    internal Sequence() : base(Ease.Linear, null) { }

    internal override double Duration => _duration;

    /// <summary>Starts when everything before has ended.</summary>
    public Sequence Append(Tween tween) => Add(_duration, tween);

    /// <summary>Starts together with the step added last.</summary>
    public Sequence Join(Tween tween) => Add(_lastStart, tween);

    public Sequence Insert(float at, Tween tween) => Add(Math.Max(0, at), tween);

    public Sequence Wait(float seconds)
    {
        // A wait stores no step: if 2 seconds are filled, after Wait(1) a Join starts at 2 and an
        // Append at 3.
        _lastStart = _duration;
        _duration += Math.Max(0, seconds);
        return this;
    }

    public Sequence Call(Action action) => Add(new Step { At = _duration, Call = action });

    public Sequence CallAt(float at, Action action) => Add(new Step { At = Math.Max(0, at), Call = action });

    private Sequence Add(double at, Tween tween)
    {
        // The length counts as it is now, so delay and loops must be set before the tween is
        // added.
        if (double.IsInfinity(tween.Length))
        {
            throw new ArgumentException("An endless tween cannot be a step of a sequence.", nameof(tween));
        }
        // Makes the runner skip the tween and drop it from its list; otherwise both would move it.
        tween.IsStep = true;
        _lastStart = at;
        return Add(new Step { At = at, Tween = tween });
    }

    private Sequence Add(Step step)
    {
        var place = _steps.Count;
        while (place > 0 && _steps[place - 1].At > step.At)
        {
            place--;
        }
        _steps.Insert(place, step);
        _duration = Math.Max(_duration, step.At + (step.Tween?.Length ?? 0));
        return this;
    }

    /// <summary>
    /// Each step reads its own start value once its time comes, so it picks up what earlier steps
    /// left.
    /// </summary>
    private protected override void Start() { }

    private protected override void Place(double part)
    {
        var from = _at;
        _at = Eased(part) * _duration;
        // Equal counts as forward, or calls at 0 would be missed when the first time is 0.
        if (_at >= from)
        {
            GoForward();
        }
        else
        {
            GoBack();
        }
    }

    private void GoForward()
    {
        var steps = CollectionsMarshal.AsSpan(_steps);
        // A call may kill the sequence, and then no later step may run.
        for (var i = 0; i < steps.Length && steps[i].At <= _at && IsAlive; i++)
        {
            ref var step = ref steps[i];
            step.Tween?.Seek(_at - step.At);
            if (!step.Called)
            {
                step.Called = true;
                Run(step.Call);
            }
        }
    }

    private void GoBack()
    {
        var steps = CollectionsMarshal.AsSpan(_steps);
        for (var i = steps.Length - 1; i >= 0; i--)
        {
            ref var step = ref steps[i];
            // A call exactly at this time is cleared too, because going forward includes that time
            // and makes it again.
            if (step.At >= _at)
            {
                step.Called = false;
                step.Tween?.Jump(toEnd: false);
            }
            else
            {
                step.Tween?.Seek(_at - step.At);
            }
        }
    }

    private protected override void GoTo(bool end)
    {
        var steps = CollectionsMarshal.AsSpan(_steps);
        _at = end ? _duration : 0;
        for (var i = 0; i < steps.Length; i++)
        {
            // The last writer of a value must be the step that owns it at that end.
            ref var step = ref steps[end ? i : steps.Length - 1 - i];
            step.Called = end;
            step.Tween?.Jump(end);
        }
    }

    internal override void Rewind()
    {
        base.Rewind();
        _at = 0;
        foreach (ref var step in CollectionsMarshal.AsSpan(_steps))
        {
            step.Called = false;
            step.Tween?.Rewind();
        }
    }

    internal override void End()
    {
        base.End();
        foreach (var step in _steps)
        {
            step.Tween?.End();
        }
    }

    internal override bool Concerns(object target)
    {
        if (base.Concerns(target))
        {
            return true;
        }
        foreach (var step in _steps)
        {
            if (IsAlive && step.Tween is { } tween && tween.Concerns(target))
            {
                return true;
            }
        }
        return false;
    }

    internal override void KillFor(object target, bool complete)
    {
        if (Equals(Target, target))
        {
            Kill(complete);
            return;
        }
        // Only the matching steps end; the sequence runs on, and their time stays as a gap.
        foreach (var step in _steps)
        {
            step.Tween?.KillFor(target, complete);
        }
    }
}
