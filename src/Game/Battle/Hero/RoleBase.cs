/*
 * Carries the hero's life on the board, from Init through damage and death to Revive. Created
 * finds his parts and subscribes to events, Init hands over the bar and the numbers, and both Init
 * and Revive call Appear, which wipes what is left of the life before. TakeDamage leads to Die,
 * which sends Game_Role_Die; RoleManager listens to that and calls Revive later. Damage, healing
 * and fighting read m_unit, so Init must come before them.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// The hero on the board: he appears, runs where the player leads him, shoots at what is near, is hurt, falls and comes back. Moving,
/// fighting and getting out of tight places have files of their own.
/// </summary>
public partial class RoleBase : Component, IDamageable
{
    private const int HeroBarStyle = 1;
    private const float PickupInterval = 0.2f;
    private const int FirstDirection = 2;

    private static readonly Vector2 m_hpOffset = new(0, 1.5f);
    private static readonly Vector2 s_textOffset = new(0, 0.5f);

    [Authored] private SceneObject m_body;
    [Authored] private RangeRing m_range;
    [Authored] private RangeRing m_reach;
    [Authored] private float PickupRadius = 10;

    /// <summary>What his fall does to the monsters.</summary>
    [Authored] private EventRoleDieAction m_roleDieAction;

    protected UnitAttributes m_unit;

    /// <summary>
    /// Holds his subscriptions so that OnDestroyed can end them together.
    /// </summary>
    private readonly EventManager.EventHandlerList m_eventList = [];
    private readonly Dictionary<EventRoleDieAction, int> m_roleDieActionArg = [];
    private readonly List<Collider> m_pickups = [];
    private float _pickupTimer;

    protected HpProgress? m_hpProgress { get; private set; }

    /// <summary>
    /// Stays true for a ghost too, until Appear clears it.
    /// </summary>
    public bool IsDeathState { get; private set; }

    public UnitAttributes GetUnit() => m_unit;

    /// <summary>He is beaten and walks on as a soul.</summary>
    public virtual bool IsSoulState => false;

    public virtual bool ShouldCreateCorpseOnDeath => true;

    protected virtual bool CanAttack => !IsDeathState;

    protected virtual bool CanTakeDamage => !IsDeathState;

    public void Init(HpProgress hpProgress, UnitAttributes unit)
    {
        m_hpProgress = hpProgress;
        // Set before ShowAura and Appear, which read buffs and health from it.
        m_unit = unit;
        unit.SetName(UnitType.Hero.ToString());
        m_reach.Show(PickupRadius);
        ShowAura();
        Appear();
        SetRoleDirection(FirstDirection);
    }

    /// <summary>
    /// The unit must have its health back already, as Update stops early for a dead one.
    /// OnExitDeathState comes before Appear: with the ghost's flag still set, the tower check at
    /// the end of Appear would let him stand inside a tower.
    /// </summary>
    public void Revive(UnitAttributes unit)
    {
        m_unit = unit;
        Object.SetActive(true);
        OnExitDeathState();
        Appear();
        SetRoleDirection(m_lastRoleDirection);
    }

    public void TakeDamage(UnitAttributes? attacker, DamageStruct damage)
    {
        if (!CanTakeDamage)
        {
            return;
        }
        // ApplyDamage gets this one by reference, while the floating text below shows the damage
        // as it came in.
        var applied = damage;
        m_unit.ApplyDamage(attacker, ref applied);
        ShowHealth();
        var place = Object.WorldPosition;
        EventManager.sendEvent(EventName.Game_Role_Damaged, place);
        EffectTextManager.Instance.ShowCommonDamageEffect(place + s_textOffset, damage);
        // The last blow leads to Die alone, without the hurt animation and Game_Role_Injured.
        if (m_unit.IsDead())
        {
            Die();
            return;
        }
        m_animator?.Play("hurt");
        EventManager.sendEvent(EventName.Game_Role_Injured);
    }

    /// <summary>For heroes who do not simply lie down.</summary>
    protected virtual bool TryEnterCustomDeathState() => false;

    protected virtual void OnExitDeathState()
    {
    }

    protected void ShowHealth()
    {
        m_hpProgress?.SetVisible(true);
        RefreshHealth();
    }

    protected override void Created()
    {
        m_bodyRenderer = m_body.Get<SpriteRenderer>() ?? m_body.GetBelow<SpriteRenderer>()!;
        m_animator = m_body.GetBelow<Animator>();
        // A finished tower may shut him in. It can also change the cell below him while he stands
        // still, so the drawing order is forced too.
        EventManager.addEvent<int, Vector2, int>(EventName.Tower_Build_Complete, (_, _, _) => EscapeAndSort(), m_eventList);
        // RoleManager sends this after Revive, whose Appear checks only for blocked spots; the
        // search for an enclosure follows here.
        EventManager.addEvent(EventName.Game_Role_Resurrection, TryEscapeFromCurrentPosition, m_eventList);
        EventManager.addEvent<BuffBase>(EventName.Game_Buff_Activate_Effect, _ => RefreshHealth(), m_eventList);
        EventManager.addEvent<float>(EventName.Game_On_Health_Potion_Picked, DrinkPotion, m_eventList);
        EventManager.addEvent<float>(EventName.Game_Role_HealthRecovery, Recover, m_eventList);
        EventManager.addEvent(EventName.Debug_Print_Role_Info, () => ZyLog.LogError(LogModule.Battle, m_unit), m_eventList);
    }

    protected override void Update()
    {
        // Bar and sway come before the check below, so they go on for a hero who is dead or has no
        // numbers yet. A ghost passes that check, since he was healed when he became one.
        m_hpProgress?.UpdatePosition(Object.WorldPosition + m_hpOffset);
        Sway();
        // Before a battle gives him his numbers, he only stands there.
        if (m_unit is null || m_unit.IsDead())
        {
            return;
        }
        var step = Clock.Step;
        m_unit.Update(step);
        m_animator?.Set("IsWalking", Move(step));
        UpdateBodySortingOrder();
        CollectPickups(step);
        Fight(step);
    }

    protected override void OnDestroyed()
    {
        m_hpProgress?.ObjectReuse();
        // With null here, later calls on the bar do nothing once it is given back.
        m_hpProgress = null;
        m_eventList.RemoveAll();
    }

    private void Appear()
    {
        IsDeathState = false;
        StopSlide();
        m_recoil.Stop();
        // Update does not reach the volleys while he is dead, so some from before his fall may
        // still be waiting.
        m_volleys.Clear();
        // He waits a full interval before his first attack.
        m_lastAttackTime = 0;
        if (m_hpProgress != null)
        {
            m_hpProgress.Init(m_unit.MaxHealthBig, m_unit.CurHealthBig, HeroBarStyle);
            m_hpProgress.SetVisible(true);
            SendHealth();
        }
        // Also replaces the ghost's pictures after a revival. Hero 3 looking up gets Role_3_5.
        LoadPictures("Role_" + RoleManager.Instance.m_heroId + "_", LivingPictures);
        ForceUpdateBodySortingOrder();
        TryEscapeFromTowerBlock();
    }

    private void Die()
    {
        m_hpProgress?.SetVisible(false);
        // Set before the event goes out. The soul state is chosen before it too, because
        // RoleManager's handler reads ShouldCreateCorpseOnDeath.
        IsDeathState = true;
        m_recoil.Stop();
        StopSlide();
        if (!TryEnterCustomDeathState())
        {
            Object.SetActive(false);
        }
        EventManager.sendEvent(EventName.Game_Role_Die, m_roleDieAction, m_roleDieActionArg);
        m_unit.ClearRoleDeathRuntimeEffects();
    }

    private void CollectPickups(float step)
    {
        _pickupTimer += step;
        if (_pickupTimer < PickupInterval)
        {
            return;
        }
        // What runs over the interval is dropped: with steps of 0.016 the search comes at 0.208,
        // on every 13th frame.
        _pickupTimer = 0;
        m_pickups.Clear();
        World.Colliders.Find(Shape.Circle(Object.WorldPosition, PickupRadius), GameData.PickupMask, m_pickups);
        foreach (var pickup in m_pickups)
        {
            pickup.Get<PickupItemBase>()?.OnPickup(m_unit);
        }
    }

    private void DrinkPotion(float part)
    {
        // He may have fallen while it flew to him.
        if (m_unit.IsDead())
        {
            return;
        }
        var healed = m_unit.HealByPercent(part);
        RefreshHealth();
        if (healed > 0)
        {
            EffectTextManager.Instance.ShowCommonDamageEffect(Object.WorldPosition + s_textOffset, healed);
        }
    }

    private void Recover(float part)
    {
        // Modifiers of 0.5 turn a part of 0.02 into 0.03.
        m_unit.HealByPercent(part * (1 + m_unit.GetBuffController().GetHealthRecoveryModifiers()));
        RefreshHealth();
    }

    private void RefreshHealth()
    {
        m_hpProgress?.UpdateMax(m_unit.MaxHealthBig);
        m_hpProgress?.UpdateProgress(m_unit.CurHealthBig);
        // Sent even when there is no bar.
        SendHealth();
    }

    private void SendHealth() => EventManager.sendEvent(EventName.Game_Role_Health_Changed, m_unit.HealthRatio);
}
