namespace Game;

/// <summary>
/// The buffs of one controller, sorted by what they can do. Each list is made at its first question after a change. A part of the
/// controller itself, since every unit asks in every frame.
/// </summary>
internal struct BuffsByAbility(List<BuffBase> buffs)
{
    private const int BitsForMissing = 128;

    private static int s_abilities;

    private object?[] m_lists = [];
    private int m_version = 1;

    // What none of them can do, a bit for each: most of what hundreds of monsters are asked in every frame.
    private UInt128 m_missing;

    // For each place that of the next buff which changes by itself. The first is asked for by every unit in every frame.
    private int[] m_nextChanging = [];
    private int m_firstChanging;
    private int m_changingVersion;

    // Asked by every unit in every frame, so it stands here and not only in the list.
    private bool m_areNone = true;

    /// <summary>
    /// The place of the first buff from this one on that changes by itself, or a number beyond all: most boosts only wait to be asked.
    /// </summary>
    public int NextChanging(int place)
    {
        if (m_changingVersion != m_version)
        {
            FindChanging();
        }
        if (place == 0)
        {
            return m_firstChanging;
        }
        return place < buffs.Count ? m_nextChanging[place] : int.MaxValue;
    }

    public BuffList<T> Get<T>() where T : class
    {
        if (m_areNone)
        {
            return BuffList<T>.Empty;
        }
        var number = Number<T>.Value;
        var bit = number < BitsForMissing ? UInt128.One << number : UInt128.Zero;
        if ((m_missing & bit) != UInt128.Zero)
        {
            return BuffList<T>.Empty;
        }
        var list = number < m_lists.Length ? (BuffList<T>?)m_lists[number] : null;
        if (list?.Version == m_version)
        {
            return list;
        }
        if (!buffs.Exists(static buff => buff is T))
        {
            m_missing |= bit;
            return BuffList<T>.Empty;
        }
        if (list == null || list.IsWalked)
        {
            if (number >= m_lists.Length)
            {
                Array.Resize(ref m_lists, s_abilities);
            }
            m_lists[number] = list = new BuffList<T>();
        }
        list.Fill(buffs, m_version);
        return list;
    }

    /// <summary>A buff has come or gone.</summary>
    public void Forget()
    {
        m_version++;
        m_missing = UInt128.Zero;
        m_areNone = buffs.Count == 0;
    }

    private void FindChanging()
    {
        m_changingVersion = m_version;
        if (m_nextChanging.Length < buffs.Count)
        {
            m_nextChanging = new int[buffs.Capacity];
        }
        var next = int.MaxValue;
        for (var place = buffs.Count - 1; place >= 0; place--)
        {
            next = buffs[place].ChangesWithTime ? place : next;
            m_nextChanging[place] = next;
        }
        m_firstChanging = next;
    }

    private static class Number<T>
    {
        public static readonly int Value = Interlocked.Increment(ref s_abilities) - 1;
    }
}
