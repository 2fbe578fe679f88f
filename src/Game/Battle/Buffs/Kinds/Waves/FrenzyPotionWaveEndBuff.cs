namespace Game;

/// <summary>Perhaps a potion after each wave: the chance in percent, its seconds, and the attack speed that it gives in percent.</summary>
public sealed class FrenzyPotionWaveEndBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, interval: 1), IItemBringer
{
    private readonly float _chance = NormalizePercent(floats[0]);
    private readonly float _duration = floats[1];
    private readonly float _attackSpeedPercent = floats[2];

    public ActiveItemID Item => ActiveItemID.MadnessPotion;

    public float[] ItemValues => [_attackSpeedPercent, _duration];

    protected override void Act(int wave)
    {
        if (RandomProc(_chance))
        {
            EventManager.sendEvent(EventName.Game_Add_Active_Madness_Potion, Item, _attackSpeedPercent, _duration);
        }
    }
}
