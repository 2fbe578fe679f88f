namespace Game;

/// <summary>
/// The handlers of one event. A send goes on with those it started with, whatever they subscribe or take off meanwhile:
/// the arrays are changed in place only while no send walks them.
/// </summary>
internal sealed class Subscribers
{
    private Delegate[] m_handlers = new Delegate[4];
    private int[] m_keys = new int[4];
    private int m_sends;

    public int Count { get; private set; }

    public Type Signature { get; private set; } = typeof(Action);

    /// <summary>Calls a handler of this signature with boxed arguments.</summary>
    public Action<Delegate, object?[]> CallBoxed { get; private set; } = null!;

    public void Add(Delegate handler, int key, Action<Delegate, object?[]> callBoxed)
    {
        MakeWritable(Count + 1);
        Signature = handler.GetType();
        CallBoxed = callBoxed;
        m_handlers[Count] = handler;
        m_keys[Count] = key;
        Count++;
    }

    public void RemoveLast(int key)
    {
        var index = m_keys.AsSpan(0, Count).LastIndexOf(key);
        if (index < 0)
        {
            return;
        }
        MakeWritable(Count);
        Count--;
        Array.Copy(m_handlers, index + 1, m_handlers, index, Count - index);
        Array.Copy(m_keys, index + 1, m_keys, index, Count - index);
        m_handlers[Count] = null!;
    }

    /// <summary>True for a delegate type that all handlers here can be called as.</summary>
    public bool Accept<THandler>() where THandler : Delegate => m_handlers[0] is THandler;

    public Sending<THandler> Send<THandler>() where THandler : Delegate => new(this);

    private void MakeWritable(int size)
    {
        if (m_sends > 0 || size > m_handlers.Length)
        {
            var capacity = size > m_handlers.Length ? size * 2 : m_handlers.Length;
            Array.Resize(ref m_keys, capacity);
            var handlers = new Delegate[capacity];
            Array.Copy(m_handlers, handlers, Count);
            m_handlers = handlers;
            m_sends = 0;
        }
    }

    /// <summary>Walks the handlers as they were when the send began.</summary>
    public ref struct Sending<THandler> where THandler : Delegate
    {
        private readonly Subscribers m_owner;
        private readonly Delegate[] m_walked;
        private readonly int m_count;
        private int m_next;

        public Sending(Subscribers owner)
        {
            m_owner = owner;
            m_walked = owner.m_handlers;
            m_count = owner.Count;
            owner.m_sends++;
        }

        public readonly THandler Current => (THandler)m_walked[m_next - 1];

        public readonly Sending<THandler> GetEnumerator() => this;

        public bool MoveNext() => m_next++ < m_count;

        public readonly void Dispose()
        {
            if (m_owner.m_handlers == m_walked)
            {
                m_owner.m_sends--;
            }
        }
    }
}
