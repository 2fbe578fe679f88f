/*
 * Whenever a member goes on, or joins while on, the others are switched off through IsOn, so their
 * listeners hear of it.
 */
namespace Engine;

/// <summary>Lets at most one of its toggles be on.</summary>
public sealed class ToggleGroup : Component
{
    private readonly List<Toggle> _toggles = [];

    internal void Add(Toggle toggle)
    {
        _toggles.Add(toggle);
        if (toggle.IsOn)
        {
            NoteOn(toggle);
        }
    }

    internal void Remove(Toggle toggle) => _toggles.Remove(toggle);

    internal void NoteOn(Toggle chosen)
    {
        for (var i = 0; i < _toggles.Count; i++)
        {
            if (_toggles[i] != chosen)
            {
                // Switching off does not itself call NoteOn.
                _toggles[i].IsOn = false;
            }
        }
    }
}
