namespace Game;

/// <summary>Area hits may leave burning ground: the chance, and the part of the damage, both in percent.</summary>
public sealed class OnHitCreateFireFieldBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IAOETrigger
{
    private const int FireField = 16;

    private readonly float _chance = NormalizePercent(floats[0]);
    private readonly float _damagePercent = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnAOE(UnitAttributes source, List<UnitAttributes> targets)
    {
        if (targets is [var first, ..] && RandomProc(_chance) && first.OwnerTransform is { } target)
        {
            var place = target.WorldPosition;
            BulletManager.Instance.OpenFire(place, place, FireField, source, floats: [_damagePercent]);
        }
    }
}
