namespace Game;

/// <summary>
/// The buffs of one owner: a unit, the battle or the player's hand. Answers what they add up to (Values), tells them what happens
/// (Events) and counts their time down (Update).
/// </summary>
public sealed partial class BuffController
{
    // In the order in which they came, which is also the order of every sum and every call.
    private readonly List<BuffBase> m_buffs = [];
    private BuffsByAbility m_byAbility;
    private readonly BuffTargetType m_targetType;
    private readonly bool m_listensToEvents;

    private UnitAttributes? m_ownerUnit;
    private SceneObject? m_ownerTransform;
    private ElementalTowerElement m_currentElement = ElementalTowerElement.Empty;
    private Action<BuffBase>? _onDebuffNotifyShow;
    private Action<BuffBase>? _onDebuffNotifyHide;

    /// <param name="listenToEvents">Then <see cref="RemoveEventList"/> must be called when the owner goes.</param>
    public BuffController(BuffTargetType targetType, bool listenToEvents)
    {
        m_targetType = targetType;
        m_byAbility = new BuffsByAbility(m_buffs);
        m_listensToEvents = listenToEvents;
        ReactivateEvents();
    }

    /// <summary>What the bar of running buffs shows has changed.</summary>
    public event Action? BuffHudChanged;

    /// <summary>The kind of the tower that owns this controller.</summary>
    public TowerType TowerType { get; set; }

    /// <summary>What makes the player's side stronger passes by the towers that are not his.</summary>
    public bool TakesBoosts => m_targetType != BuffTargetType.Tower || TowerType.IsPlayers();

    public void SetUnit(UnitAttributes? unit) => m_ownerUnit = unit;

    public void SetOwnerTransform(SceneObject? transform)
    {
        m_ownerTransform = transform;
        foreach (var buff in m_buffs.ToArray())
        {
            buff.SetOwnerTransform(transform);
        }
    }

    public void SetDebuffNotifyShowCallback(Action<BuffBase>? callback) => _onDebuffNotifyShow = callback;

    public void SetDebuffNotifyHideCallback(Action<BuffBase>? callback) => _onDebuffNotifyHide = callback;

    /// <summary>Keeps the buff, unless one of its kind takes it in.</summary>
    public void AddBuff(BuffBase? buff)
    {
        if (buff == null)
        {
            return;
        }
        // A hero who gets more health has it at once.
        var healed = buff is HealthBoostBuff or HealthBaseBuff && m_targetType == BuffTargetType.Role ? m_ownerUnit : null;
        var healthBefore = healed?.MaxHealthBig ?? BigNumber.Zero;

        var absorber = buff.EffectType == BuffEffectType.ExtraEffect ? FindAbsorber(buff) : null;
        if (absorber == null)
        {
            m_buffs.Add(buff);
            m_byAbility.Forget();
        }
        if (buff.EffectType == BuffEffectType.Debuff)
        {
            _onDebuffNotifyShow?.Invoke(buff);
        }
        if (m_ownerTransform.IsAlive())
        {
            buff.SetOwnerTransform(m_ownerTransform);
        }
        if (absorber != null)
        {
            RaiseHudChangedFor(absorber);
            return;
        }
        (buff as IElementalistElementSwitch)?.SetInitialElement(m_currentElement);
        if (buff is IBuffHud)
        {
            buff.HudChanged -= OnHudBuffChanged;
            buff.HudChanged += OnHudBuffChanged;
            BuffHudChanged?.Invoke();
        }
        healed?.Heal((healed.MaxHealthBig - healthBefore).FloorNormal());
    }

    /// <summary>Removes this buff or else the first that is the same.</summary>
    /// <param name="triggerStunImmunity">A stun that ends makes immune for a while.</param>
    public void RemoveBuff(BuffBase? other, bool triggerStunImmunity)
    {
        var index = other == null ? -1 : m_buffs.IndexOf(other);
        for (var i = 0; index < 0 && i < m_buffs.Count; i++)
        {
            index = m_buffs[i].IsSame(other) ? i : -1;
        }
        if (index < 0)
        {
            return;
        }
        var buff = m_buffs[index];
        TakeOut(index);
        RaiseHudChangedFor(buff);
        if (triggerStunImmunity && buff is StunDebuff { ImmunityDuration: > 0 } stun && !GetIsStun())
        {
            AddStunImmunity(stun.ImmunityDuration, stun.Priority);
        }
    }

    /// <summary>Removes all that fit, the youngest first. Stuns leave no immunity.</summary>
    public void RemoveBuffs(Predicate<BuffBase>? predicate)
    {
        if (predicate == null)
        {
            return;
        }
        var wasShown = false;
        for (var i = m_buffs.Count - 1; i >= 0; i--)
        {
            // A buff that goes may have taken others with it.
            if (i < m_buffs.Count && predicate(m_buffs[i]))
            {
                wasShown |= m_buffs[i] is IBuffHud;
                TakeOut(i);
            }
        }
        if (wasShown)
        {
            BuffHudChanged?.Invoke();
        }
    }

    /// <summary>The owner goes, and what his buffs have given to others goes with him.</summary>
    public void TakeBackGifts()
    {
        foreach (var giver in Calls<IGiver>())
        {
            giver.TakeBackAll();
        }
    }

