using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The components that something happens to in each frame, in the order in which they came. Hundreds of shots and effects come and go in every
/// second, so each component knows its places and nobody searches.
/// </summary>
/// <param name="number">Of the list: a component can be in each of them once.</param>
internal sealed class HookList<T>(int number) where T : Component
{
    /// <summary>Thousands of components lie all over the memory. Each is on its way before its turn comes.</summary>
    private const int FetchedAhead = 4;

    private readonly List<T?> _components = [];
    private int _holes;

    public int Count => _components.Count;

    /// <summary>Null where one has left.</summary>
    public T? this[int index]
    {
        get
        {
            if (index + FetchedAhead < _components.Count)
            {
                Cache.Fetch(_components[index + FetchedAhead]);
            }
            return _components[index];
        }
    }

    public void Add(T component)
    {
        _components.Add(component);
        component.HookPlaces[number] = _components.Count;
    }

    /// <summary>Leaves a hole, since a loop over the list may be under way.</summary>
    /// <returns>False for a component that is not in the list.</returns>
    public bool Remove(T component)
    {
        ref var place = ref component.HookPlaces[number];
        if (place == 0)
        {
            return false;
        }
        _components[place - 1] = null;
        _holes++;
        place = 0;
        return true;
    }

    /// <summary>Waits until there are many: to close them, all components have to be told their new places.</summary>
    public void CloseHoles()
    {
        if (_holes <= _components.Count / 4)
        {
            return;
        }
        var kept = 0;
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is { } component)
            {
                _components[kept++] = component;
                component.HookPlaces[number] = kept;
            }
        }
        _components.RemoveRange(kept, _components.Count - kept);
        _holes = 0;
    }
}

/// <summary>A component's place in each of the <see cref="HookList{T}"/>s, counted from 1; 0 for none.</summary>
[InlineArray(4)]
internal struct HookPlaces
{
    private int _first;
}
