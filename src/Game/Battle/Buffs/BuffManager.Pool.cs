/*
 * Sorts the table's rows for one battle when Init calls CreateBuffPool, which needs the passive
 * controller to be there already. A row that isn't skipped goes to the monsters, to the passive
 * controller or into m_towerbuffs, where it waits for its tower. UnlockBuffsOf moves a tower's
 * whole list into m_buffPool after a pick, FindOrPromoteTowerBuff a single buff. OnSelectBuff
 * searches m_buffPool alone, so a buff that only waits can't be picked.
 */
namespace Game;

// Which buffs may be offered in this battle. Those of a tower wait until the player has picked something of that tower.
public sealed partial class BuffManager
{
    /// <summary>Kinds of rows in the table.</summary>
    private const int EnemySide = 100;
    private const int NeverOffered = 300;

    /// <summary>
    /// Put into the pool by id in each battle, past the checks that the table's rows go through.
    /// </summary>
    private static readonly int[] m_heroOffers = [4, 5, 7];
    private static readonly int[] m_goldStageOffers = [10230, 10231, 10232, 10233, 10234];
    private static readonly int[] m_expStageOffers = [10240, 10241];

    /// <summary>
    /// May hold the same object twice, see AddSpecialStageTowerBuffs; DrawByWeight and
    /// GetSelectBuff count it once.
    /// </summary>
    private readonly List<BuffBase> m_buffPool = [];
    private readonly Dictionary<TowerType, List<BuffBase>> m_towerbuffs = [];

    // The price of an elite's basket comes from here.
    private readonly List<BuffBase> m_enemyBuffPool = [];

    // The offers of towers, which also stand in the pool.
    private readonly List<BuffBase> m_addTowerBuffPool = [];

    private List<BuffBase> m_roleBuffs = [];

    /// <summary>Each battle takes all of these, whoever plays. Other rows need somebody who brings them.</summary>
    public static bool IsForMonsters(CsvBuff row) => row.BuffType == EnemySide;

    public BuffBase? GetBuff(int id) => m_buffPool.Find(buff => buff.RuntimeID == id);

    public void AddBuffToPool(BuffBase buff) => m_buffPool.Add(buff);

    /// <summary>
    /// Takes out one entry; a buff that stands in the pool twice stays there once.
    /// </summary>
    public void RemoveBuffFromPool(BuffBase buff) => m_buffPool.Remove(buff);

    public BuffBase? FindPoolBuff(TowerType towerType, int csvId) => m_buffPool.Find(buff => Is(buff, towerType, csvId));

    /// <summary>The same, but a buff that still waits comes into the pool, alone.</summary>
    public BuffBase? FindOrPromoteTowerBuff(TowerType towerType, int csvId)
    {
        if (FindPoolBuff(towerType, csvId) is { } known)
        {
            return known;
        }
        if (!m_towerbuffs.TryGetValue(towerType, out var waiting) || waiting.Find(buff => Is(buff, towerType, csvId)) is not { } found)
        {
            return null;
        }
        // Moved rather than copied, or a later UnlockBuffsOf would add it a second time. The
        // others of its tower go on waiting.
        m_buffPool.Add(found);
        waiting.Remove(found);
        if (waiting.Count == 0)
        {
            m_towerbuffs.Remove(towerType);
        }
        return found;
    }

    /// <summary>
    /// The id alone isn't enough: offers such as AddTower are made from one row for several towers.
    /// </summary>
    private static bool Is(BuffBase buff, TowerType towerType, int csvId) =>
        (int)buff.CsvID == csvId && buff.GetTowerType() == towerType;

    private void CreateBuffPool()
    {
        var towers = GameData.Instance.GetUseTowers();
        foreach (var row in CsvConfigManager.GetConfig<CsvBuff>())
        {
            // AddTower is left out because AddTowerOffer makes one for each tower in use.
            if (row.ID == (int)BuffCSVID.AddTower || row.IsBasic == 1)
            {
                continue;
            }
            // Rows for monsters come in whichever towers are used; the others need their tower
            // among them. GoldSummoner is passed over, as its offers come from
            // AddSpecialStageBuffs.
            if (IsForMonsters(row))
            {
                AddEnemySide(CsvIdToBuff(row.ID)!);
            }
            else if (row.BuffType != NeverOffered && (TowerType)row.TowerType != TowerType.GoldSummoner && towers.Contains((TowerType)row.TowerType))
            {
                AddTowerBuff(row);
            }
        }
        // Must follow the rows: AddTowerOffer adds attack and speed buffs only where a row has
        // already opened the tower's list.
        foreach (var tower in towers)
        {
            AddTowerOffer(tower);
        }
        m_roleBuffs = RoleManager.Instance.m_heroBuffList;
        foreach (var buff in m_roleBuffs.Where(static buff => buff.TargetType == BuffTargetType.Passive))
        {
            m_passiveBuffController.AddBuff(buff);
            buff.OnApply();
        }
        // OfType drops the nulls that CsvIdToBuff gives for ids without a row.
        m_buffPool.AddRange(m_heroOffers.Select(static id => CsvIdToBuff(id)).OfType<BuffBase>());
        AddSpecialStageBuffs();
    }

