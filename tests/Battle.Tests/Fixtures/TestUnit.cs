/*
 * Builds bare units without a board or a battle, all through one method that sets the stats, adds
 * the buff and debuff controllers and then fills the health. Attack and health come from the
 * caller, and both speeds are 1.
 */
using Game;

namespace Battle.Tests;

/// <summary>Fighters for tests: everything that matters is said in the test, the rest changes nothing.</summary>
internal static class TestUnit
{
    public static UnitAttributes Hero(double attack = 10, double health = 100) => Make(UnitType.Hero, BuffTargetType.Role, attack, health);

    /// <summary>Its attack counts twice, as that of all monsters.</summary>
    public static UnitAttributes Monster(double attack = 10, double health = 100) => Make(UnitType.Enemy, BuffTargetType.Enemy, attack, health);

    public static UnitAttributes Tower(double attack = 10, TowerType type = TowerType.Cannon)
    {
        // Has no health of its own, and gets its tower type only once the unit is complete.
        var tower = Make(UnitType.Tower, BuffTargetType.Tower, attack, 0);
        tower.SetTowerType(type);
        return tower;
    }

    private static UnitAttributes Make(UnitType type, BuffTargetType target, double attack, double health)
    {
        UnitAttributes unit = new()
        {
            m_baseStats = new UnitStats
            {
                Attack = BigNumber.FromDouble(attack),
                MaxHealthBig = BigNumber.FromDouble(health),
                AttackSpeed = 1,
                MoveSpeed = 1,
            },
            m_bonusStats = new BonusStats(),
        };
        unit.EnsureBuffController(target, listenToEvents: true);
        unit.EnsureDebuffController(target, listenToEvents: false);
        unit.SetType(type);
        // Heroes and towers get a level modifier of 0, so the account adds nothing to them.
        if (type != UnitType.Enemy)
        {
            unit.SetAccountLevelModifier(0);
        }
        // Comes last because current health is taken from the maximum set above.
        unit.SetCurrHealth();
        return unit;
    }
}
