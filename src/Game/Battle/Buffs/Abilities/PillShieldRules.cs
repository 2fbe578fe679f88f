namespace Game;

// What buffs change about the shield that the pill towers give the hero.

public interface IPillShieldDurationModifier
{
    float ModifyPillShieldDuration(float currentDuration, float baseDuration, IReadOnlyList<TowerBase> pillTowers);
}

public interface IPillShieldAmountModifier
{
    float ModifyPillShieldPercent(float currentPercent, float basePercent, TowerBase sourceTower, IReadOnlyList<TowerBase> pillTowers);
}

/// <summary>The hero's attacks make the towers faster.</summary>
public interface IPillShieldSyncRule
{
    int RequiredHeroAttackCount { get; }

    int SyncStackGain { get; }

    float SyncAttackSpeedPerStack { get; }

    int MaxSyncStack { get; }
}

/// <summary>A strong shield makes critical hits likelier and harder.</summary>
public interface IPillShieldCritRule
{
    float ShieldAmountThreshold { get; }

    float CritChanceBonus { get; }

    float CritDamageBonus { get; }
}

/// <summary>A shield that is nearly used up fills itself and hits those around.</summary>
public interface IPillShieldRefillRule
{
    float ShieldAmountThreshold { get; }

    float BlastRadius { get; }

    float BlastDamageMultiplier { get; }

    float RefillCooldown { get; }
}
