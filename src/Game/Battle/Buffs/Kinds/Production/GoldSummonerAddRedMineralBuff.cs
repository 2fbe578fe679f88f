/*
 * Sends the event for another hen at each selection, not on being applied, and uses none of its
 * own values for it.
 */
namespace Game;

/// <summary>Another hen comes to the map.</summary>
public sealed class GoldSummonerAddRedMineralBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void OnSelect()
    {
        base.OnSelect();
        EventManager.sendEvent(EventName.Tower_GoldSummoner_Add);
    }
}
