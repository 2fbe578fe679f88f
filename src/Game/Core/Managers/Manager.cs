namespace Game;

/// <summary>
/// A service of which the scene has one. It comes with its first use, on an object of its own, or stands in the scene already.
/// Whoever runs it calls Init and Destroy, for battle managers once in each battle; the object stays.
/// </summary>
public abstract class Manager<T> : Component, IManager where T : Manager<T>, new()
{
    private static T? m_instance;

    protected readonly EventManager.EventHandlerList m_eventList = [];

    public static T Instance => Peek ?? new SceneObject("_" + typeof(T).Name).Add<T>();

    /// <summary>The manager if there is one; never makes it.</summary>
    public static T? Peek => SceneService.Current(m_instance);

    /// <summary>Overrides call it first and then subscribe their events through m_eventList.</summary>
    public virtual void Init()
    {
    }

    public virtual void Reload(Action<float, float>? progress = null, Action? onCompleted = null) => onCompleted?.Invoke();

    /// <summary>Overrides release what they hold and call it.</summary>
    public virtual void Destroy() => RemoveEventList();

    /// <summary>Runs when this became the manager; in place of the created hook, which a second one of its kind does not survive.</summary>
    protected virtual void Registered()
    {
    }

    protected void RemoveEventList() => m_eventList.RemoveAll();

    protected sealed override void Created()
    {
        if (Peek != null)
        {
            Object.Destroy();
            return;
        }
        m_instance = (T)this;
        Registered();
    }
}
