/*
 * Wraps each routine in a guard before starting it, so that an exception is logged and ends that
 * routine alone. The manager comes with its first use, and the logout event stops what it runs.
 */
using System.Reflection;

namespace Game;

/// <summary>Runs routines that must go on when the object that started them is hidden. They end when the player logs out.</summary>
public sealed class GlobalCoroutineManager : Component
{
    private static GlobalCoroutineManager? instance;

    public static GlobalCoroutineManager Instance => SceneService.Get(ref instance, "GlobalCoroutineMgr");

    public Routine StartGlobalCoroutine(IEnumerator<Wait> routine) => StartRoutine(Guard(routine));

    public void StopGlobalCoroutine(Routine? handle) => handle?.Stop();

    protected override void Created() => EventManager.addEvent(EventName.System_Logout, StopRoutines);

    private static IEnumerator<Wait> Guard(IEnumerator<Wait> routine)
    {
        while (true)
        {
            try
            {
                if (!routine.MoveNext())
                {
                    yield break;
                }
            }
            catch (Exception error)
            {
                // An error thrown inside a reflective call arrives wrapped; the inner one names
                // the real cause.
                var cause = error is TargetInvocationException { InnerException: { } inner } ? inner : error;
                ZyLog.LogError(LogModule.Sys, $"协程异常: {cause}");
                yield break;
            }
            // Stands outside the try, since C# allows no yield return in a try block that has a
            // catch.
            yield return routine.Current;
        }
    }
}
