namespace Engine;

/// <summary>Continues the running routines, each in the phase of the frame it waits for.</summary>
public sealed class RoutineRunner(Clock clock)
{
    readonly List<Routine> _running = [];

    internal Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        if (!owner.IsRunning)
        {
            throw new InvalidOperationException($"No routine can start on the inactive '{owner.Object.Path}'.");
        }
        var routine = new Routine(owner, steps);
        owner.RoutineCount++;
        routine.Run(clock);
        if (!owner.IsRunning)
        {
            // The first step switched its own object off.
            routine.Stop();
        }
        if (routine.IsRunning)
        {
            _running.Add(routine);
        }
        return routine;
    }

    internal void StopAll(Component owner)
    {
        if (owner.RoutineCount == 0)
        {
            return;
        }
        foreach (var routine in _running)
        {
            if (routine.Owner == owner)
            {
                routine.Stop();
            }
        }
    }

    internal void Run(bool endOfFrame)
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = _running[i];
            if (routine.IsRunning && routine.WaitsForEndOfFrame == endOfFrame && IsDue(routine))
            {
                routine.Run(clock);
            }
        }
        _running.RemoveAll(static routine => !routine.IsRunning);
    }

    bool IsDue(Routine routine)
    {
        try
        {
            return routine.IsDue(clock);
        }
        catch (Exception error)
        {
            routine.Stop();
            Log.Error(error, routine.Owner);
            return false;
        }
    }
}
