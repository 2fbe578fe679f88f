using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The components that something happens to in each frame, in the order in which they came. Hundreds of shots and effects come and go in every
/// second, so each component knows its places and nobody searches.
/// </summary>
/// <param name="number">Of the list: a component can be in each of them once.</param>
internal sealed class HookList(int number)
{
    private readonly List<Component?> _components = [];
    private int _firstHole = int.MaxValue;

    public int Count => _components.Count;

    /// <summary>Null where one has left.</summary>
    public Component? this[int index] => _components[index];

    public void Add(Component component)
    {
        _components.Add(component);
        component.HookPlaces[number] = _components.Count;
    }

    /// <summary>Leaves a hole, since a loop over the list may be under way.</summary>
    /// <returns>False for a component that is not in the list.</returns>
    public bool Remove(Component component)
    {
        ref var place = ref component.HookPlaces[number];
        if (place == 0)
        {
            return false;
        }
        _components[place - 1] = null;
        _firstHole = Math.Min(_firstHole, place - 1);
        place = 0;
        return true;
    }

    public void CloseHoles()
    {
        if (_firstHole >= _components.Count)
        {
            return;
        }
        var kept = _firstHole;
        for (var i = _firstHole; i < _components.Count; i++)
        {
            if (_components[i] is { } component)
            {
                _components[kept++] = component;
                component.HookPlaces[number] = kept;
            }
        }
        _components.RemoveRange(kept, _components.Count - kept);
        _firstHole = int.MaxValue;
    }

    /// <summary>A component's place in each of the lists, counted from 1; 0 for none.</summary>
    [InlineArray(4)]
    internal struct Places
    {
        private int _first;
    }
}
