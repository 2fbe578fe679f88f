/*
 * Works out what one owner's buffs amount to, from attack and health to projectiles and cooldowns.
 * Each question gets the buffs with one ability from With and combines their values. Sum adds them
 * and gives 0 without buffs; GroupFactor adds within a group, multiplies the groups and gives 1
 * without buffs. Other loops hand a running value from buff to buff, so there the order in which
 * the buffs came can change the result.
 */
namespace Game;

// What the buffs add up to. Nothing is remembered: each question asks the buffs anew, since many of them depend on the moment.
public sealed partial class BuffController
{
    /// <summary>
    /// A multiplier, whereas GetAttackModifiers is the plain sum of the same values. With 0.2 and
    /// 0.3 in different groups this gives 1.2 * 1.3 = 1.56 and the sum gives 0.5; in one group this
    /// gives 1.5.
    /// </summary>
    public float GetAttackModifierFactor() => GroupFactor<IAttackModifier>(static buff => buff.ModifyAttack());

    public float GetAttackSpeedModifierFactor() => GroupFactor<IAttackSpeedModifier>(static buff => buff.ModifyAttackSpeed());

    public float GetHealthModifierFactor() => GroupFactor<IHealthModifier>(static buff => buff.ModifyMaxHealth());

    public float GetAttackModifiers() => Sum<IAttackModifier>(static buff => buff.ModifyAttack());

    public float GetAttackSpeedModifiers() => Sum<IAttackSpeedModifier>(static buff => buff.ModifyAttackSpeed());

    public float GetHealthModifiers() => Sum<IHealthModifier>(static buff => buff.ModifyMaxHealth());

    public float GetAttackBase() => Sum<IAttackBaseStat>(static buff => buff.AttackBase());

    public float GetHealthBase() => Sum<IHealthBaseStat>(static buff => buff.HealthBase());

    public float GetAttackFactorModifiers() => Sum<IAttackFactorStat>(static buff => buff.AttackFactor());

    /// <summary>The part of the wait between two attacks that falls away, at most all of it.</summary>
    public float GetAttackIntervalCooldownModifiers() =>
        Math.Min(Sum<IAttackIntervalCooldownModifier>(static buff => buff.ModifyAttackIntervalCooldown()), 1);

    public float GetAttackRange()
    {
        // The chain starts at 0 and not at the unit's own range, so a buff that multiplies would
        // act only on what earlier buffs have added.
        var range = 0f;
        foreach (var buff in With<IRangeModifier>())
        {
            range = buff.ModifyRange(range);
        }
        return range;
    }

    public int GetAttackCount()
    {
        var count = 0;
        foreach (var buff in With<IAttackCountModifier>())
        {
            // A negative count is taken as 0 and can't eat up what another buff gives.
            count += Math.Max(buff.ModifyAttackCount(), 0);
        }
        return count;
    }

    public float GetCriticalModifiers() => Sum<ICriticalModifier>(static buff => buff.ModifyCrit());

    public float GetCriticalDamageModifiers() => Sum<ICriticalDamageModifier>(static buff => buff.ModifyCritDamage());

    public float GetHealthRecoveryModifiers() => Sum<IHealthRecoveryModifier>(static buff => buff.ModifyHealthRecovery());

    public float GetDamageBossModifiers() => Sum<IDamageBossModifier>(static buff => buff.ModifyDamage());

    /// <summary>How much more damage the owner takes from this attacker.</summary>
    public float GetDamageModifier(UnitAttributes? attacker)
    {
        var sum = 0f;
        foreach (var buff in With<IDamageModifier>())
        {
            // A restricted modifier counts only if it accepts this attacker, who may be null; the
            // others count against anyone.
            if (buff is not ISourceRestrictedDamageModifier restricted || restricted.CanModifyDamage(attacker))
            {
                sum += Math.Max(buff.ModifyDamage(), 0);
            }
        }
        return sum;
    }

    /// <summary>
    /// A raw sum: no upper limit is set here, unlike in GetAttackIntervalCooldownModifiers.
    /// </summary>
    public float GetDamageReduction() => Sum<IDamageReductionModifier>(static buff => buff.ModifyDamageReduction());

    public float GetDamageIncreasePercent() => Sum<IDamageIncreaseModifier>(static buff => buff.GetDamageIncreasePercent());

    public float GetDodge() => Sum<IDodgeModifier>(static buff => buff.GetDodgeChance());

    /// <summary>Of buffs how much faster the owner is, of debuffs how much slower.</summary>
    public float GetMoveSpeed() => Sum<IMoveSpeedModifier>(static buff => buff.ModifyMoveSpeed());

    /// <summary>Each modifier takes its part of the speed that the others have left.</summary>
    public float GetSlowModifier(float baseSlow)
    {
        // With a base of 0.2 and one buff of 0.5, 0.8 of the speed is left, then 0.4, so the slow
        // is 0.6 and not 0.7.
        var left = 1 - baseSlow;
        foreach (var buff in With<ISlowEffectModifier>())
        {
            left *= 1 - buff.GetSlowModifier();
        }
        // Keeps the slow between none and a full stop, even if a value lies outside 0 to 1.
        return Math.Clamp(1 - left, 0, 1);
    }

    /// <summary>
    /// The base is part of the result, so the caller must not add it again.
    /// </summary>
    public float GetSlowDurationModifier(float baseSlowDuration) =>
        baseSlowDuration + Sum<ISlowEffectDurationModifier>(static buff => buff.GetSlowDurationModifier());

    /// <summary>
    /// The floor applies to each buff before adding: 2 and -1 give 2, not 1.
    /// </summary>
    public float GetSplashRangeModifier() => Sum<ISplashRangeModifier>(static buff => Math.Max(buff.GetSplashRangeBonus(), 0));

