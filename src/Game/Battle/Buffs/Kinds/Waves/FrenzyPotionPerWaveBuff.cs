namespace Game;

/// <summary>A potion after every so many waves: how many, its seconds, and the attack speed that it gives in percent.</summary>
public sealed class FrenzyPotionPerWaveBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, (int)floats[0]), IItemBringer
{
    private readonly float _duration = floats[1];
    private readonly float _attackSpeedPercent = floats[2];

    public ActiveItemID Item => ActiveItemID.MadnessPotion;

    public float[] ItemValues => [_attackSpeedPercent, _duration];

    protected override void Act(int wave)
    {
        EventManager.sendEvent(EventName.Game_Add_Active_Madness_Potion, Item, _attackSpeedPercent, _duration);
    }
}
