namespace Game;

/// <summary>
/// Everything that is counted about one fighter. This file is its life: how it is put together, what happens to it each frame, what
/// it has done so far.
/// </summary>
public sealed partial class UnitAttributes
{
    /// <summary>What each level of a tower above the first adds to its attack.</summary>
    private const float AttackPerTowerLevel = 0.5f;

    /// <summary>Its own buffs, which make it stronger and act when it fights.</summary>
    public BuffController m_buff;

    /// <summary>What others have done to it.</summary>
    public BuffController m_debuff;

    public UnitStats m_baseStats;
    public BonusStats m_bonusStats;

    private string m_name = "";

    /// <summary>A count has changed: which one, from what, to what.</summary>
    public event Action<UnitStatType, BigNumber, BigNumber>? OnStatChanged;

    public UnitType Type { get; private set; }

    /// <summary>Added to the factor of its attack: towers grow with the account, monsters keep the 1.</summary>
    public float AccountLevelModifier { get; private set; } = 1;

    /// <summary>The object on the board, if it has one.</summary>
    public SceneObject? OwnerTransform { get; private set; }

    /// <summary>Damage that others felt, shields included.</summary>
    public BigNumber TotalDamageDealt { get; set => Change(UnitStatType.TotalDamageDealt, ref field, value); }

    public BigNumber TotalDamageTaken { get; set => Change(UnitStatType.TotalDamageTaken, ref field, value); }

    public int CriticalHits { get; set => Change(UnitStatType.CriticalHits, ref field, value); }

    public int AttacksMade { get; set => Change(UnitStatType.AttacksMade, ref field, value); }

    public int KillNumber { get; set => Change(UnitStatType.KillNumber, ref field, value); }

    /// <summary>Makes the controller of its own buffs, or empties the one it has, which goes on as it is.</summary>
    public BuffController EnsureBuffController(BuffTargetType targetType, bool listenToEvents) =>
        m_buff = Ensure(m_buff, targetType, listenToEvents);

    public BuffController EnsureDebuffController(BuffTargetType targetType, bool listenToEvents) =>
        m_debuff = Ensure(m_debuff, targetType, listenToEvents);

    public BuffController GetBuffController() => m_buff;

    public BuffController GetDebuffController() => m_debuff;

    public UnitStats GetBaseStats() => m_baseStats;

    public void SetBaseStats(UnitStats stats) => m_baseStats = stats;

    public void SetBonusStats(BonusStats stats) => m_bonusStats = stats;

    public void SetOwnerTransform(SceneObject? transform)
    {
        OwnerTransform = transform;
        m_buff?.SetOwnerTransform(transform);
        m_debuff?.SetOwnerTransform(transform);
    }

    public void SetType(UnitType unitType) => Type = unitType;

    public void SetTowerType(TowerType type) => m_buff.TowerType = m_debuff.TowerType = type;

    public void SetAccountLevelModifier(int accountLevel) => AccountLevelModifier = accountLevel * 0.01f;

    public void SetName(string name) => m_name = name;

    /// <summary>A tower has reached this level of the battle.</summary>
    public void UpLevel(int level) => m_bonusStats.AttackModifier = (level - 1) * AttackPerTowerLevel;

    public void SetDebuffNotifyShowCallback(Action<BuffBase>? callback) => m_debuff.SetDebuffNotifyShowCallback(callback);

    public void SetDebuffNotifyHideCallback(Action<BuffBase>? callback) => m_debuff.SetDebuffNotifyHideCallback(callback);

    public void AddBuff(BuffBase buff) => m_buff.AddBuff(buff);

    public void AddDebuff(BuffBase debuff) => m_debuff.AddBuff(debuff);

    public void RemoveBuff(BuffBase buff) => m_buff.RemoveBuff(buff, triggerStunImmunity: true);

    public void RemoveDebuff(BuffBase buff) => m_debuff.RemoveBuff(buff, triggerStunImmunity: true);

    /// <summary>Once a frame.</summary>
    public void Update(float deltaTime)
    {
        UpdateShields(deltaTime);
        m_buff?.Update(deltaTime);
        m_debuff?.Update(deltaTime);
    }

    /// <summary>It begins an attack.</summary>
    public void OnAttack(UnitAttributes attacker) => m_buff.OnAttack(attacker);

    /// <summary>Its hit is about to land; its buffs may change it.</summary>
    public void OnHit(UnitAttributes attacker, UnitAttributes defender, ref DamageStruct damage) =>
        m_buff.OnHit(attacker, defender, ref damage);

    /// <summary>One attack has hit all these.</summary>
    public void OnAoeHit(UnitAttributes source, List<UnitAttributes> targets) => m_buff.OnAoeHit(source, targets);

    public void OnKill(UnitAttributes attacker, UnitAttributes death) => m_buff.OnKill(attacker, death);

    public void OnDeath() => m_buff?.TriggerOnDeath(this);

    /// <summary>The hero falls: what lasts for a while ends, his boosts stay.</summary>
    public void ClearRoleDeathRuntimeEffects()
    {
        ClearShields();
        m_debuff.RemoveBuffs(static _ => true);
        m_buff.RemoveBuffs(static buff => buff.IsDurationBuff);
    }

    /// <summary>It leaves the battle. Its controllers must not hear of anything any more.</summary>
    public void RemoveEventList()
    {
        m_buff?.RemoveEventList();
        m_debuff?.RemoveEventList();
    }

    /// <summary>It comes back.</summary>
    public void ReactivateEvents()
    {
        m_buff?.ReactivateEvents();
        m_debuff?.ReactivateEvents();
    }

    private BuffController Ensure(BuffController? controller, BuffTargetType targetType, bool listenToEvents)
    {
        if (controller == null)
        {
            controller = new BuffController(targetType, listenToEvents);
        }
        else
        {
            controller.Clear();
        }
        controller.SetUnit(this);
        return controller;
    }

    private void Change(UnitStatType type, ref BigNumber count, BigNumber value)
    {
        if (count != value)
        {
            (var old, count) = (count, value);
            OnStatChanged?.Invoke(type, old, value);
        }
    }

    private void Change(UnitStatType type, ref int count, int value)
    {
        if (count != value)
        {
            (var old, count) = (count, value);
            OnStatChanged?.Invoke(type, BigNumber.FromDouble(old), BigNumber.FromDouble(value));
        }
    }
}
