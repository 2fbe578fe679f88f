using Game;

namespace MyWeb;

/// <summary>Who waits for which message. One record answers all who wait for its id.</summary>
public sealed class SuperCallback
{
    private readonly Dictionary<int, List<Action<object[]>>> m_callbackArr = [];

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
        callbacks.Add(objects => callback((T)objects[0]));
    }

    public bool Check(int key) => m_callbackArr.ContainsKey(key);

    /// <summary>Calls them in the order in which they came, each once. One that fails keeps no other from its answer.</summary>
    public void Inovke(int key, params object[] objects)
    {
        // Taken out first: whoever is called may wait for the next of the same id.
        if (!m_callbackArr.Remove(key, out var callbacks))
        {
            return;
        }
        foreach (var callback in callbacks)
        {
            try
            {
                callback(objects);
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
