using System.Runtime.CompilerServices;

namespace Game;

/// <summary>
/// Numbers the handlers: equal ones (same method of the same object) share a number, different ones never do.
/// Hash codes would not do, since the runtime gives all methods of one object the same.
/// </summary>
internal static class HandlerKeys
{
    private static readonly object m_noTarget = new();
    private static readonly ConditionalWeakTable<object, List<(Delegate Handler, int Key)>> m_keys = [];
    private static int m_last;

    public static int Of(Delegate handler)
    {
        var known = m_keys.GetOrCreateValue(handler.Target ?? m_noTarget);
        foreach ((var other, var key) in known)
        {
            if (other.Equals(handler))
            {
                return key;
            }
        }
        known.Add((handler, ++m_last));
        return m_last;
    }
}
