using System.Numerics;

namespace Game;

// Whom it hits, and how hard: one, all in its area, or one and those who stand near.
public partial class BulletBase
{
    // Shared by all: what is in it holds until the next shot looks around.
    private static readonly List<Collider> s_colliders = [];

    /// <summary>Those whom it must not hit again. They are few, and most shots hit one and are gone.</summary>
    private readonly List<int> m_resolvedTargetIds = [];
    private readonly List<int> m_splashResolvedTargetIds = [];
    private readonly List<MonsterBase> m_found = [];
    private readonly List<UnitAttributes> m_aoeTargetUnits = [];
    private readonly DamageCalcContext m_areaContext = new();

    private BulletAttackPolicy m_attackPolicy;
    private bool m_attackPolicyLocked;

    // What the attacker could do when it fired.
    protected float m_splashRange;
    protected float m_splashPercent;
    protected float m_aoeRangeBonus;
    protected float m_aoeDamageBonus;

    /// <summary>From now on it hits whom it hits.</summary>
    public void LockAttackPolicy() => m_attackPolicyLocked = true;

    public virtual void Attack(IDamageable target)
    {
        if (HitsArea)
        {
            AttackAoe(OverlapAoe());
            return;
        }
        if (target.GetUnit() is not { } defender)
        {
            return;
        }
        var monster = target as MonsterBase;
        if (monster != null && (IsPiercing || m_attackPolicy.SplashOnDirectHit) && !TryResolveTarget(monster))
        {
            return;
        }
        var damage = Strike(target, defender);
        if (monster != null && m_attackPolicy.SplashOnDirectHit)
        {
            ResolveSplashDamage(monster, damage);
        }
        if (m_autoDestroy)
        {
            OnDead();
        }
    }

    /// <summary>For kinds that decide while they are fired, by luck for example.</summary>
    protected void SetRuntimeAttackShape(BulletAttackShape shape)
    {
        if (m_attackPolicyLocked)
        {
            ZyLog.LogError(LogModule.Battle, "Bullet policy is already locked: " + Name);
            return;
        }
        m_attackPolicy = m_attackPolicy with { Shape = shape };
    }

    /// <summary>It may hit everybody once more.</summary>
    protected void ClearProjectileTargetDedup() => m_resolvedTargetIds.Clear();

    protected bool IsProjectileTargetResolved(MonsterBase monster) => m_resolvedTargetIds.Contains(monster.RuntimeID);

    /// <summary>From now on it counts as hit.</summary>
    /// <returns>False when it did already.</returns>
    protected bool TryResolveTarget(MonsterBase monster) => AddNew(m_resolvedTargetIds, monster);

    private static bool AddNew(List<int> ids, MonsterBase monster)
    {
        if (ids.Contains(monster.RuntimeID))
        {
            return false;
        }
        ids.Add(monster.RuntimeID);
        return true;
    }

    /// <summary>Monsters that it touches, alive. The list holds until it looks around again.</summary>
    protected List<MonsterBase> OverlapCircle() => Overlap(0);

    /// <summary>The same with what the attacker adds to areas.</summary>
    protected List<MonsterBase> OverlapAoe() => Overlap(m_aoeRangeBonus);

    /// <param name="wider">How far it reaches beyond its shape, in cells.</param>
    protected List<MonsterBase> Overlap(float wider)
    {
        m_found.Clear();
        if (m_collider == null)
        {
            return m_found;
        }
        // A row may say how far a round one reaches, whatever its size.
        var area = m_collider is CircleCollider && m_config.AttackRange > 0
            ? Shape.Circle(m_collider.Centre, m_config.AttackRange + wider)
            : m_collider.Shape.Grown(wider);
        return FindMonsters(area);
    }

    protected List<MonsterBase> FindMonsters(in Shape area)
    {
        s_colliders.Clear();
        m_found.Clear();
        World.Colliders.Find(area, GameData.EnemyGroundAndAirMask, s_colliders);
        foreach (var collider in s_colliders)
        {
            if (MonsterBase.AliveAt(collider) is { } monster)
            {
                m_found.Add(monster);
            }
        }
        return m_found;
    }

    /// <param name="onlyNew">Leaves out all whom it has hit before.</param>
    protected void AttackAoe(List<MonsterBase> targets, bool onlyNew = false)
    {
        m_aoeTargetUnits.Clear();
        foreach (var monster in targets)
        {
            if (!monster.IsDead() && (!(onlyNew || IsPiercing) || TryResolveTarget(monster)))
            {
                m_aoeTargetUnits.Add(monster.GetUnit());
                StrikeInArea(monster, monster.GetUnit());
            }
        }
        if (m_aoeTargetUnits.Count > 0)
        {
            OnAoeHit(m_aoeTargetUnits);
        }
        if (m_autoDestroy)
        {
            OnDead();
        }
    }

    /// <summary>Hits everybody who has come into it since the last time.</summary>
    protected void AttackNew() => AttackAoe(OverlapCircle(), onlyNew: true);

