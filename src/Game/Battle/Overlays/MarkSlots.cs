namespace Game;

/// <summary>
/// Places for marks of one kind, lent by number. The one given back last is lent first, else the lowest; when none is left, there are twice
/// as many. Numbers that nobody holds are harmless everywhere.
/// </summary>
internal sealed class MarkSlots<T>
    where T : struct
{
    private readonly Stack<int> m_freeSlots = [];
    private T[] m_slots = [];
    private bool[] m_isTaken = [];

    public MarkSlots(int capacity = 64) => Grow(capacity);

    /// <summary>One past the highest number that was ever lent.</summary>
    public int Count { get; private set; }

    public ref T this[int index] => ref m_slots[index];

    public bool IsValid(int index) => index >= 0 && index < Count && m_isTaken[index];

    /// <returns>The number of an empty place.</returns>
    public int Acquire()
    {
        if (m_freeSlots.Count == 0)
        {
            Grow(m_slots.Length * 2);
        }
        var index = m_freeSlots.Pop();
        m_slots[index] = default;
        m_isTaken[index] = true;
        Count = Math.Max(Count, index + 1);
        return index;
    }

    public void Release(int index)
    {
        if (IsValid(index))
        {
            m_slots[index] = default;
            m_isTaken[index] = false;
            m_freeSlots.Push(index);
        }
    }

    private void Grow(int capacity)
    {
        for (var i = capacity - 1; i >= m_slots.Length; i--)
        {
            m_freeSlots.Push(i);
        }
        Array.Resize(ref m_slots, capacity);
        Array.Resize(ref m_isTaken, capacity);
    }
}
