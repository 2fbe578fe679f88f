/*
 * Drives a stack of enumerators. Run advances the top one until it yields a wait, and IsDue tells
 * the runner when that wait is over. A yielded Steps wait pushes another enumerator; a finished
 * one is popped, so the one below goes on. The routine ends when the stack empties, Stop is called
 * or a step throws.
 */
namespace Engine;

/// <summary>A started sequence of steps. Stopping a finished one does nothing.</summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator<Wait>> _steps = new();
    private Wait _wait;
    private double _due;
    private int _waitsSince;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        _steps.Push(steps);
    }

    public bool IsRunning { get; private set; } = true;

    internal Component Owner { get; }

    internal bool WaitsForEndOfFrame => _wait.What == Wait.Kind.EndOfFrame;

    public void Stop()
    {
        // RoutineRunner.Start raised the count once, so it may fall only once; StopAll skips
        // owners whose count is 0.
        if (IsRunning)
        {
            IsRunning = false;
            Owner.RoutineCount--;
        }
    }

    /// <summary>Only the end of a frame can come in the frame in which the wait began.</summary>
    internal bool IsDue(Clock clock) => _wait.What switch
    {
        Wait.Kind.EndOfFrame => true,
        _ when clock.Frame == _waitsSince => false,
        Wait.Kind.Seconds => clock.Time >= _due,
        Wait.Kind.RealSeconds => clock.RealTime >= _due,
        Wait.Kind.Until => ((Func<bool>)_wait.With!)(),
        _ => true,
    };

    /// <summary>Runs up to the next wait. An error ends this routine only.</summary>
    internal void Run(Clock clock)
    {
        try
        {
            while (IsRunning)
            {
                var steps = _steps.Peek();
                if (!steps.MoveNext())
                {
                    _steps.Pop();
                    if (_steps.Count == 0)
                    {
                        Stop();
                    }
                    continue;
                }
                _wait = steps.Current;
                if (_wait.What == Wait.Kind.Steps)
                {
                    _steps.Push((IEnumerator<Wait>)_wait.With!);
                    continue;
                }
                // IsDue refuses this same frame, so even Seconds(0) resumes in a later one.
                _waitsSince = clock.Frame;
                // Only the two timed kinds read this: Seconds(2) yielded at game time 10 is due at
                // 12.
                _due = _wait.Length + (_wait.What == Wait.Kind.Seconds ? clock.Time : clock.RealTime);
                return;
            }
        }
        catch (Exception error)
        {
            Stop();
            Log.Error(error, Owner);
        }
    }
}
