namespace Engine;

/// <summary>
/// A behaviour attached to a scene object. The hooks run in the order they are listed here; each is called only where a
/// component overrides it.
/// </summary>
public abstract class Component
{
    private bool _switchedOn = true;
    private bool _created;
    private bool _running;

    // Read once: hundreds of shots and effects are switched on and off in every second.
    private Hooks _hooks;

    internal int RoutineCount;
    internal HookPlaces HookPlaces;

    /// <summary>The object this component belongs to. It stays readable after the object's end.</summary>
    public SceneObject Object { get; private set; } = null!;

    public World World { get; private set; } = null!;

    public Clock Clock => World.Clock;

    public string Name => Object.Name;

    public Box? Box => Object.Box;

    /// <summary>True once this component or its object was destroyed.</summary>
    internal bool Destroyed { get; private set; }

    /// <summary>The component's own switch. It receives no updates while it, its object or one of the parents is off.</summary>
    public bool SwitchedOn
    {
        get => _switchedOn;
        set
        {
            _switchedOn = value;
            RefreshState();
        }
    }

    /// <summary>True while the component is switched on and its object is active with all its parents.</summary>
    public bool IsRunning => _running;

    /// <summary>The same before its hooks have run.</summary>
    internal bool MayRun => _switchedOn && !Destroyed && Object.IsActive;

    /// <summary>Runs once, inside the call that adds the component, or at the object's first activation.</summary>
    protected virtual void Created() { }

    protected virtual void Enabled() { }

    /// <summary>Runs once, before the first update, after everything made in the same moment was created.</summary>
    protected virtual void Started() { }

    protected virtual void Update() { }

    /// <summary>Runs after the updates, routines, tweens and animations of all objects.</summary>
    protected virtual void LateUpdate() { }

    protected virtual void Disabled() { }

    protected virtual void OnDestroyed() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>
    /// Runs the steps at once up to the first wait, then once a frame. Ends when the component stops running; on an inactive object
    /// nothing begins.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => World.Routines.Start(this, steps);

    public void StopRoutines() => World.Routines.StopAll(this);

    internal void TakeSwitchFrom(Component source) => _switchedOn = source._switchedOn;

    internal void Attach(SceneObject owner) => (Object, World, _hooks) = (owner, owner.World, OverriddenHooks.Of(GetType()));

    internal bool Has(Hooks hook) => (_hooks & hook) != 0;

    /// <summary>Its first update is near or over.</summary>
    internal bool HasStarted { get; set; }

    internal void RunStarted() => Run(Hooks.Started);

    internal void RunUpdate() => Update();

    internal void RunLateUpdate() => LateUpdate();

    /// <summary>Brings the created, enabled and disabled hooks in line with the object's activity and the own switch.</summary>
    internal void RefreshState()
    {
        if (Destroyed || Object is null)
        {
            return;
        }
        if (Object.IsActive && !_created)
        {
            _created = true;
            Run(Hooks.Created);
        }
        var shouldRun = MayRun;
        if (!shouldRun)
        {
            World.Routines.StopAll(this);
        }
        if (shouldRun == _running)
        {
            return;
        }
        _running = shouldRun;
        if (shouldRun)
        {
            World.Updates.Add(this);
            Run(Hooks.Enabled);
        }
        else
        {
            World.Updates.Remove(this);
            Run(Hooks.Disabled);
        }
    }

    /// <summary>The object, or one above it, now hangs elsewhere or has other components that matter to those below.</summary>
    internal virtual void ParentsChanged() { }

    internal void MarkDestroyed() => Destroyed = true;

    /// <summary>The last hooks of a component whose object, or which itself, was just marked as destroyed.</summary>
    internal void Finish()
    {
        World.Routines.StopAll(this);
        if (_running)
        {
            _running = false;
            World.Updates.Remove(this);
            Run(Hooks.Disabled);
        }
        if (_created)
        {
            _created = false;
            Run(Hooks.OnDestroyed);
        }
    }

    private void Run(Hooks hook)
    {
        if (Has(hook))
        {
            Guard(hook);
        }
    }

    // One component's fault must not keep its neighbours from being created, shown or removed.
    private void Guard(Hooks hook)
    {
        try
        {
            switch (hook)
            {
                case Hooks.Created: Created(); break;
                case Hooks.Enabled: Enabled(); break;
                case Hooks.Started: Started(); break;
                case Hooks.Disabled: Disabled(); break;
                case Hooks.OnDestroyed: OnDestroyed(); break;
            }
        }
        catch (Exception error)
        {
            Log.Error(error, this);
        }
    }
}
