using System.Reflection;

namespace Game;

/// <summary>Runs routines that must go on when the object that started them is hidden.</summary>
public sealed class GlobalCoroutineManager : Component
{
    private static GlobalCoroutineManager? instance;

    public static GlobalCoroutineManager Instance => SceneService.Get(ref instance, "GlobalCoroutineMgr");

    public Routine StartGlobalCoroutine(IEnumerator<Wait> routine) => StartRoutine(Guard(routine));

    public void StopGlobalCoroutine(Routine? handle) => handle?.Stop();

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
                var cause = error is TargetInvocationException { InnerException: { } inner } ? inner : error;
                ZyLog.LogError(LogModule.Sys, $"协程异常: {cause}");
                yield break;
            }
            yield return routine.Current;
        }
    }
}
