namespace Game;

/// <summary>Heals a part of the hero's health.</summary>
public sealed class HealthPotionPickupItem : PickupItemBase
{
    private float _percent;

    /// <param name="extra">The part, 0.2 for a fifth.</param>
    protected override void OnInit(float[] extra) => _percent = extra[0];

    protected override void OnApply() => EventManager.sendEvent(EventName.Game_On_Health_Potion_Picked, _percent);
}
