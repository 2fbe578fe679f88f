/*
 * Each hit on an enemy either renews the burn that this buff keeps there, found by RuntimeID, or
 * starts one. If the attacker also has a BurnSpreadBuff, the same victim is then marked, so that
 * its fire can leap when it dies.
 */
namespace Game;

/// <summary>Sets on fire whom it hits: the seconds, and the percent of its attack that each of them costs.</summary>
public sealed class BurnOnAttackBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _duration = Math.Max(floats[0], 0);
    private readonly float _attackPercentPerSecond = NormalizePercent(Math.Max(floats[1], 0));

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        if (target.Type != UnitType.Enemy || _duration <= 0 || _attackPercentPerSecond <= 0)
        {
            return;
        }
        var debuffs = target.GetDebuffController();
        var burn = debuffs.FindBuffBySourceId<BurnDebuff>(RuntimeID);
        if (burn != null)
        {
            burn.RefreshRate(_attackPercentPerSecond, _duration, attacker, RuntimeID);
        }
        else
        {
            burn = debuffs.Spare<BurnDebuff>().Begin(_attackPercentPerSecond, _duration, attacker, RuntimeID);
            debuffs.AddBuff(burn);
        }
        // Runs on renewed burns too, so a mark that is already there is merged with the current
        // values. Without a BurnSpreadBuff the call is skipped.
        attacker.GetBuffController().FindBuff<BurnSpreadBuff>()?.AttachToTarget(debuffs);
    }
}
