using System.Numerics;

namespace Game;

/// <summary>
/// Something that flies, burns or strikes in a unit's name. As it is, it follows a monster and hits it; kinds change single steps.
/// This file tells its life: it is fired, aimed, lives for a while, ends and goes back to its pool. How it moves and whom it hits
/// have files of their own.
/// </summary>
public partial class BulletBase : Component, IAttackable
{
    private const float UsualLife = 7;

    /// <summary>How far a hit's sound has to be through before the next of its kind begins, so that twenty towers stay pleasant.</summary>
    private const float SoundGap = 0.4f;

    /// <summary>What its own figure shows of its end, if it has it.</summary>
    private const string EndState = "end";

    /// <summary>What is seen of it until it is over.</summary>
    [Authored] protected SceneObject? m_body;

    /// <summary>What is seen instead when it is over.</summary>
    [Authored] private SceneObject? m_effect;

    /// <summary>Heard as it hits.</summary>
    [Authored] private string m_hitSound = "";

    /// <summary>Its row in the table.</summary>
    protected CsvBullet m_config = null!;

    /// <summary>In whose name it hits.</summary>
    protected UnitAttributes m_unit = null!;

    protected Animator? m_animator;
    protected Collider? m_collider;

    /// <summary>Seconds since it was fired.</summary>
    protected float m_time;
    protected float m_timeLife;

    /// <summary>Whether its first hit ends it.</summary>
    protected bool m_autoDestroy;

    private Vector2 m_defaultSize;
    private BodyRow? m_row;
    private Action? m_OnObjectReuse;

    /// <summary>How it comes back to its pool.</summary>
    internal Action? GiveBack { private get; set; }

    /// <summary>It does nothing any more, though its last clip may still be seen.</summary>
    public bool IsDead { get; protected set; } = true;

    /// <summary>Fires a pooled copy. What the attacker can do counts as it is now, whatever changes while the shot is on its way.</summary>
    /// <param name="floats">What the kind takes beside its row.</param>
    public virtual void Init(int bulletID, UnitAttributes attacker, Vector2 startPos, ReadOnlySpan<float> floats)
    {
        (m_config, m_unit) = (CsvConfigManager.GetConfig<CsvBullet>(bulletID)!, attacker);
        m_OnObjectReuse = null;
        ReadAttackPolicy();
        m_moveSpeed = attacker.GetProjectileSpeed(m_config.MoveSpeed);
        m_projectileRange = Math.Max(m_config.ProjectileRange, 0) + attacker.ProjectileRange;
        (m_time, m_timeLife, m_movedDistance) = (0, UsualLife, 0);
        (m_target, m_targetMonster, m_direction) = (null, null, Vector2.Zero);
        m_autoDestroy = true;
        IsDead = false;
        ShowBody();
        SetScale(attacker.ProjectileSize);
        (Object.WorldPosition, Object.Rotation) = (startPos, 0);
    }

    /// <summary>Ends it at once and gives it back.</summary>
    public void Reset()
    {
        IsDead = true;
        Object.SetActive(false);
        // Now that nobody sees it, this costs nothing: else its end would be shown for a moment when it is fired again.
        ShowBody();
        (m_target, m_targetMonster) = (null, null);
        GiveBack?.Invoke();
        var told = m_OnObjectReuse;
        m_OnObjectReuse = null;
        told?.Invoke();
    }

    /// <summary>For those who keep a shot: runs once when it is over. From then on the copy is somebody else's.</summary>
    public void SetObjectReuseAction(Action action) => m_OnObjectReuse += action;

    protected override void Created()
    {
        m_animator = Object.GetBelow<Animator>();
        m_collider = Get<Collider>();
        m_row = Object.GetBelow<BodyRow>();
        foreach (var collider in Object.GetAllBelow<Collider>())
        {
            // A shot asks who is there; nobody asks for it.
            collider.SwitchedOn = false;
        }
        foreach (var clips in Object.GetAllBelow<AnimatorEventComponent>())
        {
            clips.onAnimationEnd += OnAnimationFinished;
            clips.onAttackHit += OnAttackEvent;
        }
        m_defaultSize = Object.Scale;
    }

    protected override void Update()
    {
        if (IsDead)
        {
            return;
        }
        m_time += Clock.Step;
        if (m_time > m_timeLife)
        {
            OnDead();
            ZyLog.Log(LogModule.Tmp, "<color=orange>子弹死亡原因</color>：lifeTime");
        }
        else if (m_moveSpeed > 0)
        {
            BulletMove();
        }
        else
        {
            BulletDotMove();
        }
    }

    /// <summary>It is over. When there is something to see of that, it goes back to its pool afterwards.</summary>
    protected virtual void OnDead()
    {
        IsDead = true;
        if (m_effect != null)
        {
            m_body?.SetActive(false);
            m_effect.SetActive(true);
        }
        m_animator?.Play(EndState);
        AudioManager.Instance?.PlaySound(m_hitSound, interruptSameNameProgress: SoundGap);
        if (!TellsItsEnd(m_effect?.GetBelow<Animator>() ?? m_animator))
        {
            Reset();
        }
    }

    /// <summary>One of its clips has come to its end.</summary>
    protected virtual void OnAnimationFinished() => Reset();

    /// <summary>A moment of its clip at which it strikes.</summary>
    protected virtual void OnAttackEvent(int hitIndex)
    {
    }

    /// <param name="size">A factor on the area that it covers, or how many fly side by side.</param>
    protected virtual void SetScale(float size)
    {
        if (m_row != null)
        {
            m_row.Show((int)size, m_collider as BoxCollider);
        }
        else
        {
            Object.Scale = m_defaultSize * MathF.Sqrt(Math.Max(size, 0));
        }
    }

    private void ShowBody()
    {
        m_body?.SetActive(true);
        m_effect?.SetActive(false);
    }

    private static bool TellsItsEnd(Animator? animator)
    {
        if (animator is { HasEnded: false, State.Clip: { } clip })
        {
            foreach (var happening in clip.Events)
            {
                if (happening.Name == AnimatorEventComponent.End)
                {
                    return true;
                }
            }
        }
        return false;
    }
}
