/*
 * Listens to the hero's OnShieldConsumed from OnApply until OnRemove. When a pill shield has sunk
 * to the threshold of a rule and no cooldown runs, the handler refills it, starts the cooldown and
 * may hit the monsters nearby. The rules are read from the pill towers at each event, while Update
 * does no more than run the cooldown down.
 */
namespace Game;

/// <summary>Watches the hero's pill shields, fills up the one that runs low, and lets it burst over the monsters around him.</summary>
public sealed class PillShieldRefillAndBlastRoleBuff() : BuffBase("", BuffTargetType.Role, [])
{
    private readonly List<MonsterBase> m_near = [];
    private readonly List<UnitAttributes> m_hit = [];
    private UnitAttributes? _roleUnit;
    private float _cooldownRemaining;

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override void OnApply()
    {
        base.OnApply();
        // Kept so that OnRemove unsubscribes from this same unit, even if RoleManager holds
        // another by then.
        _roleUnit = RoleManager.Instance.m_unit;
        _roleUnit?.OnShieldConsumed += OnShieldConsumed;
    }

    public override void OnRemove()
    {
        base.OnRemove();
        _roleUnit?.OnShieldConsumed -= OnShieldConsumed;
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        _cooldownRemaining = Math.Max(_cooldownRemaining - deltaTime, 0);
    }

    private void OnShieldConsumed(UnitShield shield, BigNumber consumed)
    {
        if (_cooldownRemaining > 0 || consumed.IsZero || !PillTowers.IsPillShield(shield)
            || !TryResolveRefillRule(shield, out var radius, out var multiplier, out var cooldown))
        {
            return;
        }
        // Passes the time that is left, so a refill restores the points without making the shield
        // last longer.
        shield.Refresh(shield.InitialAmount, shield.RemainingDuration);
        // Set before the blast, so that a positive cooldown already blocks another refill if the
        // hits lead to more shield loss.
        _cooldownRemaining = cooldown;
        if (radius > 0 && multiplier > 0 && _roleUnit is { OwnerTransform: { } place } hero && !hero.IsDead())
        {
            DealBlastDamage(hero, place, radius, multiplier);
        }
    }

    // The best of each number.
    private static bool TryResolveRefillRule(UnitShield shield, out float blastRadius, out float blastDamageMultiplier, out float cooldown)
    {
        (blastRadius, blastDamageMultiplier, cooldown) = (0, 0, 0);
        var isLow = false;
        foreach (var rule in PillTowers.Collect<IPillShieldRefillRule>())
        {
            // Rules whose threshold isn't reached add nothing. Among the others the numbers mix:
            // radius 3 may come from one and damage from another.
            if (shield.CurrentAmount <= BigNumber.FromDouble(rule.ShieldAmountThreshold))
            {
                isLow = true;
                blastRadius = Math.Max(blastRadius, rule.BlastRadius);
                blastDamageMultiplier = Math.Max(blastDamageMultiplier, rule.BlastDamageMultiplier);
                // The first rule sets the number, since the starting 0 would win every Min. A
                // later one can shorten it: 8, then 5, gives 5.
                cooldown = cooldown > 0 ? Math.Min(cooldown, rule.RefillCooldown) : rule.RefillCooldown;
            }
        }
        return isLow;
    }

    private void DealBlastDamage(UnitAttributes hero, SceneObject place, float radius, float damageMultiplier)
    {
        DamageCalcContext context = new() { DamageMultiplier = damageMultiplier };
        m_hit.Clear();
        MonsterManager.Instance.FindAlive(place.WorldPosition, radius, m_near);
        foreach (var monster in m_near)
        {
            // The list was filled before the first hit, and effects of an earlier hit may have
            // killed this one since.
            if (monster.IsDead())
            {
                continue;
            }
            var target = monster.GetUnit();
            var damage = hero.CalculateDamage(target, AbnormalState.None, context);
            damage.ImpactDirection = BuffImpactUtils.ResolveImpactDirection(hero, target);
            // Takes the damage by reference, so it must run before TakeDamage for its changes to
            // count.
            hero.OnHit(hero, target, ref damage);
            monster.TakeDamage(hero, damage);
            m_hit.Add(target);
        }
        if (m_hit.Count > 0)
        {
            hero.OnAoeHit(hero, m_hit);
        }
    }
}
