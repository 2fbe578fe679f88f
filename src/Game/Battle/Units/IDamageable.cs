namespace Game;

/// <summary>Somebody who can be hit: monsters and the hero.</summary>
public interface IDamageable
{
    UnitAttributes GetUnit();

    /// <param name="attacker">Missing for damage that nobody has dealt.</param>
    void TakeDamage(UnitAttributes? attacker, DamageStruct damage);

    /// <summary>Hits that arrive together.</summary>
    void TakeDamage(UnitAttributes? attacker, List<DamageStruct> damages)
    {
        foreach (var damage in damages)
        {
            TakeDamage(attacker, damage);
        }
    }
}
