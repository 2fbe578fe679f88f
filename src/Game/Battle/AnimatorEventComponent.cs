/*
 * Turns the names of clip events into calls of the matching handlers, which other code assigns to
 * the public fields. A handler that is not set is passed over, so a clip may carry events that
 * nobody needs.
 */
namespace Game;

/// <summary>Tells others of the events written into the clips of its object's animator.</summary>
public sealed class AnimatorEventComponent : Component, IClipListener
{
    /// <summary>Told by clips that somebody waits for.</summary>
    public const string End = "OnAnimationEnd";

    [Runtime] public Action? onTowerAttackStar;
    [Runtime] public Action? onTowerAttackEnd;
    [Runtime] public Action? onAnimationEnd;
    [Runtime] public Action? onAnimationLogic;
    [Runtime] public Action? onTowerAttackLogic;
    /// <summary>
    /// ClearEvent leaves this one standing, so whoever sets it must also replace or clear it
    /// himself.
    /// </summary>
    [Runtime] public Action<int>? onAttackHit;

    public void OnClipEvent(string name, int number)
    {
        // Names must match exactly, including case; an unknown one does nothing. The number is
        // handed on only for hits.
        switch (name)
        {
            case "OnTowerAttackStart":
                onTowerAttackStar?.Invoke();
                break;
            case "OnTowerAttackLogic":
                onTowerAttackLogic?.Invoke();
                break;
            case "OnTowerAttackEnd":
                onTowerAttackEnd?.Invoke();
                break;
            case End:
                onAnimationEnd?.Invoke();
                break;
            case "OnAnimationLogic":
                onAnimationLogic?.Invoke();
                break;
            case "OnAttackHit":
                onAttackHit?.Invoke(number);
                break;
        }
    }

    /// <summary>Forgets all handlers but those of hits.</summary>
    public void ClearEvent()
        => onTowerAttackStar = onTowerAttackEnd = onAnimationEnd = onAnimationLogic = onTowerAttackLogic = null;
}
