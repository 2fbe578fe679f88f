namespace Engine;

/// <summary>What a creature or tower is doing, moved on by its owner. States are named by texts or by members of an enumeration.</summary>
public sealed class StateMachine<TName> where TName : notnull
{
    private readonly Dictionary<TName, State> _states = [];
    private State? _current;

    private sealed class State(TName name, Action? enter, Action? step, Action? exit)
    {
        public readonly TName Name = name;
        public readonly Action? Enter = enter;
        public readonly Action? Step = step;
        public readonly Action? Exit = exit;
        public readonly List<(TName To, Func<bool> When)> Ways = [];
    }

    /// <summary>The state it is in. There is one from <see cref="Start"/> on.</summary>
    public TName Current => _current!.Name;

    public StateMachine<TName> Add(TName name, Action? enter = null, Action? step = null, Action? exit = null)
    {
        _states.Add(name, new State(name, enter, step, exit));
        return this;
    }

    /// <summary>Leads to another state when a condition holds. Conditions are asked in the order of these calls.</summary>
    public StateMachine<TName> Connect(TName from, TName to, Func<bool> when)
    {
        _states[from].Ways.Add((to, when));
        return this;
    }

    public void Start(TName name)
    {
        _current = _states[name];
        _current.Enter?.Invoke();
    }

    /// <summary>Changes the state at once. Leaves and enters it anew when it is that one already.</summary>
    public void Request(TName name)
    {
        _current!.Exit?.Invoke();
        Start(name);
    }

    /// <summary>Follows the first condition that holds, then does one step of the state that is now the current one.</summary>
    public void Run()
    {
        foreach (var (to, when) in _current!.Ways)
        {
            if (when())
            {
                Request(to);
                break;
            }
        }
        _current.Step?.Invoke();
    }
}