    public float GetSplashBasePercent(float basePercent)
    {
        foreach (var buff in With<ISplashBasePercentModifier>())
        {
            // Each buff gets the percentage that the one before it left, and no step hands on less
            // than 0. Without such buffs the base comes back as it was.
            basePercent = Math.Max(buff.ModifySplashBasePercent(basePercent), 0);
        }
        return basePercent;
    }

    public float GetSplashDamageBonusPercent() => Sum<ISplashDamageBonusModifier>(static buff => buff.GetSplashDamageBonusPercent());

    public float GetAoeRangeBonus() => Sum<IAoeRangeModifier>(static buff => Math.Max(buff.GetAoeRangeBonus(), 0));

    public float GetAoeDamageBonusPercent() => Sum<IAoeDamageBonusModifier>(static buff => buff.GetAoeDamageBonusPercent());

    public int GetProjectileCount()
    {
        var count = 0;
        foreach (var buff in With<IAdditionalProjectileModifier>())
        {
            // Taken as it is, without the floor that GetAttackCount has, so a negative value
            // lowers the total.
            count += buff.GetAdditionalProjectiles();
        }
        return count;
    }

    public float GetProjectileRange() => Sum<IProjectileRangeModifier>(static buff => buff.ModifyProjectileRange());

    public float GetProjectileSize() => Sum<IProjectileSizeModifier>(static buff => buff.ModifyProjectileVolume());

    public float GetProjectileSpeedModifier() => Sum<IProjectileSpeedBoostModifier>(static buff => buff.GetProjectileSpeedModifier());

    public float GetProjectileStayDutation() =>
        Sum<IProjectileStayDurationModifier>(static buff => buff.GetProjectileStayDurationModifer());

    /// <summary>Rolls for each buff until one succeeds.</summary>
    public bool GetProjectilePierceChance()
    {
        // The answer is the outcome of a roll and not a chance, so two calls in a row may differ.
        foreach (var buff in With<IAttackPierceChance>())
        {
            if (buff.RollPierce())
            {
                return true;
            }
        }
        return false;
    }

    public float GetConnectionCoefBonus() => Sum<IConnectionCoefModifier>(static buff => buff.ModifyConnectionCoef());

    public float GetConnectionRangeBonus() => Sum<IConnectionRangeModifier>(static buff => buff.ModifyConnectionRange());

    public float GetSpecialActionCooldownFinal(float originCD)
    {
        var cooldown = originCD;
        foreach (var buff in With<ICooldownModifier>())
        {
            // Order matters here: from 10, halving and then taking off 1 gives 4, the other way
            // round 4.5.
            cooldown = buff.ModifyCooldown(cooldown);
        }
        ZyLog.Log(LogModule.Battle, $"原始冷却{originCD}  最终冷却{cooldown}");
        return cooldown;
    }

    /// <summary>Attack points of the plain attack buffs that are meant for the hero, towers or monsters.</summary>
    public float GetAttackBase(BuffTargetType buffTarget) => Sum<AttackBaseBuff>(buff => buff.IsMeantFor(buffTarget) ? buff.AttackBase() : 0);

    /// <summary>
    /// Counts only AttackBoostBuff and types derived from it, while the overload without a target
    /// takes in whatever implements IAttackModifier. Groups play no part.
    /// </summary>
    public float GetAttackModifiers(BuffTargetType buffTarget) => Sum<AttackBoostBuff>(buff => buff.IsMeantFor(buffTarget) ? buff.ModifyAttack() : 0);

    /// <summary>
    /// Callers pass static lambdas where they can, since those capture nothing and cost no new
    /// object for each question.
    /// </summary>
    private float Sum<T>(Func<T, float> valueOf) where T : class
    {
        var sum = 0f;
        foreach (var buff in With<T>())
        {
            sum += valueOf(buff);
        }
        return sum;
    }

    /// <summary>Values of one group add up, groups multiply.</summary>
    private float GroupFactor<T>(Func<T, float> valueOf) where T : class
    {
        var buffs = With<T>();
        // Up to 128 buffs the values lie on the stack, so frequent questions leave no garbage;
        // beyond that an array is made.
        var values = buffs.Count <= 128 ? stackalloc float[128] : new float[buffs.Count];
        for (var i = 0; i < buffs.Count; i++)
        {
            // Each buff is asked once, up front, so its value can't change while the groups are
            // being gathered.
            values[i] = valueOf(buffs[i]);
        }
        var factor = 1f;
        for (var i = 0; i < buffs.Count; i++)
        {
            // Zero means that the buff adds nothing or that its group has been counted. Values 0.2
            // (A), 0.1 (B) and 0.3 (A) give 1.5 for A at the first, times 1.1 for B at the second,
            // and the third is passed over: 1.65.
            if (values[i] != 0)
            {
                factor *= 1 + TakeGroupOf(i, buffs, values);
            }
        }
        return factor;
    }

    // The sum of the group of this buff, whose values are then done with.
    private static float TakeGroupOf<T>(int first, BuffList<T> buffs, Span<float> values) where T : class
    {
        // SumGroups builds the groups shown in logs with the same key; if only one of the two
        // changed, the logs would no longer explain the factor.
        var group = ModifierGroupKey.Of((BuffBase)(object)buffs[first]);
        var sum = 0f;
        // Starting at this buff is enough, since a group with an earlier member that counts has
        // been taken already.
        for (var i = first; i < buffs.Count; i++)
        {
            if (values[i] != 0 && ModifierGroupKey.Of((BuffBase)(object)buffs[i]) == group)
            {
                sum += values[i];
                // Clears the caller's own span, which keeps the group from being multiplied in a
                // second time.
                values[i] = 0;
            }
        }
        return sum;
    }
}
