/*
 * Keeps one object pool per monster id and puts monsters from them into battle. Init stores the
 * stage and subscribes the events, so it must run before Reload, which builds the pools ahead of
 * time; an id that was not foreseen gets its pool on first use. Waves and summons take the same
 * path: Find gives row and pool, MakeUnit builds the attributes, Show places the monster, and
 * Announce tells listeners. A monster goes back to its pool through the action that Show hands it.
 */
using System.Numerics;

namespace Game;

/// <summary>Brings the monsters of waves and camps onto the board, and tells all of them what has happened.</summary>
public sealed partial class MonsterManager : Manager<MonsterManager>
{
    /// <summary>What camps and hens call; they are ready in every battle.</summary>
    private static readonly int[] s_summoned = [601, 602, 603, 604, 605];

    private const int CopiesAtStart = 2;

    /// <summary>Those of one wave are made in a few moments, and what belongs to them too. Still more at once would be felt as a jerk.</summary>
    internal const int MostCopiesAtOnce = 16;

    // In the order in which their templates came.
    private readonly List<KeyValuePair<int, ObjectPool<MonsterBase>>> m_pool = [];
    private readonly List<Collider> m_touched = [];
    private int m_curStage;

    public void Init(int stage)
    {
        base.Init();
        m_curStage = stage;
        EventManager.addEvent<int, Vector2, int>(EventName.Game_Enemy_Update_Path, OnMapChanged, m_eventList);
        EventManager.addEvent<EventRoleDieAction, Dictionary<EventRoleDieAction, int>>(EventName.Game_Role_Die, OnRoleDie, m_eventList);
    }

    /// <summary>Makes the first copies of all that can appear in this stage.</summary>
    public override void Reload(Action<float, float>? progress = null, Action? onCompleted = null)
    {
        // Distinct covers the stage's rows only. A summoned id that the stage also lists comes
        // twice, which finds the same pool again and counts as one more step of progress.
        int[] ids = [.. CsvConfigManager.GetConfig(m_curStage).Select(row => row.MonsterID).Distinct(), .. s_summoned];
        var (ready, total) = (0, ids.Length);
        foreach (var id in ids)
        {
            if (PoolOf(id) == null)
            {
                // An id without a pool reports nothing and shrinks the total. With 8 ids of which
                // the third fails, the reports run 1/8, 2/8, 3/7 and on to 7/7.
                total--;
                continue;
            }
            progress?.Invoke(++ready, total);
        }
        onCompleted?.Invoke();
    }

    public override void Destroy()
    {
        base.Destroy();
        foreach (var (_, pool) in m_pool)
        {
            pool.ClearPool();
        }
        // Without this, PoolOf would go on handing out pools that have been cleared.
        m_pool.Clear();
    }

    /// <param name="endlessWaveCount">Which batch of a wave without end it belongs to; 0 in others.</param>
    public void CreateMonster(CsvLevelWave wave, CsvGameStage? stage, Vector2 position, int endlessWaveCount, EnemySpawnSource spawnSource)
    {
        // Without a stage, a config row or a template nothing appears, and no creation event is
        // sent.
        if (stage == null || Find(wave.MonsterID) is not ({ } row, { } pool))
        {
            return;
        }
        var type = (EnemyType)wave.MonsterType;
        // Taken from the pool before the unit is made, because the unit needs this monster's scene
        // object as its owner.
        var monster = pool.GetObject();
        var unit = MakeUnit(new UnitStats(wave, stage, row, endlessWaveCount), row, type, monster.Object, withAbilities: true);
        ZyLog.Log(LogModule.Battle, $"刷新怪物: ID={row.ID}, 血量={unit.MaxHealthBig}, 攻击力={unit.Attack}, 移动速度={unit.MoveSpeed}", "red");
        Show(monster, pool, row, unit, type, position);
        monster.SetSpawnSource(spawnSource);
        monster.SetWaveProgress(wave.Progress);
        // EnemyType is tested as flags, so either bit is enough. An elite or boss from any source
        // but a wave is not registered as a leader.
        if ((type & (EnemyType.Elite | EnemyType.Boss)) != 0 && spawnSource == EnemySpawnSource.Wave)
        {
            GameStateManager.Instance.RegisterWaveLeaderSpawn(monster.RuntimeID, wave);
        }
        Announce(monster);
    }

    /// <summary>One that the stage does not strengthen.</summary>
    public void SummonMonster(int monsterID, float speed, Vector2 position)
    {
        if (Find(monsterID) is ({ } row, { } pool))
        {
            // This overload also adds the ability buffs for enemies, which the one with a stage
            // leaves out.
            Summon(pool, row, new UnitStats(row, speed), position, withAbilities: true);
        }
    }

    /// <param name="headth">A factor on its own health.</param>
    public void SummonMonster(int monsterID, CsvGameStage stage, float headth, float speed, Vector2 position)
    {
        if (Find(monsterID) is ({ } row, { } pool))
        {
            Summon(pool, row, new UnitStats(stage, row, headth, speed), position, withAbilities: false);
        }
    }

    /// <summary>
    /// The dead are skipped because a pool's list may still hold them. The visitor runs during the
    /// walk itself.
    /// </summary>
    public void ForEachAliveMonster(Action<MonsterBase>? visitor)
    {
        foreach (var (_, pool) in m_pool)
        {
            foreach (var monster in pool.All)
            {
                if (!monster.IsDead())
                {
                    visitor?.Invoke(monster);
                }
            }
        }
    }

