namespace Game;

/// <summary>Area hits of the hero may crackle once more around the first monster: the chance, and the part of the damage, both in percent.</summary>
public sealed class OnHitLightningBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAOETrigger
{
    private const int ElectricShock = 30;

    private readonly float _chance = NormalizePercent(floats[0]);
    private readonly float _extraDamagePercent = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnAOE(UnitAttributes source, List<UnitAttributes> targets)
    {
        if (targets is [var first, ..] && IsLivingMonster(first) && first.OwnerTransform is { } target && RandomProc(_chance))
        {
            var place = target.WorldPosition;
            BulletManager.Instance.OpenFire(place, place, ElectricShock, source, target, [_extraDamagePercent]);
        }
    }
}
