using System.Numerics;

namespace Game;

/// <summary>
/// What a boss among the geese does for others while he stands there: towers near him are stronger, and with everyone he has shot at and
/// the hero beats, the hero and all towers become stronger together.
/// </summary>
public sealed class Thugs3Boost
{
    private const float Thugs3MaxAttackBoostPercent = 10;
    private const float DefaultThugs3AuraRadius = 3;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private readonly List<(BuffController Owner, BuffBase Buff)> m_given = [];
    private readonly Vector2 m_place;
    private readonly float m_auraPercent;
    private readonly float m_perKillPercent;

    /// <param name="auraPercent">0 for none, as for the other.</param>
    public Thugs3Boost(UnitAttributes hero, Vector2 place, float auraPercent, float perKillPercent)
    {
        (m_place, m_auraPercent, m_perKillPercent) = (place, auraPercent, perKillPercent / 100);
        if (m_perKillPercent > 0)
        {
            Give(hero.GetBuffController(), new Thugs3KillAttackBuff(this, BuffTargetType.Role));
            Give(hero.GetBuffController(), new Thugs3KillTriggerBuff(this));
        }
        TowerManager.Instance.GetAllTower().ForEach(tower => Strengthen(tower, tower.Object.WorldPosition));
        EventManager.addEvent<int, Vector2, int>(EventName.Tower_Build_Complete, (_, point, index) =>
        {
            if (TowerManager.Instance.GetTowerByIndex(index) is { } tower)
            {
                Strengthen(tower, point);
            }
        }, m_eventList);
    }

    /// <summary>Added to the attack of everybody, 1 for twice as much.</summary>
    public float CurrentPercent { get; private set; }

    /// <summary>Whoever shoots at a monster last is credited with it.</summary>
    public void Aim(List<MonsterBase> targets)
    {
        if (m_perKillPercent > 0)
        {
            targets.ForEach(monster => PendingKills[monster.GetUnit()] = this);
        }
    }

    public void CompleteKill(UnitAttributes target)
    {
        if (PendingKills.GetValueOrDefault(target) == this)
        {
            PendingKills.Remove(target);
            CurrentPercent = Math.Min(CurrentPercent + m_perKillPercent, Thugs3MaxAttackBoostPercent);
        }
    }

    public void End()
    {
        m_eventList.RemoveAll();
        foreach (var (owner, buff) in m_given)
        {
            // Else it would take away that of another goose.
            if (owner.ContainsBuffReference(buff))
            {
                owner.RemoveBuff(buff, triggerStunImmunity: true);
            }
        }
        m_given.Clear();
        foreach (var (target, _) in PendingKills.Where(pending => pending.Value == this).ToArray())
        {
            PendingKills.Remove(target);
        }
    }

    private static Dictionary<UnitAttributes, Thugs3Boost> PendingKills => BattleMemory.Of<Dictionary<UnitAttributes, Thugs3Boost>>();

    private void Strengthen(TowerBase tower, Vector2 point)
    {
        var buffs = tower.m_unit.GetBuffController();
        if (!buffs.TakesBoosts)
        {
            return;
        }
        if (m_perKillPercent > 0)
        {
            Give(buffs, new Thugs3KillAttackBuff(this, BuffTargetType.Tower));
        }
        if (m_auraPercent > 0 && Vector2.Distance(m_place, point) <= DefaultThugs3AuraRadius)
        {
            Give(buffs, new AttackBoostBuff("", BuffTargetType.Tower, [m_auraPercent]));
        }
    }

    private void Give(BuffController owner, BuffBase buff)
    {
        owner.AddBuff(buff);
        m_given.Add((owner, buff));
    }
}
