/*
 * Rolls a chance when a unit dies and, on success, has PickupItemManager place an experience orb
 * where its owner stands.
 */
namespace Game;

/// <summary>Monsters may leave a stardrop when they go, with a chance in percent.</summary>
public sealed class ExpOrbOnDeathBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IOnDeathTrigger
{
    private const string TitleKey = "2df207c7-1659-4e7f-b9c9-802ff2987273";

    /// <summary>
    /// Not readonly, since Join takes it by reference in Merge.
    /// </summary>
    private float DropChance = NormalizePercent(floats[0]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public void OnDeath(UnitAttributes unit)
    {
        // The owner is tested before the roll, as without one there is no position to drop at.
        if (unit.OwnerTransform is { } owner && RandomProc(DropChance))
        {
            PickupItemManager.Instance.Pickup(owner.WorldPosition, PickupItemID.ExperienceOrb);
        }
    }

    /// <summary>Two are one with both chances.</summary>
    public override bool Merge(BuffBase other)
    {
        // Join runs only for a buff of this same class, and its refusal makes Merge fail too.
        if (other is not ExpOrbOnDeathBuff same || !Join(ref DropChance, same.DropChance))
        {
            return false;
        }
        ZyLog.LogFormat(LogModule.Battle, "buff 合并{0}  id :{1}", DropChance, RuntimeID);
        return true;
    }

    public override Sprite? GetIcon() => AssetBundleManager.Instance.GetSprite("pickup_expBall", AssetBundleName.Battle);

    public override string GetTitle() => LocalizedUtil.Instance.StringHelper(TitleKey);

    /// <summary>
    /// Field initialisers run before the base constructor, so DropChance is set even if that
    /// constructor calls Init.
    /// </summary>
    protected override void Init() => ZyLog.Log(LogModule.Tmp, $"exporb arg {DropChance} {m_extra[0]}", "red");
}
