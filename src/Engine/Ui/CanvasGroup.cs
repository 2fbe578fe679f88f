namespace Engine;

/// <summary>Fades, locks or lets touches through for everything at and below its object.</summary>
public sealed class CanvasGroup : Component, IFadable
{
    [Authored] private float _alpha = 1;
    [Authored] private bool _interactable = true;
    [Authored] private bool _blocksHits = true;

    public float Alpha { get => _alpha; set => _alpha = value; }

    /// <summary>False makes buttons, toggles and sliders below it deaf, though they still catch the touch.</summary>
    public bool Interactable { get => _interactable; set => _interactable = value; }

    /// <summary>False lets touches fall through to what lies behind.</summary>
    public bool BlocksHits { get => _blocksHits; set => _blocksHits = value; }

    /// <summary>True when no group at or above the object locks it.</summary>
    public static bool IsInteractable(SceneObject sceneObject)
    {
        for (var at = sceneObject; at is not null; at = at.Parent)
        {
            if (at.Box?.Group is { Interactable: false })
            {
                return false;
            }
        }
        return true;
    }

    protected override void Enabled() => Object.GetOrAdd<Box>().Group = this;

    protected override void Disabled() => Object.Box!.Group = null;
}
