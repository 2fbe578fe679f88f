/*
 * Carries a pooled monster through one life after another. Created looks up the parts once per
 * copy, Init fills in everything that belongs to one life and starts the Walking state, and Update
 * then drives the body's thrusts, the unit and the state machine. The shared plan decides which
 * state follows which and calls into the walking, fighting, hurting and ending code. Two flags
 * steer it: m_isInit holds from Init until the copy goes back, IsActing ends sooner if it reaches
 * the Dewstone.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// A monster on the board: it appears, walks to the Dewstone, stops to fight the hero, is hurt, and ends. Each of these has a file of
/// its own; this one holds what they share and how it appears.
/// </summary>
public partial class MonsterBase : Component, IAttackable, IDamageable
{
    private const EnemyType Leaders = EnemyType.Elite | EnemyType.Boss;
    private const float SpawnFadeInDuration = 0.2f;
    private const float HitFlashDuration = 0.26f;
    private const float LeastAttackRange = 1;
    private const float MarksAboveHead = 0.275f;

    /// <summary>Where idle copies wait.</summary>
    private static readonly Vector2 s_parking = new(99, 99);
    /// <summary>
    /// One plan serves all monsters, since its static lambdas keep nothing and get the monster
    /// passed in. The way from Hurt to Walking is open at any time, so the one to Dead has to come
    /// before it, or a beaten monster would walk on. No way leads out of Dead: only Start in the
    /// next Init leaves it.
    /// </summary>
    private static readonly StatePlan<MonsterBase, MonsterState> s_plan = new StatePlan<MonsterBase, MonsterState>()
        .Add(MonsterState.Walking, static monster => monster.EnterWalking(), static monster => monster.Walk())
        .Add(MonsterState.Attacking, null, static monster => monster.TryAttack(), static monster => monster.StopAttack())
        .Add(MonsterState.Hurt, static monster => monster.Flash())
        .Add(MonsterState.Knockback,
            static monster => monster.EnterKnockback(), static monster => monster.SlideBack(), static monster => monster.LeaveKnockback())
        .Add(MonsterState.Dead, static monster => monster.Die(), static monster => monster.Dissolve())
        .Connect(MonsterState.Walking, MonsterState.Attacking, static monster => monster.IsHeroInRange())
        .Connect(MonsterState.Attacking, MonsterState.Walking, static monster => !monster.IsHeroInRange())
        .Connect(MonsterState.Hurt, MonsterState.Dead, static monster => monster.m_unit.IsDead())
        .Connect(MonsterState.Hurt, MonsterState.Walking, static _ => true)
        .Connect(MonsterState.Knockback, MonsterState.Walking, static monster => monster.m_knockback.IsOver && !monster.m_unit.IsDead())
        .Connect(MonsterState.Knockback, MonsterState.Dead, static monster => monster.m_unit.IsDead());

    /// <summary>
    /// Counts up over all copies and is not set back here, so a reused copy can be told from its
    /// former life.
    /// </summary>
    private static int s_runTimeID;

    [Authored] private SceneObject m_body;
    [Authored] private SceneObject? m_effect;
    [Authored] private Animator? m_animator;

    protected UnitAttributes m_unit;

    private readonly StateMachine<MonsterBase, MonsterState> m_states;
    private SpriteRenderer m_bodyRenderer = null!;
    private BattleSpriteWhiteFlash m_whiteFlash = null!;
    private SpriteGroupAlpha m_spriteGroupAlpha = null!;
    private AnimatorEventComponent? m_animatorEventComponent;
    private IMonsterAttackEffect? m_attackEffectHandler;
    /// <summary>
    /// ObjectReuse clears it before calling it, so it has to be set anew for each life. Init leaves
    /// it alone.
    /// </summary>
    private Action? m_OnObjectReuse;
    private CsvMonster? m_monsterConfig;
    private HpProgress? m_hpProgress;
    private DebuffView? m_debuffView;
    private Vector2 m_hpOffset;
    private int m_bulletId;
    private float m_attackRange;
    private bool m_isInit;
    private bool m_hasSentDeathEvents;

    /// <summary>
    /// Both need the instance itself, which a field initializer may not use.
    /// </summary>
    public MonsterBase() => (m_states, m_land) = (new(s_plan, this), ExecuteAttackDamage);

    public int MonsterID { get; set; }

    /// <summary>Another one each time a copy comes out of its pool.</summary>
    public int RuntimeID { get; private set; }

    public EnemyType EnemyType { get; private set; }

    public bool IsFlying { get; private set; }

    public EnemySpawnSource SpawnSource { get; private set; }

    /// <summary>The wave it came with; -1 for those that were summoned.</summary>
    public int WaveProgress { get; private set; } = -1;

    /// <summary>False before it appears, and once it stands at the Dewstone: there it waits for what the player decides.</summary>
    protected bool IsActing { get; private set; }

    private bool IsLeader => (EnemyType & Leaders) != 0;

    private float Now => (float)Clock.Time;

    /// <summary>Those at the Dewstone are not dead, idle copies are.</summary>
    public bool IsDead() => !m_isInit || m_unit.IsDead() || !Object.IsActive;

    /// <summary>The living monster that somebody has touched.</summary>
    public static MonsterBase? AliveAt(Collider collider) => collider.Owner is MonsterBase monster && !monster.IsDead() ? monster : null;

    public UnitAttributes GetUnit() => m_unit;

    /// <summary>
    /// There is no unit before the first Init, and the answer is null then.
    /// </summary>
    public BuffController? GetDebuffController() => m_unit?.GetDebuffController();

    /// <summary>
    /// Init sets the source back to Wave and the progress to -1, so both setters have to be called
    /// after it.
    /// </summary>
    public void SetSpawnSource(EnemySpawnSource source) => SpawnSource = source;

    public void SetWaveProgress(int progress) => WaveProgress = progress;

    public void SetObjectReuseAction(Action reuse) => m_OnObjectReuse = reuse;

    /// <summary>Lets a pooled copy appear.</summary>
    public void Init(Vector2 point, HpProgress hpProgress, DebuffView debuffView, UnitAttributes unit, EnemyType enemyType, bool isFlying, int bulletId)
    {
        RuntimeID = s_runTimeID++;
        (WaveProgress, SpawnSource) = (-1, EnemySpawnSource.Wave);
        m_unit = unit;
        m_unit.SetName(Name);
        (EnemyType, IsFlying, m_bulletId) = (enemyType, isFlying, bulletId);
        // A unit with a range of 0 still strikes from 1 away; a range of 3.5 stays as it is.
        m_attackRange = Math.Max(unit.ProjectileRange, LeastAttackRange);
        m_monsterConfig = CsvConfigManager.GetConfig<CsvMonster>(MonsterID);
        Object.Position = point;
        m_hpProgress = hpProgress;
        hpProgress.Init(unit.MaxHealthBig, unit.CurHealthBig, enemyType switch { EnemyType.Boss => 3, EnemyType.Elite => 2, _ => 0 });
        // Leaders show their bar from the start, the others from their first hit.
        hpProgress.SetVisible(IsLeader);
        m_debuffView = debuffView;
        debuffView.SetVisible(false);
        unit.GetDebuffController().SetBuffDamageHandler(OnDebuffDamage);
        // Reads the field when it is called, not the view passed in here. After LetGo the field is
        // null, and a late notice does nothing.
        unit.SetDebuffNotifyHideCallback(debuff => m_debuffView?.HideDebuff(debuff.AbnormalState));
        // Has to come before the states start: EnterWalking keeps a path that it finds, and would
        // send this copy along the way of its former life.
        ForgetWay(point);
        m_lastAttackTime = 0;
        m_body.SetActive(true);
        // Needs the new RuntimeID, rank and flight from above. Number 0 is drawn at (0.35, 0)
        // beside its true place, number 1 at about (-0.26, 0.24).
        StepAside();
        m_effect?.SetActive(false);
        m_attackEffectHandler?.ResetAttackEffect();
        m_spriteGroupAlpha.FadeIn(SpawnFadeInDuration);
        m_hasSentDeathEvents = false;
        IsActing = m_isInit = true;
        m_states.Start(MonsterState.Walking);
        // Update does both as well, but until then the copy would show the order and marks of its
        // former life.
        UpdateBodyOrder();
        MoveMarks();
    }

    protected override void Created()
    {
        // AliveAt finds the monster through this owner when a collider is touched.
        foreach (var component in Object.Components)
        {
            (component as Collider)?.Owner = this;
        }
        m_bodyRenderer = m_body.Get<SpriteRenderer>() ?? m_body.GetBelow<SpriteRenderer>()!;
        // Without directions the list is empty, GetDirectionIndex answers -1, and the sprite stays
        // as it is.
        m_directionSprite = m_body.Get<TurningFigure>()?.Directions ?? [];
        // Half the figure's height in cells, plus a gap. A figure 1.2 cells tall gets its marks
        // 0.6 + 0.275 = 0.875 above its centre.
        m_hpOffset = new Vector2(0, m_body.GetBelow<Figure>()!.Size / 2 / Sprite.UnitsPerCell + MarksAboveHead);
        m_whiteFlash = m_body.Get<BattleSpriteWhiteFlash>() ?? m_body.Add<BattleSpriteWhiteFlash>();
        m_whiteFlash.Init(HitFlashDuration, endVisible: true, startProgress: 0, endProgress: 1);
        m_spriteGroupAlpha = Get<SpriteGroupAlpha>() ?? Object.Add<SpriteGroupAlpha>();
        m_attackEffectHandler = Get<IMonsterAttackEffect>();
        m_bodyAnimator = m_body.GetBelow<Animator>();
        m_animatorEventComponent = m_animator?.Get<AnimatorEventComponent>();
        if (m_animatorEventComponent != null)
        {
            m_animatorEventComponent.onAnimationEnd = OnEndingOver;
        }
    }

    protected override void Update()
    {
        if (!m_isInit)
        {
            return;
        }
        Rock();
        // The thrusts and the unit go on when it no longer acts, so one at the Dewstone still
        // finishes its movement.
        m_jolt.Update(Clock.Step);
        // Its own blows go before.
        m_lunge.Update(Clock.Step);
        m_unit.Update(Clock.Step);
        if (IsActing)
        {
            m_states.Run();
        }
        // Asked again, because the Dead state may have just sent the copy back. It is parked then,
        // and its marks are gone.
        if (m_isInit)
        {
            UpdateBodyOrder();
            MoveMarks();
        }
    }

    private void MoveMarks()
    {
        // Rest is the place beside the line that StepAside chose. Using it rather than the body's
        // position keeps the marks from shaking with each jolt.
        var place = Object.WorldPosition + m_hpOffset + m_jolt.Rest;
        m_hpProgress?.UpdatePosition(place);
        m_debuffView?.UpdatePosition(place);
    }
}
