namespace Game;

/// <summary>
/// The buffs of one battle: what may be offered (Pool, Offers), what was picked, and the copies that units get of it. Made anew for each
/// battle. A picked buff stays in the pool and counts its picks; only copies of it work.
/// </summary>
public sealed partial class BuffManager
{
    /// <summary>The map's curse brings a card every so many waves.</summary>
    private const float CurseCardInterval = 4;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private int m_selectedBuffCount;

    // Buffs that belong to no unit.
    private BuffController m_passiveBuffController = null!;

    // Monsters get copies of these when they come. Each joins his own; here a second one stands beside the first, or its copies would be
    // lost.
    private readonly List<BuffBase> m_enemyBuff = [];

    public void Init(int gameStage)
    {
        if (Switcher.IsSwitchOn("ZES_ENABLE_SYSMAN"))
        {
            ZyLog.Log(LogModule.Tmp, "检查环境变量：已开启", "red");
        }
        BattleMemory.Forget();
        m_selectedBuffCount = 0;
        m_passiveBuffController = new BuffController(BuffTargetType.Passive | BuffTargetType.GlobalUnique, listenToEvents: true);
        CreateBuffPool();
        CreateMapDebuffCard(gameStage);
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Activate_Effect, OnBuffActivated, m_eventList);
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Remove_All_Enemy, RemoveEnemyBuff, m_eventList);
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Add_All_Enemy, AddEnemyBuff, m_eventList);
    }

    public void Destroy()
    {
        BattleMemory.Forget();
        m_passiveBuffController.RemoveEventList();
        m_enemyBuff.Clear();
        m_passiveBuffController.Clear();
        m_eventList.RemoveAll();
    }

    public BuffController GetPassiveBuffController() => m_passiveBuffController;

    /// <summary>Monsters that come from now on get a copy.</summary>
    public void AddEnemyBuff(BuffBase buff) => m_enemyBuff.Add(buff);

    /// <summary>Removes this buff or else the first that is the same.</summary>
    public void RemoveEnemyBuff(BuffBase buff)
    {
        if (!m_enemyBuff.Remove(buff) && m_enemyBuff.Find(buff.IsSame) is { } same)
        {
            m_enemyBuff.Remove(same);
        }
    }

    /// <summary>The player has picked the offer with this runtime id.</summary>
    public void OnSelectBuff(int id)
    {
        if (GetBuff(id) is not { } buff)
        {
            ZyLog.LogError(LogModule.Battle, $"find buff id is error{id}");
            LogPoolIds();
            return;
        }
        DotSystem.Track("buff_select", buff.GetTitle(), buff.CsvID.ToString());
        buff.OnSelect();
        m_selectedBuffCount++;
        if ((buff.TargetType & (BuffTargetType.Tower | BuffTargetType.GlobalUnique)) != 0)
        {
            UnlockBuffsOf(buff.GetTowerType());
        }
        Announce(buff);
    }

    /// <summary>Gives a buff that was no pick of its own, such as those in an elite's basket.</summary>
    public void ActivateEffectBuff(BuffBase? buff)
    {
        if (buff == null)
        {
            LogPoolIds();
            return;
        }
        buff.OnSelect();
        UnlockBuffsOf(buff.GetTowerType());
        Announce(buff);
    }

    /// <summary>What the player has picked so far.</summary>
    public List<BuffBase> GetSelectBuff() => [.. m_buffPool.Where(static buff => buff.GetSelectCount() > 0).Distinct()];

    /// <summary>Copies for a new tower, one for each pick.</summary>
    public List<BuffBase> GetApplyBuff(TowerType towerType) => CopyPicks(buff => buff.TargetType switch
    {
        BuffTargetType.AllTower or BuffTargetType.RoleAndTower => true,
        var target when target.HasFlag(BuffTargetType.GlobalUnique) => false,
        var target => (target & (BuffTargetType.Tower | BuffTargetType.AllTower)) != 0
            && buff.GetTowerType() == towerType && buff.CsvID != BuffCSVID.AddTower,
    });

    /// <summary>Copies for a new hero, one for each pick.</summary>
    public List<BuffBase> GetApplyRoleBuff() => CopyPicks(static buff => buff.TargetType.HasFlag(BuffTargetType.Role));

    /// <summary>Copies of what the hero's skills bring.</summary>
    public List<BuffBase> GetHeroBuff() => CopyAll(m_roleBuffs);

    /// <summary>Copies of what the player's talents bring.</summary>
    public List<BuffBase> GetAbilityBuff() => CopyAll(AbilityManager.Instance.GetAbilityBuffs());

    /// <summary>Copies for a new monster.</summary>
    public List<BuffBase> GetEnemyApplyBuff(EnemyType enemyType) =>
        CopyAll(m_enemyBuff.Where(buff => (buff.EnemyType & enemyType) != 0));

    private static List<BuffBase> CopyAll(IEnumerable<BuffBase> buffs) => [.. buffs.Select(CopyBuffStatic).OfType<BuffBase>()];

    private List<BuffBase> CopyPicks(Func<BuffBase, bool> isMeant) =>
        CopyAll(GetSelectBuff().Where(isMeant).SelectMany(static buff => Enumerable.Repeat(buff, buff.GetSelectCount())));

    // Everyone whom the buff is for takes a copy at once.
    private static void Announce(BuffBase buff)
    {
        buff.SetSourceGroup(ModifierSourceGroup.InGameSelection);
        EventManager.sendEvent(EventName.Game_Buff_Activate_Effect, buff);
    }

    // Monsters that are there take their copies themselves.
    private void OnBuffActivated(BuffBase buff)
    {
        if (buff.TargetType == BuffTargetType.Enemy && CopyBuffStatic(buff) is { } copy)
        {
            AddEnemyBuff(copy);
        }
    }

    private void CreateMapDebuffCard(int curStage)
    {
        if (CsvConfigManager.GetConfig<CsvGameStage>(curStage)?.NerfBuff is { Length: > 0 })
        {
            m_passiveBuffController.AddBuff(new WavePeriodicPenalty("被动添加buff", BuffTargetType.GlobalUnique, [CurseCardInterval]));
        }
    }

    private void LogPoolIds()
    {
        ZyLog.LogError(LogModule.Battle, "***************************");
        foreach (var buff in m_buffPool)
        {
            ZyLog.LogFormat(LogModule.Battle, "buff id {0}", buff.RuntimeID);
        }
        ZyLog.LogError(LogModule.Battle, "***************************");
    }
}
