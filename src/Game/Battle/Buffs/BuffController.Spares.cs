namespace Game;

// States come and go in every second of a battle, so their objects are used again.
public sealed partial class BuffController
{
    private readonly List<BuffBase> m_spares = [];

    /// <summary>A state that its owner is not in, to be filled in and added.</summary>
    public T Spare<T>() where T : BuffBase, IPassingState, new()
    {
        for (var i = m_spares.Count - 1; i >= 0; i--)
        {
            if (m_spares[i] is T spare)
            {
                m_spares.RemoveAt(i);
                return spare;
            }
        }
        return new T();
    }

    // Only for this owner: whoever still remembers the state at least means the right one.
    private void Keep(BuffBase buff)
    {
        if (buff is IPassingState)
        {
            m_spares.Add(buff);
        }
    }
}
