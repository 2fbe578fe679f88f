/*
 * Writes the tower's log lines, which the attack and life code calls at fixed points. LogName
 * opens each line with the tower's identity, and seq, taken from m_attackSerial, ties together the
 * lines of one attack. Several values are read just before or after they change, so moving a call
 * alters what its line means.
 */
using System.Numerics;

namespace Game;

// What developers can read about it. Nothing is put together unless the log is on.
public partial class TowerBase
{
    /// <summary>
    /// Reads m_towerData, so the row must be set before anything is logged.
    /// </summary>
    protected string LogName => $"name={Name} index={m_towerIndex} tower={m_towerData.ID}/{m_towerData.TowerType} lv={m_towerLevel}";

    /// <summary>
    /// Comes from the row alone; beside the unit's attackSpeed it shows what has changed the
    /// tower's speed.
    /// </summary>
    private float BaseAttackSpeed => UnitAttributes.AttackIntervalToSpeed(m_towerData.AttackInterval);

    private void LogInit() => ZyLog.Log(LogModule.Tower,
        $"{LogName} [Init] attackInterval={m_unit.AttackInterval} attackSpeed={m_unit.AttackSpeed} "
        + $"baseAttackSpeed={BaseAttackSpeed} range={m_unit.AttackRange} projectileCount={m_unit.ProjectileCount} bulletId={m_towerData.BulletId}");

    private void LogAnimEventBound(Animator animator) =>
        ZyLog.Log(LogModule.Tower, $"{LogName} [AnimEvent][Bound] component={animator.Object.Name}");

    /// <summary>
    /// Called after the serial is raised and the count reset, so seq already names the new attack.
    /// </summary>
    private void LogAttackEnter() => ZyLog.Log(LogModule.Tower,
        $"{LogName} [AttackEnter] seq={m_attackSerial} lastAttackTime={m_lastAttackTime} interval={m_unit.AttackInterval} "
        + $"attackSpeed={m_unit.AttackSpeed} repeat={m_maxAttackCount} projectileCount={m_unit.ProjectileCount} "
        + $"hasAnimMw={m_attAnimation.IsValid} hasEvent={m_animatorEventComponent != null}");

    /// <summary>
    /// The speed is already capped: the limit is 1 / 0.3, about 3.33, so a computed 5 is logged as
    /// 3.33.
    /// </summary>
    private void LogAnimSpeed(float speed) => ZyLog.Log(LogModule.Tower,
        $"{LogName} [AnimSpeed] baseSpeed={BaseAttackSpeed} attackSpeed={m_unit.AttackSpeed} speed={speed} "
        + $"maxSpeed={1 / m_miniAttackAnimationScale} interval={m_unit.AttackInterval}");

    private void LogPlayAttackAnimation() => ZyLog.Log(LogModule.Tower,
        $"{LogName} [PlayAttackAnimation][Default] seq={m_attackSerial} hasEvent={m_animatorEventComponent != null}");

    /// <summary>
    /// Called before m_lastAttackTime is reset, so elapsed is the wait that led to this attack.
    /// </summary>
    private void LogAttackExit() => ZyLog.Log(LogModule.Tower,
        $"{LogName} [AttackExit] seq={m_attackSerial} elapsed={m_lastAttackTime} interval={m_unit.AttackInterval} "
        + $"firedCount={m_curAttackCount}/{m_maxAttackCount}");

    /// <summary>
    /// Logged before the count goes up, while LogAttackRepeat comes after: with three strikes this
    /// shows 0, 1, 2 and that one 1, 2, 3.
    /// </summary>
    private void LogAttackLogic() => ZyLog.Log(LogModule.Tower,
        $"{LogName} [AttackLogicEvent] seq={m_attackSerial} beforeCount={m_curAttackCount} max={m_maxAttackCount} "
        + $"interval={m_unit.AttackInterval} attackSpeed={m_unit.AttackSpeed}");

    private void LogAttackRepeat() => ZyLog.Log(LogModule.Tower,
        $"{LogName} [AttackRepeat] seq={m_attackSerial} cur={m_curAttackCount} max={m_maxAttackCount}");

    private void LogAttackEnd() => ZyLog.Log(LogModule.Tower,
        $"{LogName} [AttackAnimEnd] seq={m_attackSerial} firedCount={m_curAttackCount}/{m_maxAttackCount}");

    /// <summary>
    /// Called before the damage is worked out, so the health shown is that before the hit.
    /// </summary>
    private void LogDirectAttack(UnitAttributes defender) => ZyLog.Log(LogModule.Tower,
        $"{LogName} [DirectAttack] seq={m_attackSerial} target={defender.OwnerTransform?.Name} "
        + $"defenderHp={defender.CurHealthBig}/{defender.MaxHealthBig}");

    private void LogFire(MonsterBase enemy, Vector2 origin, int bulletId) => ZyLog.Log(LogModule.Tower,
        $"{LogName} [FireProjectile] seq={m_attackSerial} bulletId={bulletId} origin={origin} target={enemy.Name} "
        + $"targetPos={enemy.Object.WorldPosition}");
}
