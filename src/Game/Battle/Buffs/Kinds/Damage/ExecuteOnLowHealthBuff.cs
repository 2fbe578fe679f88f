/*
 * Makes a hit on a weak enemy deadly by raising its damage to at least the health that is left;
 * the monster is not removed here.
 */
namespace Game;

/// <summary>Sends weak monsters home at once, but no leaders: the chance, and up to which health, both in percent.</summary>
public class ExecuteOnLowHealthBuff(string explain, BuffTargetType targetType, float[] floats)
    : BuffBase(explain, targetType, floats), IHitTrigger
{
    private readonly float _chance = NormalizePercent(floats[0]);
    private readonly float _executeThreshold = NormalizePercent(floats[1]);

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public int HandlePriority => 0;

    public void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage)
    {
        // The limit is inclusive, so 100 percent takes in full health as well. The pattern after
        // "is" covers both Elite and Boss.
        if (target.Type != UnitType.Enemy || _executeThreshold <= 0 || target.HealthRatio > _executeThreshold || !RandomProc(_chance)
            || target.OwnerTransform?.Get<MonsterBase>()?.EnemyType is EnemyType.Elite or EnemyType.Boss)
        {
            return;
        }
        ZyLog.Log(LogModule.Battle, "触发斩杀");
        // Max keeps a hit that was already stronger.
        damage.Amount = BigNumber.Max(damage.Amount, target.CurHealthBig);
    }
}
