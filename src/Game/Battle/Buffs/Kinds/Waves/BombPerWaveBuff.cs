namespace Game;

/// <summary>A bomb after every so many waves: how many, and its damage in whole percent of the attack.</summary>
public sealed class BombPerWaveBuff(string explain, BuffTargetType targetType, float[] floats)
    : WaveEndBuff(explain, targetType, floats, (int)floats[0]), IItemBringer
{
    private readonly float _damagePercent = NormalizePercent((int)floats[1]);

    public ActiveItemID Item => ActiveItemID.Bomb;

    public float[] ItemValues => [_damagePercent];

    protected override void Act(int wave)
    {
        EventManager.sendEvent(EventName.Game_Add_Active_Bomb, Item, _damagePercent);
    }
}
