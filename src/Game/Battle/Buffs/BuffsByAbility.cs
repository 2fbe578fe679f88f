namespace Game;

/// <summary>
/// The buffs of one controller, sorted by what they can do. Each list is made at its first question after a change and then stays as
/// it is, so that whoever walks it may add and remove buffs meanwhile.
/// </summary>
internal sealed class BuffsByAbility(List<BuffBase> buffs)
{
    private static int s_abilities;

    private Array?[] m_lists = [];

    public T[] Get<T>() where T : class
    {
        if (buffs.Count == 0)
        {
            return [];
        }
        var number = Number<T>.Value;
        if (number >= m_lists.Length)
        {
            Array.Resize(ref m_lists, s_abilities);
        }
        if (m_lists[number] is T[] known)
        {
            return known;
        }
        var found = Collect<T>();
        m_lists[number] = found;
        return found;
    }

    public void Forget() => Array.Clear(m_lists);

    private T[] Collect<T>() where T : class
    {
        var count = 0;
        foreach (var buff in buffs)
        {
            count += buff is T ? 1 : 0;
        }
        if (count == 0)
        {
            return [];
        }
        var found = new T[count];
        foreach (var buff in buffs)
        {
            if (buff is T match)
            {
                found[^count--] = match;
            }
        }
        return found;
    }

    private static class Number<T>
    {
        public static readonly int Value = Interlocked.Increment(ref s_abilities) - 1;
    }
}
