using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The components that want to hear of each frame, in the order in which they began to run.</summary>
public sealed class UpdateList
{
    private static readonly ConcurrentDictionary<Type, (bool Started, bool Update, bool Late)> Wishes = new();

    private readonly HookList<Component> _starting = new(0);
    private readonly HookList<Component> _updating = new(1);
    private readonly HookList<Component> _late = new(2);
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
            if (_starting.Remove(component))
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
            _updating.Remove(component);
        }
        if (wishes.Late)
        {
            _late.Remove(component);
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
        _updating.CloseHoles();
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
        _late.CloseHoles();
    }

    private void StartNewOnes()
    {
        // The hooks may make further components, which start as well.
        for (var i = 0; i < _starting.Count; i++)
        {
            if (_starting[i] is { } component)
            {
                _starting.Remove(component);
                component.RunStarted();
            }
        }
        _starting.CloseHoles();
    }

    private static (bool, bool, bool) ReadWishes(Type type) =>
        (Overrides(type, "Started"), Overrides(type, "Update"), Overrides(type, "LateUpdate"));

    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!.DeclaringType != typeof(Component);
}
