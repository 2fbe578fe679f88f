using System.Numerics;

namespace Game;

// How it attacks: it waits, sees somebody, begins its clip, and strikes when the clip says so.
public partial class TowerBase
{
    private const string AttackClip = "OpenFire";
    private const int SoundSource = 10000;

    /// <summary>However fast a tower is, its clip takes at least this part of its time.</summary>
    private const float m_miniAttackAnimationScale = 0.3f;

    // Shared by all: what is in it holds until the next tower looks around.
    private static readonly Collider[] s_overlapBuffer = new Collider[64];

    /// <summary>What towers do all the time. An attack takes one frame; its clip runs on while they wait for the next.</summary>
    private static readonly StatePlan<TowerBase, TowerActionState> s_plan = new StatePlan<TowerBase, TowerActionState>()
        .Add(TowerActionState.Idle)
        .Add(TowerActionState.Attacking, static tower => tower.EnterAttack(), null, static tower => tower.ExitAttack())
        .Connect(TowerActionState.Idle, TowerActionState.Attacking, static tower => tower.CheckTransitionToAttacking())
        .Connect(TowerActionState.Attacking, TowerActionState.Idle, static _ => true);

    private readonly StateMachine<TowerBase, TowerActionState> m_fsm;
    private readonly List<MonsterBase> m_targets = [];
    private readonly Action m_onAttackLogic;
    private readonly Action m_onAttackEnd;
    private readonly AnimationMiddleware m_attAnimation = new() { Default = AttackClip };
    private AnimatorEventComponent? m_animatorEventComponent;
    private string m_attackSound = "";

    // Seconds since the last attack.
    private float m_lastAttackTime;

    // How often the clip's moment has come in this attack, and how often it shall.
    private int m_curAttackCount;
    private int m_maxAttackCount;
    private int m_attackSerial;

    /// <summary>Its clip still plays.</summary>
    protected bool IsAttacking => m_attAnimation.IsPlaying(AttackClip);

    protected virtual int StrikesPerAttack => m_unit.AttackRepeatCount;

    /// <summary>For those who attack whether they see somebody or not.</summary>
    protected bool IsAttackInterval() => m_lastAttackTime > m_unit.AttackInterval;

    /// <summary>Hits somebody directly, without a shot.</summary>
    public virtual void Attack(IDamageable target)
    {
        var defender = target.GetUnit();
        LogDirectAttack(defender);
        var damage = m_unit.CalculateDamage(defender, AbnormalState.None);
        m_unit.OnHit(m_unit, defender, ref damage);
        target.TakeDamage(m_unit, damage);
    }

    protected virtual bool CheckTransitionToAttacking() => m_lastAttackTime >= m_unit.AttackInterval && TargetSelector.HasAnyAliveTarget(FindAround());

    protected virtual void EnterAttack()
    {
        m_unit.OnAttack(m_unit);
        m_curAttackCount = 0;
        m_maxAttackCount = StrikesPerAttack;
        m_attackSerial++;
        LogAttackEnter();
        PlayAttackAnimation();
    }

    protected virtual void ExitAttack()
    {
        LogAttackExit();
        m_lastAttackTime = 0;
    }

    /// <summary>The moment of the clip at which it strikes. Kinds call this first and then hit or shoot.</summary>
    protected virtual void OnAttackLogic()
    {
        LogAttackLogic();
        m_curAttackCount++;
        if (m_maxAttackCount > 1)
        {
            LogAttackRepeat();
        }
        if (m_curAttackCount < m_maxAttackCount)
        {
            PlayAttackAnimation();
        }
        PlayAttackSound();
        m_looks.ShowStrike();
    }

    protected virtual void OnAttackEnd()
    {
        LogAttackEnd();
        m_looks.EndStrike();
    }

    /// <summary>Those whom it attacks now. The list is its own and holds until the next call.</summary>
    protected List<MonsterBase> SelectTargets(int maxCount)
    {
        GetTargetsFromBuffer(FindAround(), maxCount, m_targets);
        return m_targets;
    }

    protected virtual void GetTargetsFromBuffer(ReadOnlySpan<Collider> buffer, int maxCount, List<MonsterBase> targets) =>
        TargetSelector.SelectNearest(buffer, Object.WorldPosition, maxCount, targets);

    /// <param name="floats">What the kind of shot takes beside its row.</param>
    protected void FireAtTarget(MonsterBase enemy, Vector2 origin, int bulletId, ReadOnlySpan<float> floats = default)
    {
        LogFire(enemy, origin, bulletId);
        BulletManager.Instance.OpenFire(origin, enemy.Object.WorldPosition, bulletId, m_unit, enemy.Object, floats);
    }

    /// <summary>Lets the shot of its row work at a place, whoever is there.</summary>
    protected void FireAtPlace(Vector2 place) => BulletManager.Instance.OpenFire(place, place, m_towerData.BulletId, m_unit);

    protected void PlayAttackAnimation()
    {
        RefreshAttackAnimationSpeed();
        LogPlayAttackAnimation();
        m_attAnimation.PlayDefault();
    }

    // The body of its level plays the attacks and tells when they strike.
    private void BindClips()
    {
        m_animatorEventComponent?.ClearEvent();
        var animator = Body.GetBelow<Animator>()!;
        m_attAnimation.Change(animator);
        m_animatorEventComponent = animator.Get<AnimatorEventComponent>()!;
        m_animatorEventComponent.onTowerAttackLogic = m_onAttackLogic;
        m_animatorEventComponent.onTowerAttackEnd = m_onAttackEnd;
        LogAnimEventBound(animator);
        m_attackSound = m_towerData.SoundName.Length > 0 ? "sound_atk_" + m_towerData.SoundName : "";
    }

    /// <summary>A tower that is faster than its row says also moves faster.</summary>
    private void RefreshAttackAnimationSpeed()
    {
        if (m_towerData.AttackInterval > 0)
        {
            var speed = Math.Min(m_unit.AttackSpeed * m_towerData.AttackInterval, 1 / m_miniAttackAnimationScale);
            m_attAnimation.SetSpeed(speed);
            LogAnimSpeed(speed);
        }
    }

    protected void PlayAttackSound()
    {
        if (m_attackSound.Length > 0)
        {
            AudioManager.Instance?.PlaySound(m_attackSound, m_towerIndex + SoundSource, false, true, 0);
        }
    }

    /// <summary>All within its reach, for as long as nobody else looks around.</summary>
    protected virtual ReadOnlySpan<Collider> FindAround() => FindEnemies(Shape.Circle(Object.WorldPosition, m_unit.AttackRange));

    protected ReadOnlySpan<Collider> FindEnemies(Shape area) =>
        s_overlapBuffer.AsSpan(0, World.Colliders.Find(area, GameData.EnemyGroundAndAirMask, s_overlapBuffer));
}
