using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The components that want to hear of each frame, in the order in which they began to run.</summary>
public sealed class UpdateList
{
    private static readonly ConcurrentDictionary<Type, (bool Started, bool Update, bool Late)> Wishes = new();

    private readonly List<Component?> _starting = [];
    private readonly List<Component?> _updating = [];
    private readonly List<Component?> _late = [];
    private readonly HashSet<Component> _started = [];

    internal void Add(Component component)
    {
        var wishes = Wishes.GetOrAdd(component.GetType(), ReadWishes);
        if (wishes.Started && _started.Add(component))
        {
            _starting.Add(component);
        }
        if (wishes.Update)
        {
            _updating.Add(component);
        }
        if (wishes.Late)
        {
            _late.Add(component);
        }
    }

    internal void Remove(Component component)
    {
        var wishes = Wishes.GetOrAdd(component.GetType(), ReadWishes);
        if (wishes.Started)
        {
            // Switched off before its first update: the hook waits for the next time.
            if (Forget(_starting, component))
            {
                _started.Remove(component);
            }
            if (component.Destroyed)
            {
                _started.Remove(component);
            }
        }
        if (wishes.Update)
        {
            Forget(_updating, component);
        }
        if (wishes.Late)
        {
            Forget(_late, component);
        }
    }

    internal void RunUpdates()
    {
        StartNewOnes();
        // By index and with the count of this moment: updates add and remove components while they run.
        var count = _updating.Count;
        for (var i = 0; i < count; i++)
        {
            var component = _updating[i];
            try
            {
                component?.RunUpdate();
            }
            catch (Exception error)
            {
                Log.Error(error, component);
            }
        }
        _updating.RemoveAll(static component => component is null);
    }

    internal void RunLateUpdates()
    {
        // What was made in this frame begins before it is updated for the first time, late updates included.
        StartNewOnes();
        var count = _late.Count;
        for (var i = 0; i < count; i++)
        {
            var component = _late[i];
            try
            {
                component?.RunLateUpdate();
            }
            catch (Exception error)
            {
                Log.Error(error, component);
            }
        }
        _late.RemoveAll(static component => component is null);
    }

    private void StartNewOnes()
    {
        // The hooks may make further components, which start as well.
        for (var i = 0; i < _starting.Count; i++)
        {
            var component = _starting[i];
            _starting[i] = null;
            component?.RunStarted();
        }
        _starting.Clear();
    }

    // Leaves a hole, since a loop over the list may be under way.
    private static bool Forget(List<Component?> list, Component component)
    {
        var index = list.IndexOf(component);
        if (index < 0)
        {
            return false;
        }
        list[index] = null;
        return true;
    }

    private static (bool, bool, bool) ReadWishes(Type type) =>
        (Overrides(type, "Started"), Overrides(type, "Update"), Overrides(type, "LateUpdate"));

    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType != typeof(Component);
}
