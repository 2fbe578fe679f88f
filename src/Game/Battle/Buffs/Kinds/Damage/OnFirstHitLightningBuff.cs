namespace Game;

/// <summary>Area hits may crackle once more around their tower: the chance, and the part of the damage, both in percent.</summary>
public sealed class OnFirstHitLightningBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAOETrigger
{
    private const int ElectricShock = 30;

    private readonly float _chance = NormalizePercent(floats[0]);
    private readonly float _extraDamagePercent = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnAOE(UnitAttributes source, List<UnitAttributes> targets)
    {
        if (targets is [{ Type: UnitType.Enemy } first, ..] && source.OwnerTransform is { } owner && RandomProc(_chance))
        {
            ZyLog.Log(LogModule.Tmp, "<color=blue>触发电击</color>");
            var place = owner.WorldPosition;
            BulletManager.Instance.OpenFire(place, place, ElectricShock, source, first.OwnerTransform, [_extraDamagePercent]);
        }
    }
}
