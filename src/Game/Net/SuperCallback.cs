namespace Game;

/// <summary>
/// The callbacks that wait for replies. A reply carries no number of its request, so all callbacks of a message id get its first
/// reply.
/// </summary>
public sealed class SuperCallback
{
    private readonly Dictionary<int, List<Action<object>>> m_callbackArr = [];

    public void Add<T>(int key, Action<T>? callback)
    {
        if (callback == null)
        {
            return;
        }
        if (!m_callbackArr.TryGetValue(key, out var callbacks))
        {
            m_callbackArr.Add(key, callbacks = []);
        }
        callbacks.Add(record => callback((T)record));
    }

    public bool Check(int key) => m_callbackArr.ContainsKey(key);

    public void Inovke(int key, object record)
    {
        // Taken out first: a callback may send the next request of the same id.
        if (!m_callbackArr.Remove(key, out var callbacks))
        {
            return;
        }
        foreach (var callback in callbacks)
        {
            try
            {
                callback(record);
            }
            catch (Exception error)
            {
                ZyLog.LogError(LogModule.Net, $"[Net] callback invoke failed. funcID={key}, error={error}");
            }
        }
    }

    public void Clear(int key) => m_callbackArr.Remove(key);

    public void Clear() => m_callbackArr.Clear();
}
