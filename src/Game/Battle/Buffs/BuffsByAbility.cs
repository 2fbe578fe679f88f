namespace Game;

/// <summary>The buffs of one controller, sorted by what they can do. Each list is made at its first question after a change.</summary>
internal sealed class BuffsByAbility(List<BuffBase> buffs)
{
    private static int s_abilities;

    private object?[] m_lists = [];
    private int m_version = 1;
    private int m_timelessVersion;
    private bool m_areTimeless;

    // Asked by every unit in every frame, so it stands here and not only in the list.
    private bool m_areNone = true;

    /// <summary>True when none changes by itself: most boosts only wait to be asked.</summary>
    public bool AreTimeless
    {
        get
        {
            if (m_timelessVersion != m_version)
            {
                m_timelessVersion = m_version;
                m_areTimeless = !buffs.Exists(static buff => buff.ChangesWithTime);
            }
            return m_areTimeless;
        }
    }

    public BuffList<T> Get<T>() where T : class
    {
        if (m_areNone)
        {
            return BuffList<T>.Empty;
        }
        var number = Number<T>.Value;
        if (number >= m_lists.Length)
        {
            Array.Resize(ref m_lists, s_abilities);
        }
        var list = (BuffList<T>?)m_lists[number];
        if (list?.Version == m_version)
        {
            return list;
        }
        if (list == null || list.IsWalked)
        {
            m_lists[number] = list = new BuffList<T>();
        }
        list.Fill(buffs, m_version);
        return list;
    }

    /// <summary>A buff has come or gone.</summary>
    public void Forget()
    {
        m_version++;
        m_areNone = buffs.Count == 0;
    }

    private static class Number<T>
    {
        public static readonly int Value = Interlocked.Increment(ref s_abilities) - 1;
    }
}
