/*
 * Hands the events of a battle to those buffs of one controller that implement the matching
 * trigger interface. Attacks, hits, area hits, kills and deaths come by direct call; picks,
 * towers, waves, the hero and items come through EventManager, once EventInit has subscribed.
 * Either way the call goes through Calls, which gets the buffs with that ability from With and
 * walks them, passing over those removed on the way. A pick may also put a copy of the picked buff
 * into the controller. RemoveEventList ends the subscriptions; ReactivateEvents, which the
 * constructor calls too, renews them.
 */
using System.Numerics;

namespace Game;

// What happens in the battle, passed on to the buffs that act on it.
public sealed partial class BuffController
{
    /// <summary>
    /// EventInit enters its subscriptions here, so that RemoveEventList can end them together.
    /// </summary>
    private readonly EventManager.EventHandlerList m_eventList = [];

    /// <summary>Told the copies of picked and granted buffs that this controller has got.</summary>
    public Action<BuffBase>? OnSelectGameBuff { get; set; }

    public void OnAttack(UnitAttributes attacker)
    {
        foreach (var buff in Calls<IAttackTrigger>())
        {
            buff.OnAttack(attacker);
        }
    }

    /// <summary>Lets the buffs change the hit, in the order of their priorities.</summary>
    /// <param name="ignoreBuffCsvIds">Buffs of these rows are left out.</param>
    public void OnHit(UnitAttributes attacker, UnitAttributes defender, ref DamageStruct damage, HashSet<int>? ignoreBuffCsvIds = null)
    {
        // The damage goes by reference from trigger to trigger, so each works on what the earlier
        // ones have left and the order changes the result. Sorting has to come before Calls, which
        // starts its walk at once.
        With<IHitTrigger>().Order(static trigger => trigger.HandlePriority);
        foreach (var trigger in Calls<IHitTrigger>())
        {
            // Without a set the test gives null, which is not true, so no buff is left out.
            if (ignoreBuffCsvIds?.Contains((int)((BuffBase)trigger).CsvID) != true)
            {
                trigger.OnHit(attacker, defender, ref damage);
            }
        }
    }

    public void OnAoeHit(UnitAttributes source, List<UnitAttributes> targets)
    {
        foreach (var buff in Calls<IAOETrigger>())
        {
            buff.OnAOE(source, targets);
        }
    }

    public void OnKill(UnitAttributes attacker, UnitAttributes target)
    {
        foreach (var buff in Calls<IKillTrigger>())
        {
            buff.OnKill(attacker, target);
        }
    }

    public void TriggerOnDeath(UnitAttributes owner)
    {
        foreach (var buff in Calls<IOnDeathTrigger>())
        {
            buff.OnDeath(owner);
        }
    }

    /// <summary>
    /// Runs on the wave event and can be called directly as well. The owner handed on is null
    /// before SetUnit and after Clear.
    /// </summary>
    public void TriggerOnWaveStart(int curWave, int maxWave)
    {
        foreach (var buff in Calls<IWaveStartTrigger>())
        {
            buff.OnWaveStart(curWave, maxWave, m_ownerUnit);
        }
    }

    public void TriggerOnWaveEnd(int curWave)
    {
        foreach (var buff in Calls<IWaveEndTrigger>())
        {
            buff.OnWaveEnd(curWave, m_ownerUnit);
        }
    }

    public void TriggerOnRoleDie()
    {
        foreach (var buff in Calls<IRoleDieTrigger>())
        {
            buff.OnRoleDie();
        }
    }

    public void TriggerOnResurrectionRole()
    {
        foreach (var buff in Calls<IRoleResurrectionTrigger>())
        {
            buff.OnRoleResurrection();
        }
    }

    public void TriggerOnInjuredRole()
    {
        foreach (var buff in Calls<IRoleInjuredTrigger>())
        {
            buff.OnRoleInjured();
        }
    }

    /// <summary>Would this controller get a copy of a picked buff?</summary>
    public bool ShouldProcessGameSelectBuff(BuffBase buff)
    {
        var type = buff.TargetType;
        // A BuffAddTower is never copied, whatever its target. TowerType must be set before a pick
        // arrives, since both TakesBoosts and the last case below go by it.
        if (buff is BuffAddTower || !TakesBoosts)
        {
            return false;
        }
        // This flag and the next are settled before the rest: a buff with GlobalUnique goes only
        // to a controller that has it too, even if its target names others besides.
        if (type.HasFlag(BuffTargetType.GlobalUnique))
        {
            return m_targetType.HasFlag(BuffTargetType.GlobalUnique);
        }
        if (type.HasFlag(BuffTargetType.Passive))
        {
            return m_targetType.HasFlag(BuffTargetType.Passive);
        }
        // RoleAndTower and AllTower reach towers without a look at the buff's tower type. In the
        // last case the targets must overlap, and a tower must also be of the buff's kind: a buff
        // with target Tower and type A is copied to A towers but not to B towers.
        return type switch
        {
            BuffTargetType.RoleAndTower => m_targetType is BuffTargetType.Role or BuffTargetType.Tower,
            BuffTargetType.AllTower => m_targetType == BuffTargetType.Tower,
            _ => (type & m_targetType) != 0 && (m_targetType != BuffTargetType.Tower || TowerType == buff.GetTowerType()),
        };
    }

    public void RemoveEventList() => m_eventList.RemoveAll();

    /// <summary>After <see cref="RemoveEventList"/> it hears of the battle again, if it ever did.</summary>
    public void ReactivateEvents()
    {
        // Old subscriptions go first, or a second call would leave the handlers subscribed twice
        // and the buffs would act twice on one event.
        RemoveEventList();
        if (m_listensToEvents)
        {
            EventInit();
        }
    }

