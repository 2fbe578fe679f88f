namespace Game;

/// <summary>Tells a goose whom the hero has beaten.</summary>
public sealed class Thugs3KillTriggerBuff(Thugs3Boost boost) : BuffBase("", BuffTargetType.Role, []), IKillTrigger
{
    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnKill(UnitAttributes attacker, UnitAttributes target) => boost.CompleteKill(target);
}
