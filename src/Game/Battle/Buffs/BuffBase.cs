using System.Collections.Concurrent;

namespace Game;

/// <summary>
/// Anything that changes a fighter or the battle for a while or for good: boosts, debuffs, curse cards. What a kind can do it says by
/// the interfaces in Abilities; controllers find it by them.
/// </summary>
public abstract partial class BuffBase
{
    private static readonly ConcurrentDictionary<Type, bool> s_updated = new();
    private static int s_nextRuntimeID;

    /// <summary>The values that the description speaks of, in the order of the row.</summary>
    protected float[] m_extra = [];

    protected string m_explain = "";
    protected TowerType m_towerType;
    protected SceneObject? m_ownerTransform;

    private float[]? m_dynamicParams;
    private int m_weight;
    private int m_applyMaxCount;
    private int m_applyCount;
    private int m_selectCount;

    /// <summary>For objects that only make others of their kind, see <see cref="IBuffFactory{T}"/>.</summary>
    protected BuffBase() => Duration = -1;

    protected BuffBase(string explain, BuffTargetType targetType, float[] floats)
        : this()
    {
        (m_explain, m_extra, TargetType) = (explain, floats, targetType);
        RuntimeID = s_nextRuntimeID++;
        Init();
    }

    /// <summary>What the bar of running buffs shows of this one has changed.</summary>
    public event Action<BuffBase>? HudChanged;

    public abstract BuffEffectType EffectType { get; }

    public BuffTargetType TargetType { get; protected set; }

    public ModifierSourceGroup SourceGroup { get; private set; }

    public ModifierBucketKeyType ModifierBucketKey { get; private set; }

    /// <summary>Tells this buff from all others since the program's start.</summary>
    public int RuntimeID { get; private set; }

    /// <summary>As a rule the runtime id of the buff that made this one; 0 for none.</summary>
    public int SourceID { get; private set; }

    /// <summary>The row it was made from.</summary>
    public BuffCSVID CsvID { get; private set; }

    /// <summary>Seconds left; -1 lasts for good.</summary>
    public float Duration { get; private set; }

    public bool IsDurationBuff { get; private set; }

    /// <summary>Whether it runs out, may be told to while it is in force, or does something in <see cref="Update"/>.</summary>
    internal bool ChangesWithTime => IsDurationBuff || this is IPassingState
        || s_updated.GetOrAdd(GetType(), static type => type.GetMethod(nameof(Update))!.DeclaringType != typeof(BuffBase));

    public bool IsExpired => IsDurationBuff && Duration <= 0;

    public AbnormalState AbnormalState { get; private set; }

    /// <summary>The ranks of monsters that it is for.</summary>
    public EnemyType EnemyType { get; private set; }

    public void SetExplain(string explain) => m_explain = explain;

    public virtual void SetOwnerTransform(SceneObject? transform) => m_ownerTransform = transform;

    public void SetTowerType(TowerType towerType) => m_towerType = towerType;

    public TowerType GetTowerType() => m_towerType;

    public void SetEnemyType(EnemyType enemyType) => EnemyType = enemyType;

    public void SetWeight(int weight) => m_weight = weight;

    public int GetWeight() => m_weight;

    public void SetBuffCsvID(int id) => CsvID = (BuffCSVID)id;

    public void SetSourceBuffID(int id) => SourceID = id;

    public void SetApplyMaxCount(int count) => m_applyMaxCount = count;

    public int GetSelectCount() => m_selectCount;

    public bool IsApply() => m_applyCount > 0;

    /// <summary>Keeps the array itself.</summary>
    public void SetDynamicParams(float[] values) => m_dynamicParams = values;

    public float[] GetExtra() => [.. m_extra];

    /// <summary>What the factory was given, to make a copy from.</summary>
    public float[]? GetDynamicParams() => m_dynamicParams == null ? null : [.. m_dynamicParams];

    /// <summary>The first grouping holds.</summary>
    public void SetSourceGroup(ModifierSourceGroup group, ModifierBucketKeyType bucket = ModifierBucketKeyType.None)
    {
        if (SourceGroup != ModifierSourceGroup.None)
        {
            return;
        }
        SourceGroup = group;
        if (bucket != ModifierBucketKeyType.None)
        {
            ModifierBucketKey = bucket;
        }
    }

    public void OverrideSourceGroup(ModifierSourceGroup group, ModifierBucketKeyType bucket = ModifierBucketKeyType.None) =>
        (SourceGroup, ModifierBucketKey) = (group, bucket);

