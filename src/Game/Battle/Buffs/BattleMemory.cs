namespace Game;

/// <summary>
/// What all buffs of a kind count together during one battle. A kind asks for its own class, which is made anew in each battle; if it is
/// disposable, it hears of the battle's end.
/// </summary>
public static class BattleMemory
{
    private static readonly Dictionary<Type, object> m_memories = [];

    public static T Of<T>() where T : class, new()
    {
        if (!m_memories.TryGetValue(typeof(T), out var memory))
        {
            memory = new T();
            m_memories.Add(typeof(T), memory);
        }
        return (T)memory;
    }

    public static void Forget()
    {
        object[] forgotten = [.. m_memories.Values];
        m_memories.Clear();
        foreach (var memory in forgotten)
        {
            (memory as IDisposable)?.Dispose();
        }
    }
}
