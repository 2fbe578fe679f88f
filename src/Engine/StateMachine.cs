namespace Engine;

/// <summary>What one creature or tower is doing, moved on by itself.</summary>
/// <param name="plan">Shared by all of its kind.</param>
public sealed class StateMachine<TOwner, TName>(StatePlan<TOwner, TName> plan, TOwner owner) where TName : notnull
{
    private StatePlan<TOwner, TName>.State? _current;

    /// <summary>The state it is in. There is one from <see cref="Start"/> on.</summary>
    public TName Current => _current!.Name;

    public void Start(TName name)
    {
        _current = plan[name];
        _current.Enter?.Invoke(owner);
    }

    /// <summary>Changes the state at once. Leaves and enters it anew when it is that one already.</summary>
    public void Request(TName name)
    {
        _current!.Exit?.Invoke(owner);
        Start(name);
    }

    /// <summary>Follows the first condition that holds, then does one step of the state that is now the current one.</summary>
    public void Run()
    {
        foreach (var (to, when) in _current!.Ways)
        {
            if (when(owner))
            {
                Request(to);
                break;
            }
        }
        _current.Step?.Invoke(owner);
    }
}
