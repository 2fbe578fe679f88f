namespace Game;

/// <summary>What a hero learns from.</summary>
public sealed class ExperienceOrbPickupItem : PickupItemBase
{
    protected override float LifeTime => 30;

    protected override void OnInit(float[] extra) => m_sprite.Colour = new Colour(Chance.Looks.Roll(), 1, 1);

    protected override void OnApply()
    {
        // Several may arrive at once.
        AudioManager.Instance?.PlaySound("stardrop", interruptSameNameProgress: 0.3f);
        EventManager.sendEvent(EventName.Game_On_Experience_Gained);
    }
}
