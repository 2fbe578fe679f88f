namespace Game;

/// <summary>A new pickaxe may turn all that the player holds into shovels: the chance, from 0 to 1.</summary>
public sealed class PickaxeToShovelBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IGetActivePickaxeItem
{
    private readonly float _chance = floats[0];

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnGetPickaxe()
    {
        if (RandomProc(_chance))
        {
            EventManager.sendEvent(EventName.Game_Active_Pickaxe_Up_Shovel);
        }
    }
}
