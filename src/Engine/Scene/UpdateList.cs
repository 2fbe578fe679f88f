namespace Engine;

/// <summary>The components that want to hear of each frame, in the order in which they began to run.</summary>
public sealed class UpdateList
{
    private readonly HookList<Component> _starting = new(0);
    private readonly HookList<Component> _updating = new(1);
    private readonly HookList<Component> _late = new(2);

    internal void Add(Component component)
    {
        if (component.Has(Hooks.Started) && !component.HasStarted)
        {
            component.HasStarted = true;
            _starting.Add(component);
        }
        if (component.Has(Hooks.Update))
        {
            _updating.Add(component);
        }
        if (component.Has(Hooks.LateUpdate))
        {
            _late.Add(component);
        }
    }

    internal void Remove(Component component)
    {
        // Switched off before its first update: the hook waits for the next time.
        if (component.Has(Hooks.Started) && _starting.Remove(component))
        {
            component.HasStarted = false;
        }
        if (component.Has(Hooks.Update))
        {
            _updating.Remove(component);
        }
        if (component.Has(Hooks.LateUpdate))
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
}
