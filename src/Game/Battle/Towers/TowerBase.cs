using System.Numerics;

namespace Game;

/// <summary>
/// A tower on the board. This file tells its life: it is built, grows, and is taken away; how it attacks has a file of its own. Kinds
/// override what they do differently.
/// </summary>
public partial class TowerBase : Component, IAttackable
{
    private const float SecondsBeforeFirstFlash = 0.1f;

    [Runtime] public TowerType m_towerType;
    [Runtime] public int m_towerLevel;

    /// <summary>Counts the towers of a battle from 1; never given twice.</summary>
    [Runtime] public int m_towerIndex = -1;

    [Runtime] public UnitAttributes m_unit;

    /// <summary>The row of its level. Where rows end before levels do, a copy of the last one.</summary>
    protected CsvTower m_towerData = null!;

    protected readonly EventManager.EventHandlerList m_eventList = [];

    private TowerLooks m_looks = null!;
    private bool m_isInit;

    public TowerBase() => (m_fsm, m_onAttackLogic, m_onAttackEnd) = (new(s_plan, this), OnAttackLogic, OnAttackEnd);

    /// <summary>It is on its way out: it does nothing any more, but still takes its cells.</summary>
    public bool IsDestroying { get; private set; }

    /// <summary>What it looks like at its level.</summary>
    protected SceneObject Body => m_looks.Body;

    public BuffController GetBuffController() => m_unit.GetBuffController();

    /// <summary>The id of its row, which is also that of a card for it.</summary>
    public int GetTowerID() => m_towerData.ID;

    public bool IsLevelMax() => m_towerLevel >= TowerManager.Instance.GetTowerMaxLevel(m_towerType);

    public override string ToString() => m_unit.ToString();

    public void Init(CsvTower csvTower, UnitAttributes unit, int index)
    {
        (m_towerData, m_unit, m_towerIndex) = (csvTower, unit, index);
        (m_towerType, m_towerLevel) = ((TowerType)csvTower.TowerType, csvTower.Level);
        unit.SetName($"{Name}_{index}");
        // Those who ever attack may do so at once.
        m_lastAttackTime = float.MaxValue;
        unit.GetBuffController().OnSelectGameBuff = OnSelectGameBuff;
        PutOn(FindLooks());
        m_fsm.Start(TowerActionState.Idle);
        foreach (var id in csvTower.Buffs ?? [])
        {
            unit.GetBuffController().AddBuff(BuffManager.CsvIdToBuff(id));
        }
        TowerInit();
        EventManager.addEvent<TileGridStruct>(EventName.Debug_Print_Tower_Info, Describe, m_eventList);
        LogInit();
        EventManager.sendEvent(EventName.Battle_Board_Shake, BoardShake.ShakeTier.Impact);
        m_looks.Land(csvTower.Size);
        StartRoutine(FlashSoon());
        m_isInit = true;
    }

    /// <summary>Makes it a tower of another level, higher or lower.</summary>
    public void TowerUpLevel(CsvTower data)
    {
        var oldLevel = m_towerLevel;
        (m_towerData, m_towerLevel) = (data, data.Level);
        m_unit.UpLevel(data.Level);
        BindBody();
        OnTowerUpLevel(oldLevel, data.Level, data);
        m_looks.Grow();
        PlayWhiteFlash();
    }

    public void PlayWhiteFlash() => m_looks.Flash();

    /// <summary>Lets it vanish before one's eyes.</summary>
    public void PlayActiveDestroyAnimation(TowerDestroyReason reason, Action onComplete)
    {
        IsDestroying = true;
        m_looks.Vanish(() => OnTowerDestroyDrop(reason), onComplete);
    }

    /// <summary>It leaves the board now.</summary>
    public void NotifyTowerDestroyed(TowerDestroyReason reason) => OnTowerDestroyed(reason);

    protected sealed override void Update()
    {
        if (m_isInit && !IsDestroying)
        {
            Work(Clock.Step);
        }
    }

    protected override void OnDestroyed()
    {
        m_unit?.RemoveEventList();
        m_eventList.RemoveAll();
    }

    /// <summary>What it does in each frame.</summary>
    protected virtual void Work(float seconds)
    {
        m_lastAttackTime += seconds;
        m_unit.Update(seconds);
        m_fsm.Run();
    }

    protected virtual TowerLooks FindLooks() => Object.GetBelow<TowerLooks>()!;

    /// <summary>Runs once, when everything about it is known.</summary>
    protected virtual void TowerInit()
    {
    }

    protected virtual void OnTowerUpLevel(int oldLv, int newLv, CsvTower newConfig)
    {
    }

    /// <summary>The player has picked something that makes it better.</summary>
    protected virtual void OnSelectGameBuff(BuffBase buff) => PlayWhiteFlash();

    /// <summary>The moment at which it falls apart.</summary>
    protected virtual void OnTowerDestroyDrop(TowerDestroyReason reason)
    {
    }

    protected virtual void OnTowerDestroyed(TowerDestroyReason reason)
    {
    }

    /// <summary>For kinds that have several looks.</summary>
    protected void PutOn(TowerLooks looks)
    {
        m_looks?.Object.SetActive(false);
        m_looks = looks;
        looks.Object.SetActive(true);
        BindBody();
    }

    /// <summary>Also when he is beaten: he still lies there.</summary>
    protected bool IsHeroNear(float distance) =>
        Vector2.Distance(RoleManager.Instance.GetRolePosition(UnitType.Tower), Object.WorldPosition) <= distance;

    private void BindBody()
    {
        m_looks.ShowLevel(m_towerLevel);
        BindClips();
    }

    private IEnumerator<Wait> FlashSoon()
    {
        yield return Wait.RealSeconds(SecondsBeforeFirstFlash);
        PlayWhiteFlash();
    }

    private void Describe(TileGridStruct cell)
    {
        if (cell.TowerIndex == m_towerIndex)
        {
            ZyLog.LogError(LogModule.Tower, $"tower name: {m_towerType} \n {m_unit}");
        }
    }
}