    /// <summary>One of those whom an area hit meets.</summary>
    protected virtual void StrikeInArea(MonsterBase monster, UnitAttributes defender) => Strike(monster, defender, BuildAoeDamageContext());

    /// <summary>An area hit has met all these.</summary>
    protected virtual void OnAoeHit(List<UnitAttributes> targets) => m_unit.OnAoeHit(m_unit, targets);

    /// <param name="factor">What the kind adds to the attacker's own.</param>
    protected DamageCalcContext BuildAoeDamageContext(float factor = 1)
    {
        m_areaContext.DamageMultiplier = Math.Max(0, 1 + m_aoeDamageBonus) * factor;
        return m_areaContext;
    }

    /// <summary>The way of every hit: the attacker reckons, his buffs may change it, the target takes it.</summary>
    /// <param name="withTriggers">False keeps his buffs out of it.</param>
    protected DamageStruct Strike(IDamageable target, UnitAttributes defender, DamageCalcContext? context = null,
        AbnormalState cause = AbnormalState.None, bool withTriggers = true)
    {
        var damage = Reckon(defender, context, cause);
        Land(target, defender, ref damage, withTriggers);
        return damage;
    }

    protected DamageStruct Reckon(UnitAttributes defender, DamageCalcContext? context = null, AbnormalState cause = AbnormalState.None)
    {
        var damage = m_unit.CalculateDamage(defender, cause, context);
        damage.ImpactDirection = BuffImpactUtils.ResolveImpactDirection(m_unit, defender);
        return damage;
    }

    protected void Land(IDamageable target, UnitAttributes defender, ref DamageStruct damage, bool withTriggers = true)
    {
        if (withTriggers)
        {
            m_unit.OnHit(m_unit, defender, ref damage);
        }
        ZyLog.Log(LogModule.Tmp2, $"[BulletDamage][Direct] bulletId={m_config.ID} shape={m_attackPolicy.Shape} "
            + $"distribution={m_attackPolicy.Distribution} attacker={m_unit.OwnerTransform?.Name} target={defender.OwnerTransform?.Name} "
            + $"targetId={(target as MonsterBase)?.RuntimeID} damage={damage.Amount} critical={damage.IsCritical} "
            + $"splash={m_attackPolicy.SplashOnDirectHit}");
        target.TakeDamage(m_unit, damage);
    }

    /// <summary>Each of its hits meets all in its area.</summary>
    protected bool HitsArea => m_attackPolicy.Distribution == BulletDamageDistribution.UniformAOE;

    private bool IsPiercing => m_attackPolicy.Shape == BulletAttackShape.Pierce;

    private void ReadAttackPolicy()
    {
        m_resolvedTargetIds.Clear();
        m_splashResolvedTargetIds.Clear();
        m_splashRange = Math.Max(0, m_unit.SplashRange);
        m_splashPercent = Math.Max(0, m_unit.SplashDamage);
        m_aoeRangeBonus = Math.Max(0, m_unit.AoeRangeBonus);
        m_aoeDamageBonus = m_unit.AoeDamageBonus;
        m_attackPolicyLocked = false;
        m_attackPolicy = BulletAttackPolicy.FromConfig(m_config);
        m_attackPolicy = m_attackPolicy with
        {
            SplashOnDirectHit = m_attackPolicy is { Shape: BulletAttackShape.Single, Distribution: BulletDamageDistribution.DirectOnly }
                && m_splashRange > 0 && m_splashPercent > 0,
        };
    }

    /// <summary>Everybody around gets a part of the hit, as the attacker's buffs have left it.</summary>
    private void ResolveSplashDamage(MonsterBase primary, DamageStruct source)
    {
        var amount = source.Amount * m_splashPercent;
        if (amount <= BigNumber.Zero)
        {
            return;
        }
        foreach (var monster in FindMonsters(Shape.Circle(primary.Object.WorldPosition, m_splashRange)))
        {
            if (monster == primary || !AddNew(m_splashResolvedTargetIds, monster))
            {
                continue;
            }
            ZyLog.Log(LogModule.Tmp2, $"[BulletDamage][Splash] bulletId={m_config.ID} attacker={m_unit.OwnerTransform?.Name} primary={primary.Name} "
                + $"target={monster.Name} targetId={monster.RuntimeID} damage={amount} ratio={m_splashPercent:F3}");
            monster.TakeDamage(m_unit, new DamageStruct(amount, source.IsCritical, source.DamageSource, AbnormalState.None, SplashDirection(monster, source)));
        }
    }

    /// <summary>From the attacker; where he stands on the target, as the hit went.</summary>
    protected Vector2 SplashDirection(MonsterBase monster, in DamageStruct source)
    {
        var direction = BuffImpactUtils.ResolveImpactDirection(m_unit, monster.GetUnit());
        return direction == Vector2.Zero ? source.ImpactDirection : direction;
    }
}
