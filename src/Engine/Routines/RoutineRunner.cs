/*
 * Start runs a new routine to its first wait at once and keeps it in _running only if it has not
 * ended by then. Each Run pass resumes the due routines of one phase, end of frame or not, then
 * drops the stopped ones. StopAll changes neither list, so a step may call it during a pass.
 */
namespace Engine;

/// <summary>Continues the running routines, each in the phase of the frame it waits for.</summary>
public sealed class RoutineRunner(Clock clock)
{
    private readonly List<Routine> _running = [];

    // Those in their first step, which may already end all routines of its object.
    private readonly List<Routine> _beginning = [];

    internal Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        // Raised before the check below, because Stop lowers it again even for a routine that
        // never began.
        owner.RoutineCount++;
        if (!owner.MayRun)
        {
            Log.Warning("No routine starts on an inactive object.", owner);
            routine.Stop();
            return routine;
        }
        _beginning.Add(routine);
        routine.Run(clock);
        _beginning.Remove(routine);
        if (routine.IsRunning)
        {
            _running.Add(routine);
        }
        return routine;
    }

    internal void StopAll(Component owner)
    {
        if (owner.RoutineCount > 0)
        {
            Stop(_running, owner);
            Stop(_beginning, owner);
        }
    }

    private static void Stop(List<Routine> routines, Component owner)
    {
        foreach (var routine in routines)
        {
            if (routine.Owner == owner)
            {
                routine.Stop();
            }
        }
    }

    internal void Run(bool endOfFrame)
    {
        // Routines started by a step land past this count and wait for a later pass. Stopped ones
        // keep their place until the loop ends, so the indexes hold.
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

    private bool IsDue(Routine routine)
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