    private void EventInit()
    {
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Activate_Effect, OnBuffActivated, m_eventList);
        EventManager.addEvent<int, Vector2, int>(EventName.Tower_Build_Complete, OnTowerBuilt, m_eventList);
        EventManager.addEvent<int, Vector2, int, int>(EventName.Tower_Destroy_Before, OnTowerDestroy, m_eventList);
        EventManager.addEvent<int, Vector2, int, int>(EventName.Tower_Destroy_After, OnTowerDestroyed, m_eventList);
        EventManager.addEvent<int, int, int, int, int>(EventName.Tower_UpLevel, OnTowerUpgraded, m_eventList);
        EventManager.addEvent<int, int>(EventName.Game_Level_Wave_End, OnWaveEnd, m_eventList);
        EventManager.addEvent<int, int>(EventName.Game_Level_Wave_Start, TriggerOnWaveStart, m_eventList);
        EventManager.addEvent<EventRoleDieAction, Dictionary<EventRoleDieAction, int>>(EventName.Game_Role_Die, OnRoleDie, m_eventList);
        EventManager.addEvent(EventName.Game_Role_Resurrection, TriggerOnResurrectionRole, m_eventList);
        EventManager.addEvent(EventName.Game_Role_Injured, TriggerOnInjuredRole, m_eventList);
        EventManager.addEvent<ActiveItemID>(EventName.Game_Add_Active_Item_Complete, OnGetActiveItem, m_eventList);
    }

    // A picked buff stays among the offers and counts its picks; everyone it is for gets a copy.
    private void OnBuffActivated(BuffBase buff)
    {
        // The copy is not stored yet, so it is not told of its own pick here. Both rounds of
        // listeners run even if this controller gets no copy.
        foreach (var listener in Calls<IAnyGameBuffActivated>())
        {
            listener.OnAnyGameBuffActivated(buff);
        }
        if (ShouldProcessGameSelectBuff(buff) && BuffManager.CopyBuffStatic(buff) is { } copy)
        {
            // AddBuff may merge the copy into a stored buff of the same type instead of keeping
            // it; the callback gets the copy all the same.
            AddBuff(copy);
            OnSelectGameBuff?.Invoke(copy);
        }
        // A new walk, so a copy that was just stored hears of the pick that brought it, if it
        // implements this interface. Listeners are given the picked buff, not the copy.
        foreach (var listener in Calls<IGameSelectBuffComplete>())
        {
            listener.OnGameSelectBuffComplete(buff);
        }
    }

    // The map builds too.
    private void OnTowerBuilt(int towerID, Vector2 worldPos, int towerIndex)
    {
        // Destroyed and upgraded towers are passed on below without this test.
        if (!TowerManager.TypeOf(towerID).IsBuiltByPlayer())
        {
            return;
        }
        foreach (var buff in Calls<ITowerBuildComplete>())
        {
            buff.OnBuild(towerID, worldPos, towerIndex);
        }
    }

    /// <summary>
    /// Runs on Tower_Destroy_Before. A buff that has to wait for Tower_Destroy_After implements
    /// ITowerDestroyAfterComplete instead.
    /// </summary>
    private void OnTowerDestroy(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        foreach (var buff in Calls<ITowerDestroyComplete>())
        {
            buff.OnDestroy(towerID, worldPos, towerIndex, sourceId);
        }
    }

    private void OnTowerDestroyed(int towerID, Vector2 worldPos, int towerIndex, int sourceId)
    {
        foreach (var buff in Calls<ITowerDestroyAfterComplete>())
        {
            buff.OnDestroyAfter(towerID, worldPos, towerIndex, sourceId);
        }
    }

    private void OnTowerUpgraded(int towerIndex, int towerType, int tileID, int previousLevel, int newLevel)
    {
        foreach (var buff in Calls<ITowerUpgradeComplete>())
        {
            buff.OnTowerUpgrade(towerIndex, towerType, tileID, previousLevel, newLevel);
        }
    }

    private void OnWaveEnd(int curWave, int maxWave) => TriggerOnWaveEnd(curWave);

    /// <summary>
    /// Buffs learn only that the hero died; the kind of death and its arguments stop here.
    /// </summary>
    private void OnRoleDie(EventRoleDieAction action, Dictionary<EventRoleDieAction, int> arguments) => TriggerOnRoleDie();

    private void OnGetActiveItem(ActiveItemID item)
    {
        if (item == ActiveItemID.Pickaxe)
        {
            foreach (var buff in Calls<IGetActivePickaxeItem>())
            {
                buff.OnGetPickaxe();
            }
        }
    }

    private TriggerCalls<T> Calls<T>() where T : class => new(m_buffs, With<T>());

    /// <summary>Walks the buffs that were there at the beginning and leaves out those that have gone since.</summary>
    private ref struct TriggerCalls<T>(List<BuffBase> stored, BuffList<T> triggers) where T : class
    {
        /// <summary>
        /// The walk begins when the struct is made, and foreach then moves the copy that
        /// GetEnumerator returns.
        /// </summary>
        private BuffList<T>.Walk m_walk = triggers.GetEnumerator();

        public readonly T Current => m_walk.Current;

        public readonly TriggerCalls<T> GetEnumerator() => this;

        public bool MoveNext()
        {
            // The stored list is asked anew at each step, since a handler may change it. If A, B
            // and C are walked and A removes B, B is no longer stored and the loop goes straight
            // on to C.
            while (m_walk.MoveNext())
            {
                if (stored.Contains((BuffBase)(object)m_walk.Current))
                {
                    return true;
                }
            }
            return false;
        }

        /// <summary>
        /// foreach calls this even when a handler throws or the loop is left early.
        /// </summary>
        public readonly void Dispose() => m_walk.Dispose();
    }
}
