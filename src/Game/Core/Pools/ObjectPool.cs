namespace Game;

/// <summary>
/// Copies of a template that are shown and hidden often. The one returned last is handed out first; when none is left, the
/// pool makes another.
/// </summary>
public sealed class ObjectPool<T> where T : Component
{
    private readonly Stack<T> pool = [];
    private readonly HashSet<T> m_idle = [];
    private readonly List<T> list = [];
    private readonly SceneObject template;
    private readonly SceneObject? parent;
    private readonly Func<SceneObject, T> initializer;
    private ObjectPoolItemOrder order;

    /// <summary>
    /// For the crowds of a battle: so many copies are made at once when none is left, though never more than half of what there is.
    /// Together they cost less in each frame.
    /// </summary>
    public int MostAtOnce { get; init; } = 1;

    /// <param name="initializer">Finds the component of a new copy; by default the one on the copy itself.</param>
    public ObjectPool(SceneObject template, SceneObject? parent, int initialSize = 10, Func<SceneObject, T>? initializer = null)
    {
        this.template = template;
        this.parent = parent;
        this.initializer = initializer ?? FindComponent;
        Grow(initialSize);
    }

    public T GetObject(bool isVisible = true)
    {
        if (pool.Count == 0)
        {
            Grow(Math.Clamp(list.Count / 2, 1, MostAtOnce));
        }
        var item = pool.Pop();
        m_idle.Remove(item);
        item.Object.SetActive(isVisible);
        if (order == ObjectPoolItemOrder.TOP)
        {
            item.Object.MoveToBack();
        }
        else if (order == ObjectPoolItemOrder.BOTTOM)
        {
            item.Object.MoveToFront();
        }
        return item;
    }

    public void ReturnObject(T? obj)
    {
        if (!obj.IsAlive())
        {
            return;
        }
        obj.Object.SetActive(false);
        AddIdle(obj);
    }

    /// <summary>Destroys all copies, those in use too. The pool goes on with new ones.</summary>
    public void ClearPool()
    {
        foreach (var item in list)
        {
            item.Object.Destroy();
        }
        list.Clear();
        pool.Clear();
        m_idle.Clear();
    }

    /// <summary>Every copy, idle or in use, oldest first.</summary>
    public T[] GetAllObject() => list.ToArray();

    /// <summary>The same without a copy of the list. New ones may join while it is gone through.</summary>
    public ReadOnlySpan<T> All => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list);

    public void SetObjectPoolItemOrder(ObjectPoolItemOrder _order) => order = _order;

    private static T FindComponent(SceneObject copy)
        => copy.Get<T>() ?? throw new InvalidOperationException($"The template '{copy.Name}' has no {typeof(T).Name}");

    private void Grow(int by) => SceneCopy.Make(template, parent, by, copy =>
    {
        // A shown template's copy is shown for a moment, so that it is complete before anybody asks it for something.
        copy.SetActive(false);
        PersianTmpTextInstaller.Ensure(copy);
        var item = initializer(copy);
        list.Add(item);
        AddIdle(item);
    });

    // Returned twice, a copy would later be handed to two owners.
    private void AddIdle(T item)
    {
        if (m_idle.Add(item))
        {
            pool.Push(item);
        }
    }
}
