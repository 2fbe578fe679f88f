/*
 * Keeps the unit's shields in the order they were given and lets them absorb damage. ApplyDamage
 * calls ConsumeShieldDamage first and takes from health what is left; UpdateShields lets time run
 * out on them. Removals go through RemoveShieldAt, which raises OnShieldRemoved with the reason.
 * Handlers of these events may change the list while a loop is running, so the loops check their
 * index again.
 */
namespace Game;

// Shields take damage before health does, the oldest first.
public sealed partial class UnitAttributes
{
    private readonly List<UnitShield> m_shields = [];

    public event Action<UnitShield>? OnShieldAdded;

    /// <summary>Told how much it took. Whoever fills the shield up here keeps it.</summary>
    public event Action<UnitShield, BigNumber>? OnShieldConsumed;

    public event Action<UnitShield, ShieldRemoveReason>? OnShieldRemoved;

    /// <summary>
    /// A live view, not a copy: adding or removing a shield while enumerating it throws.
    /// </summary>
    public IReadOnlyList<UnitShield> Shields => m_shields;

    public bool HasShield => !ShieldBig.IsZero;

    /// <summary>What all shields together still take.</summary>
    public BigNumber ShieldBig
    {
        get
        {
            var sum = BigNumber.Zero;
            foreach (var shield in m_shields)
            {
                sum += shield.IsActive ? shield.CurrentAmount : BigNumber.Zero;
            }
            return sum.FloorNormal();
        }
    }

    /// <param name="durationSeconds">0 has no limit.</param>
    /// <param name="replaceExistingFromSameSource">The source's other shields go.</param>
    public UnitShield? AddShield(UnitAttributes? sourceUnit, BigNumber amount, float durationSeconds, bool replaceExistingFromSameSource)
    {
        // An amount that rounds down to zero ends here, before any replacement, so the source's
        // old shield stays.
        amount = amount.FloorNormal();
        if (amount.IsZero)
        {
            return null;
        }
        if (replaceExistingFromSameSource)
        {
            // Must come before the new shield is added, or that one would be removed as well. A
            // null source matches the other shields without a source.
            RemoveShieldsFromSource(sourceUnit, ShieldRemoveReason.Replaced);
        }
        UnitShield shield = new(sourceUnit, amount, durationSeconds);
        m_shields.Add(shield);
        OnShieldAdded?.Invoke(shield);
        return shield;
    }

    /// <param name="percent">The fraction of the full health.</param>
    public UnitShield? AddShieldByMaxHealthPercent(
        UnitAttributes? sourceUnit, float percent, float durationSeconds, bool replaceExistingFromSameSource) =>
        AddShield(sourceUnit, MaxHealthBig * percent, durationSeconds, replaceExistingFromSameSource);

    public UnitShield? GetShieldFromSource(UnitAttributes? sourceUnit)
    {
        foreach (var shield in m_shields)
        {
            if (shield.IsActive && shield.SourceUnit == sourceUnit)
            {
                return shield;
            }
        }
        return null;
    }

    public bool HasShieldFromSource(UnitAttributes? sourceUnit) => GetShieldFromSource(sourceUnit) != null;

    /// <summary>
    /// An unknown shield gives index -1, which RemoveShieldAt answers with false.
    /// </summary>
    public bool RemoveShield(UnitShield shield) => RemoveShieldAt(m_shields.IndexOf(shield), ShieldRemoveReason.Removed);

    public bool RemoveShield(int shieldRuntimeId) =>
        RemoveShieldAt(m_shields.FindIndex(shield => shield.RuntimeId == shieldRuntimeId), ShieldRemoveReason.Removed);

    /// <summary>Tells how many there were.</summary>
    public int RemoveShieldsFromSource(UnitAttributes? sourceUnit, ShieldRemoveReason reason = ShieldRemoveReason.Removed)
    {
        var count = 0;
        // Backwards, so that a removal does not shift the shields still to be visited.
        for (var i = m_shields.Count - 1; i >= 0; i--)
        {
            if (i < m_shields.Count && m_shields[i].SourceUnit == sourceUnit && RemoveShieldAt(i, reason))
            {
                count++;
            }
        }
        return count;
    }

    public void ClearShields()
    {
        for (var i = m_shields.Count - 1; i >= 0; i--)
        {
            // A handler may have removed further shields, so the index is cut to the present end;
            // for an empty list it becomes -1 and nothing happens.
            RemoveShieldAt(Math.Min(i, m_shields.Count - 1), ShieldRemoveReason.Cleared);
        }
    }

    private bool RemoveShieldAt(int index, ShieldRemoveReason reason)
    {
        if (index < 0)
        {
            return false;
        }
        var shield = m_shields[index];
        // Taken out before the event, so handlers see the list without it and may add a new one.
        m_shields.RemoveAt(index);
        OnShieldRemoved?.Invoke(shield, reason);
        return true;
    }

    private void UpdateShields(float deltaTime)
    {
        for (var i = m_shields.Count - 1; deltaTime > 0 && i >= 0; i--)
        {
            if (i < m_shields.Count)
            {
                m_shields[i].Update(deltaTime);
                RemoveIfSpent(i);
            }
        }
    }

    // Tells how much the shields took.
    private BigNumber ConsumeShieldDamage(BigNumber damageAmount)
    {
        // Shields of 30 and 50 against 60 damage: the first takes 30 and goes, the second takes 30
        // and keeps 20, and 60 is returned.
        var absorbed = BigNumber.Zero;
        var index = 0;
        while (index < m_shields.Count && !damageAmount.IsZero)
        {
            if (RemoveIfSpent(index))
            {
                // The index stays, because the next shield has moved into this place.
                continue;
            }
            var shield = m_shields[index];
            var taken = shield.Consume(damageAmount);
            absorbed += taken;
            damageAmount = (damageAmount - taken).FloorNormal();
            OnShieldConsumed?.Invoke(shield, taken);
            // The event may have filled it up again, or taken it away.
            if (index < m_shields.Count && m_shields[index] == shield && !RemoveIfSpent(index))
            {
                // A shield that is still active is passed over, so one refilled by the event is
                // not drained twice by the same hit.
                index++;
            }
        }
        return absorbed.FloorNormal();
    }

    private bool RemoveIfSpent(int index)
    {
        var shield = m_shields[index];
        if (shield.IsActive)
        {
            return false;
        }
        // Expiry is asked first, so a shield that is both expired and empty counts as Expired.
        return RemoveShieldAt(index, shield.IsExpired ? ShieldRemoveReason.Expired : ShieldRemoveReason.Consumed);
    }
}