    /// <summary>Fills the list with those who are touched by the circle.</summary>
    public void FindAlive(Vector2 centre, float radius, List<MonsterBase> found)
    {
        // Both lists are emptied first, so the caller's list holds the result of this call alone,
        // and is empty when nothing is touched.
        m_touched.Clear();
        found.Clear();
        World.Colliders.Find(Shape.Circle(centre, radius), GameData.EnemyGroundAndAirMask, m_touched);
        foreach (var collider in m_touched)
        {
            if (MonsterBase.AliveAt(collider) is { } monster)
            {
                found.Add(monster);
            }
        }
    }

    /// <summary>
    /// Summoned monsters are Normal whatever their row, so buffs meant only for other types pass
    /// them by.
    /// </summary>
    private void Summon(ObjectPool<MonsterBase> pool, CsvMonster row, UnitStats stats, Vector2 position, bool withAbilities)
    {
        var monster = pool.GetObject();
        Show(monster, pool, row, MakeUnit(stats, row, EnemyType.Normal, monster.Object, withAbilities), EnemyType.Normal, position);
        monster.SetSpawnSource(EnemySpawnSource.Summon);
        Announce(monster);
    }

    private static void Show(
        MonsterBase monster, ObjectPool<MonsterBase> pool, CsvMonster row, UnitAttributes unit, EnemyType type, Vector2 position)
    {
        monster.MonsterID = row.ID;
        // Set anew at each showing, and bound to the pool the monster came from, so it cannot end
        // up among those of another id.
        monster.SetObjectReuseAction(() => pool.ReturnObject(monster));
        monster.Init(position, HpProgressManager.Instance.CreateHpPrefab(), DebuffViewManager.Instance.CreatePrefab(), unit, type,
            row.IsFlying == 1, row.BulletId);
    }

    /// <summary>
    /// Reads the spawn source from the monster, so callers must set it first.
    /// </summary>
    private static void Announce(MonsterBase monster) => EventManager.sendEvent(
        EventName.Game_Enemy_create, monster.RuntimeID, monster.EnemyType, monster.SpawnSource, monster.MonsterID);

    private static UnitAttributes MakeUnit(UnitStats stats, CsvMonster row, EnemyType type, SceneObject owner, bool withAbilities)
    {
        UnitAttributes unit = new();
        unit.SetBaseStats(stats);
        unit.SetBonusStats(new BonusStats());
        unit.SetType(UnitType.Enemy);
        unit.EnsureBuffController(BuffTargetType.Enemy, true);
        unit.EnsureDebuffController(BuffTargetType.Enemy, false);
        unit.SetOwnerTransform(owner);
        var battle = GameManager.Instance;
        // These buffs were already asked for by type and go on unfiltered; the lists below are for
        // enemies in general and pass through AddMatching.
        battle.GetEnemyBuff(type).ForEach(unit.AddBuff);
        AddMatching(unit, GameData.Instance.GetInventroyModifiers(BuffTargetType.Enemy), row, type);
        if (withAbilities)
        {
            AddMatching(unit, battle.GetAbilityBuff(BuffTargetType.Enemy), row, type);
        }
        // Comes after all buffs, so that the starting health is set with them in place.
        unit.SetCurrHealth();
        return unit;
    }

    private static void AddMatching(UnitAttributes unit, List<BuffBase> buffs, CsvMonster row, EnemyType type)
    {
        foreach (var buff in buffs)
        {
            // None means any type; otherwise one shared bit is enough, so a buff for Elite | Boss
            // reaches a Boss. A buff marked as flying-only must pass the second test too, whatever
            // its type.
            if ((buff.EnemyType == EnemyType.None || (buff.EnemyType & type) != 0) && (buff is not IFlyingEnemyOnlyBuff || row.IsFlying == 1))
            {
                unit.AddBuff(buff);
            }
        }
    }

    /// <summary>
    /// The row cannot be null here, since PoolOf makes a pool only for an id that has one. A null
    /// result makes the callers' patterns fail, so they do nothing.
    /// </summary>
    private (CsvMonster Row, ObjectPool<MonsterBase> Pool)? Find(int monsterId) =>
        PoolOf(monsterId) is { } pool ? (CsvConfigManager.GetConfig<CsvMonster>(monsterId)!, pool) : null;

    private ObjectPool<MonsterBase>? PoolOf(int monsterId)
    {
        foreach (var (id, pool) in m_pool)
        {
            if (id == monsterId)
            {
                return pool;
            }
        }
        // A failure is not remembered: each later call for the same id looks it up and logs again.
        if (CsvConfigManager.GetConfig<CsvMonster>(monsterId) is not { } row
            || AssetPacks.Current.Find<Template>(row.PrefabName) is not { } template)
        {
            ZyLog.Log(LogModule.Battle, $"error monsterid: {monsterId}");
            return null;
        }
        ObjectPool<MonsterBase> made = new(template.Prototype, Object, CopiesAtStart) { MostAtOnce = MostCopiesAtOnce };
        // Filed under the monster id, not the prefab, so two ids with the same prefab have
        // separate pools.
        m_pool.Add(new(monsterId, made));
        return made;
    }
}
