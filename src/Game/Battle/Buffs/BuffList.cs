using System.Collections;

namespace Game;

/// <summary>
/// The buffs of a controller that can do T, in their order. It stays as it is while somebody walks it with foreach, who may add and
/// remove buffs meanwhile; all others look at it only in the moment in which they got it.
/// </summary>
public sealed class BuffList<T> : IReadOnlyList<T> where T : class
{
    internal static readonly BuffList<T> Empty = new();

    private T[] m_buffs = [];
    private int m_walkers;

    public int Count { get; private set; }

    internal bool IsWalked => m_walkers > 0;

    /// <summary>The state of the controller's buffs that it shows.</summary>
    internal int Version { get; private set; }

    public T this[int index] => m_buffs.AsSpan(0, Count)[index];

    public Walk GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => m_buffs.Take(Count).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => m_buffs.Take(Count).GetEnumerator();

    internal void Fill(List<BuffBase> buffs, int version)
    {
        (Count, Version) = (0, version);
        foreach (var buff in buffs)
        {
            if (buff is T match)
            {
                if (Count == m_buffs.Length)
                {
                    Array.Resize(ref m_buffs, Math.Max(Count * 2, 4));
                }
                m_buffs[Count++] = match;
            }
        }
    }

    /// <summary>Those with the highest value first. Costs nothing when they stand so already.</summary>
    internal void Order(Func<T, int> valueOf)
    {
        for (var i = 1; i < Count; i++)
        {
            var buff = m_buffs[i];
            var at = i;
            for (; at > 0 && valueOf(m_buffs[at - 1]) < valueOf(buff); at--)
            {
                m_buffs[at] = m_buffs[at - 1];
            }
            m_buffs[at] = buff;
        }
    }

    public ref struct Walk
    {
        private readonly BuffList<T> m_list;
        private int m_next;

        internal Walk(BuffList<T> list)
        {
            m_list = list;
            m_list.m_walkers++;
        }

        public readonly T Current => m_list.m_buffs[m_next - 1];

        public bool MoveNext() => m_next++ < m_list.Count;

        public readonly void Dispose() => m_list.m_walkers--;
    }
}
