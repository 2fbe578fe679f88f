namespace Game;

// What a new tower can do: its row, its level outside of battles, and all that makes towers stronger.
public sealed partial class TowerManager
{
    private const BuffTargetType AnyTower = BuffTargetType.Tower | BuffTargetType.AllTower;

    /// <summary>The numbers that a tower would have if it were built now.</summary>
    public UnitAttributes CreateDefaultUnit(CsvTower row) => CreateUnit(row, null);

    /// <param name="owner">Missing for a tower that is only shown.</param>
    private static UnitAttributes CreateUnit(CsvTower row, SceneObject? owner)
    {
        var type = (TowerType)row.TowerType;
        var battle = GameData.Instance;
        UnitAttributes unit = new();
        unit.SetBaseStats(new UnitStats(row, battle.GetInventroyAttackBase(BuffTargetType.Tower)));
        unit.SetBonusStats(new BonusStats());
        unit.SetAccountLevelModifier(battle.GetAccountLevel());
        unit.EnsureBuffController(BuffTargetType.Tower, listenToEvents: owner != null);
        unit.EnsureDebuffController(BuffTargetType.Tower, listenToEvents: false);
        unit.SetOwnerTransform(owner);
        unit.SetType(UnitType.Tower);
        unit.SetTowerType(type);
        unit.UpLevel(row.Level);

        AttackBoostBuff training = new("", BuffTargetType.Tower, [GetAttackBonus(type)]);
        training.SetTowerType(type);
        var driver = GameManager.Instance;
        Add(unit, [training], ModifierSourceGroup.OutGameProgression);
        // Attack points of worn things are in the tower's own numbers already.
        var worn = battle.GetInventroyModifiers(BuffTargetType.Tower).FindAll(static buff => buff is not IAttackBaseStat);
        Add(unit, OnlyFor(unit, worn), ModifierSourceGroup.OutGameProgression);
        Add(unit, OnlyFor(unit, driver.GetAbilityBuff(AnyTower)), ModifierSourceGroup.OutGameProgression);
        Add(unit, driver.GetApplyBuff(type), ModifierSourceGroup.InGameSelection);
        Add(unit, driver.GetHeroBuff(AnyTower), owner != null ? ModifierSourceGroup.OutGameProgression : ModifierSourceGroup.HeroPassive);
        return unit;
    }

    /// <summary>What the tower's level outside of battles adds, in percent.</summary>
    private static float GetAttackBonus(TowerType type)
    {
        var rarity = CsvConfigManager.GetConfig<CsvItem>(ItemIds.OfTower(type))?.RarityType;
        return rarity == null ? 0 : (rarity.Value * 10 + 20) * (GameData.Instance.GetExternalTowerLevel(type) - 1);
    }

    // Some strengthen only one kind.
    private static List<BuffBase> OnlyFor(UnitAttributes unit, List<BuffBase> buffs) => buffs.FindAll(unit.GetBuffController().ShouldProcessGameSelectBuff);

    private static void Add(UnitAttributes unit, List<BuffBase> buffs, ModifierSourceGroup group)
    {
        if (!unit.GetBuffController().TakesBoosts)
        {
            return;
        }
        foreach (var buff in buffs)
        {
            buff.SetSourceGroup(group);
            unit.AddBuff(buff);
        }
    }
}
