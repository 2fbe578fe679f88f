namespace Engine;

/// <summary>
/// What creatures or towers of a kind can be doing, and what leads from one to another. There is one for hundreds of them, so it asks and
/// tells the owner. States are named by texts or by members of an enumeration.
/// </summary>
public sealed class StatePlan<TOwner, TName> where TName : notnull
{
    private readonly Dictionary<TName, State> _states = [];

    internal State this[TName name] => _states[name];

    internal sealed class State(TName name, Action<TOwner>? enter, Action<TOwner>? step, Action<TOwner>? exit)
    {
        public readonly TName Name = name;
        public readonly Action<TOwner>? Enter = enter;
        public readonly Action<TOwner>? Step = step;
        public readonly Action<TOwner>? Exit = exit;
        public readonly List<(TName To, Func<TOwner, bool> When)> Ways = [];
    }

    public StatePlan<TOwner, TName> Add(TName name, Action<TOwner>? enter = null, Action<TOwner>? step = null, Action<TOwner>? exit = null)
    {
        _states.Add(name, new State(name, enter, step, exit));
        return this;
    }

    /// <summary>Leads to another state when a condition holds. Conditions are asked in the order of these calls.</summary>
    public StatePlan<TOwner, TName> Connect(TName from, TName to, Func<TOwner, bool> when)
    {
        _states[from].Ways.Add((to, when));
        return this;
    }
}