    /// <summary>Removes everything and forgets the owner. Events go on being heard.</summary>
    public void Clear()
    {
        BuffBase[] removed = [.. m_buffs];
        m_buffs.Clear();
        m_byAbility.Forget();
        m_ownerUnit = null;
        foreach (var buff in removed)
        {
            buff.HudChanged -= OnHudBuffChanged;
            LetGo(buff);
        }
        if (Array.Exists(removed, static buff => buff is IBuffHud))
        {
            BuffHudChanged?.Invoke();
        }
    }

    /// <summary>Takes a card of the player's hand, which works while it is here.</summary>
    public void AddBuffCard(BuffBase buff)
    {
        m_buffs.Add(buff);
        m_byAbility.Forget();
        (buff as ICardBuff)?.OnAddedToCardList();
    }

    public void RemoveBuffCard(BuffBase buff)
    {
        if (m_buffs.Remove(buff))
        {
            m_byAbility.Forget();
        }
        (buff as ICardBuff)?.OnCardUsed();
    }

    /// <summary>The buffs that can do T, in their order.</summary>
    public BuffList<T> With<T>() where T : class => m_byAbility.Get<T>();

    public bool ContainsBuffReference(BuffBase? target) => target != null && m_buffs.Contains(target);

    public T? FindBuff<T>(Predicate<T>? predicate = null) where T : class
    {
        foreach (var buff in With<T>())
        {
            if (predicate?.Invoke(buff) != false)
            {
                return buff;
            }
        }
        return null;
    }

    public T? FindBuffBySourceId<T>(int sourceId) where T : BuffBase
    {
        foreach (var buff in With<T>())
        {
            if (buff.SourceID == sourceId)
            {
                return buff;
            }
        }
        return null;
    }

    public List<BuffBase> GetBuffs() => [.. m_buffs];

    /// <summary>Those that are meant for the hero, towers or monsters.</summary>
    public List<BuffBase> GetBuffs(BuffTargetType type)
    {
        if (type > (BuffTargetType.RoleAndTower | BuffTargetType.Enemy))
        {
            ZyLog.LogError(LogModule.Battle, "get buffs error,type not role|tower|enemy");
            return [];
        }
        return m_buffs.FindAll(buff => buff.IsMeantFor(type));
    }

    public List<BuffBase> GetBuffs(BuffEffectType effectType) => m_buffs.FindAll(buff => buff.EffectType == effectType);

    /// <summary>Those that a tower of this kind would get.</summary>
    public List<BuffBase> GetBuffs(TowerType towerType) => m_buffs.FindAll(buff => buff.TargetType switch
    {
        BuffTargetType.Tower => buff.GetTowerType() == towerType,
        var target => target == BuffTargetType.AllTower || target.HasFlag(BuffTargetType.Tower),
    });

    public void GetHudBuffs(List<BuffBase> results)
    {
        foreach (var shown in With<IBuffHud>())
        {
            if (shown.ShowInHud && shown is BuffBase { IsExpired: false } buff)
            {
                results.Add(buff);
            }
        }
    }

    /// <summary>How many different states its owner is in.</summary>
    public int CountActiveAbnormalStates()
    {
        var states = 0u;
        foreach (var buff in m_buffs)
        {
            if (!buff.IsExpired && buff.AbnormalState != AbnormalState.None)
            {
                states |= 1u << (int)buff.AbnormalState;
            }
        }
        return System.Numerics.BitOperations.PopCount(states);
    }

    public bool IsInState(AbnormalState state)
    {
        foreach (var buff in m_buffs)
        {
            if (buff.AbnormalState == state)
            {
                return true;
            }
        }
        return false;
    }

    public void SwitchElement(ElementalTowerElement element)
    {
        m_currentElement = element;
        foreach (var buff in With<IElementalistElementSwitch>())
        {
            buff.SwitchElement(element);
        }
    }

    private BuffBase? FindAbsorber(BuffBase buff)
    {
        foreach (var stored in m_buffs)
        {
            if (stored.GetType() == buff.GetType() && stored.Merge(buff))
            {
                return stored;
            }
        }
        return null;
    }

    private void TakeOut(int index)
    {
        var buff = m_buffs[index];
        m_buffs.RemoveAt(index);
        m_byAbility.Forget();
        if (buff is IBuffHud)
        {
            buff.HudChanged -= OnHudBuffChanged;
        }
        LetGo(buff);
        if (buff.EffectType == BuffEffectType.Debuff)
        {
            _onDebuffNotifyHide?.Invoke(buff);
        }
        Keep(buff);
    }

    private static void LetGo(BuffBase buff)
    {
        buff.OnRemove();
        (buff as IGiver)?.TakeBackAll();
    }

    private void RaiseHudChangedFor(BuffBase buff)
    {
        if (buff is IBuffHud)
        {
            BuffHudChanged?.Invoke();
        }
    }

    private void OnHudBuffChanged(BuffBase buff)
    {
        if (m_buffs.Contains(buff))
        {
            BuffHudChanged?.Invoke();
        }
    }
}