    // Whatever monsters drop works from the first wave on; the rest is the price of a gift.
    private void AddEnemySide(BuffBase buff)
    {
        if (buff is IOnDeathTrigger)
        {
            AddEnemyBuff(buff);
        }
        else
        {
            m_enemyBuffPool.Add(buff);
        }
    }

    private void AddTowerBuff(CsvBuff row)
    {
        // Opened before the unlock check, so that a tower whose rows are all locked still has a
        // list for AddTowerOffer to add to.
        var waiting = WaitingBuffsOf((TowerType)row.TowerType);
        if (!GameData.Instance.IsUnlockTowerBuff(row))
        {
            return;
        }
        var buff = CsvIdToBuff(row.ID)!;
        if (buff.TargetType == BuffTargetType.Passive)
        {
            m_passiveBuffController.AddBuff(buff);
            return;
        }
        // Finds only what already waits, so the replaced row must come earlier in the table. A
        // locked row has returned above and leaves the one it would replace in place.
        if (row.ReplaceBuff != 0 && waiting.Find(other => (int)other.CsvID == row.ReplaceBuff) is { } replaced)
        {
            waiting.Remove(replaced);
        }
        waiting.Add(buff);
    }

    private void AddTowerOffer(TowerType tower)
    {
        ZyLog.Log(LogModule.Tmp, $"create pool add tower {tower}", "red");
        if (MakeFor(tower, (int)BuffCSVID.AddTower) is { } offer)
        {
            // One object in both lists, so its picks are counted together and OnSelectBuff finds
            // it whichever list it was drawn from.
            m_buffPool.Add(offer);
            m_addTowerBuffPool.Add(offer);
        }
        // A tower's row id is one above its enum value: tower 3 has row 4.
        if (!m_towerbuffs.TryGetValue(tower, out var waiting) || CsvConfigManager.GetConfig<CsvTower>((int)tower + 1) is not { } row)
        {
            return;
        }
        if (row.HasAttackBuff == 1 && MakeFor(tower, (int)BuffCSVID.AddSomeTypeTowerAttack) is { } attack)
        {
            waiting.Add(attack);
        }
        if (row.HasAttackSpeedBuff == 1 && MakeFor(tower, (int)BuffCSVID.AddSomeTypeTowerAttackSpeed) is { } speed)
        {
            waiting.Add(speed);
        }
    }

    private void AddSpecialStageBuffs()
    {
        var stage = GameData.Instance.m_curGameStage;
        if (GameData.IsGoldResourceStage(stage))
        {
            AddSpecialStageTowerBuffs(TowerType.GoldSummoner, m_goldStageOffers);
        }
        if (GameData.IsExpResourceStage(stage))
        {
            AddSpecialStageTowerBuffs(TowerType.ExpSummoner, m_expStageOffers);
        }
    }

    /// <summary>
    /// These stand in the pool from the start and also wait under their tower. When that tower is
    /// unlocked, the same objects are added to the pool again.
    /// </summary>
    private void AddSpecialStageTowerBuffs(TowerType towerType, int[] buffIds)
    {
        var waiting = WaitingBuffsOf(towerType);
        foreach (var id in buffIds)
        {
            if (CsvConfigManager.GetConfig<CsvBuff>(id) != null && MakeFor(towerType, id) is { } buff)
            {
                waiting.Add(buff);
                m_buffPool.Add(buff);
            }
        }
    }

    /// <summary>
    /// Replaces the tower type that CsvIdToBuff took from the row, so one row can serve several
    /// towers. Null without a row.
    /// </summary>
    private static BuffBase? MakeFor(TowerType tower, int id)
    {
        var buff = CsvIdToBuff(id);
        buff?.SetTowerType(tower);
        return buff;
    }

    private List<BuffBase> WaitingBuffsOf(TowerType tower)
    {
        if (!m_towerbuffs.TryGetValue(tower, out var waiting))
        {
            waiting = [];
            m_towerbuffs.Add(tower, waiting);
        }
        return waiting;
    }

    /// <summary>
    /// Takes the list out as a whole, so a second pick of the same tower finds nothing and adds
    /// nothing twice.
    /// </summary>
    private void UnlockBuffsOf(TowerType tower)
    {
        if (m_towerbuffs.Remove(tower, out var waiting))
        {
            m_buffPool.AddRange(waiting);
        }
    }
}