    /// <summary>Takes over the state of another buff; the counts stay its own.</summary>
    public void Copy(BuffBase? source)
    {
        if (source == null)
        {
            return;
        }
        (TargetType, AbnormalState, EnemyType) = (source.TargetType, source.AbnormalState, source.EnemyType);
        (SourceGroup, ModifierBucketKey, SourceID) = (source.SourceGroup, source.ModifierBucketKey, source.SourceID);
        (m_towerType, m_extra, m_explain) = (source.m_towerType, source.GetExtra(), source.m_explain);
        SetDuration(source.Duration);
    }

    /// <param name="unit">The hero, a tower or a monster.</param>
    public bool IsMeantFor(BuffTargetType unit) =>
        (TargetType & unit) != 0 || (unit == BuffTargetType.Tower && TargetType == BuffTargetType.AllTower);

    /// <summary>The same effect from the same source, though perhaps another object.</summary>
    public bool IsSame(BuffBase? other)
    {
        if (other == null || other.GetType() != GetType())
        {
            return false;
        }
        return (SourceID == 0 || other.SourceID == 0 || SourceID == other.SourceID) && IsSameKey(other);
    }

    public virtual void Update(float deltaTime)
    {
        if (deltaTime <= 0 || !IsDurationBuff)
        {
            return;
        }
        Duration = Math.Max(Duration - deltaTime, 0);
        if (Duration == 0)
        {
            OnDurationExpired();
        }
    }

    /// <summary>May it still be offered?</summary>
    public virtual bool IsCanEffective() => m_weight != 0 && (m_applyMaxCount <= 0 || m_selectCount < m_applyMaxCount);

    public virtual void OnApply() => m_applyCount++;

    public virtual void OnSelect()
    {
        m_selectCount++;
        ZyLog.Log(LogModule.Tmp, $"buff {CsvID} type {m_towerType} targetType {TargetType} 设置选择次数{m_selectCount}", "red");
    }

    /// <summary>From now on it counts as another buff, so that it can come into force again: what it did to others before is no longer its own.</summary>
    public void Renew() => RuntimeID = s_nextRuntimeID++;

    /// <summary>It has left its controller.</summary>
    public virtual void OnRemove()
    {
    }

    /// <summary>True when this buff has taken the other one in, which then is not kept.</summary>
    public virtual bool Merge(BuffBase other) => false;

    /// <summary>Runs once, when a buff of this kind has been made.</summary>
    protected virtual void Init()
    {
    }

    protected virtual void OnDurationExpired()
    {
    }

    protected virtual bool IsSameKey(BuffBase other) => m_extra.AsSpan().SequenceEqual(other.m_extra);

    protected static float NormalizePercent(float percent) => percent / 100;

    /// <summary>For kinds that do without some of their values.</summary>
    protected static float ValueAt(float[] values, int index, float absent = 0) => index < values.Length ? values[index] : absent;

    protected static bool RandomProc(float chance)
    {
        if (chance > 1)
        {
            ZyLog.LogError(LogModule.Battle, $"buff random proc is err {chance}");
        }
        return Chance.Rules.Happens(chance);
    }

    /// <summary>Lets one roll stand for two chances. When that would be surer than sure, both go on rolling, and both may succeed.</summary>
    protected static bool Join(ref float chance, float other)
    {
        const float Rounding = 0.0001f;
        if (chance + other > 1 + Rounding)
        {
            return false;
        }
        chance = Math.Min(chance + other, 1);
        return true;
    }

    /// <summary>Into the player's hand: a kind of tower, an item, or what <see cref="Hand"/> understands below 0.</summary>
    protected static void BringCards(int card, int count)
    {
        for (var i = 0; i < count; i++)
        {
            EventManager.sendEvent(EventName.Buff_AddCard, card);
        }
    }

    /// <summary>Whom hits can do something to.</summary>
    protected static bool IsLivingMonster(UnitAttributes target) => target.Type == UnitType.Enemy && !target.IsDead();

    /// <summary>0 or less lasts for good.</summary>
    protected void SetDuration(float duration) => (IsDurationBuff, Duration) = duration > 0 ? (true, duration) : (false, -1);

    protected void SetAbnormalState(AbnormalState state) => AbnormalState = state;

    protected void NotifyHudChanged() => HudChanged?.Invoke(this);
}
