/*
 * Checks that worn equipment and statues reach the towers' attack, as percentages and as plain
 * points. Each test puts the account in place before the battle begins, then compares the
 * inventory's total with the attack of a freshly created tower unit.
 */
using Game;
using MessageStruct;

namespace Battle.Tests;

public sealed class LoadoutTests
{
    /// <summary>
    /// Worn are, in percent of a tower's attack: 30 as the piece's own, 4 for all, 5 for archers alone; of the statue 30 and 3 for each of
    /// three levels, and two rolls of 0.5 and 0.25 on 3 each.
    /// </summary>
    [Theory]
    [InlineData(TowerType.Arrow, 1.8475f)]
    [InlineData(TowerType.Cannon, 1.7975f)]
    public void What_the_player_wears_strengthens_the_towers_it_names(TowerType tower, float factor)
    {
        // Rarity 3 picks the third number of each list: 30, 4 and 5 as quality bonuses, and 3 for
        // each level.
        Field field = new([.. Field.Quiet, ("CsvBaseValueTemplate", """
            ID,Name_L,Type,IsBase,BaseValue,QualityBonus,ItemLevelBonus
            int,string,int,int,float,int[],float[]
            6,,6,1,3,"[10,20,30]","[1,2,3]"
            1003,,6,0,3,"[1,2,4]","[]"
            1004,,7,0,3,"[1,2,5]","[]"
            """)]);
        var account = Field.Account();
        account.equip = [new Equip { id = 1, tid = 3101, level = 1, rarity = 3, in_use = 1, buff_id = 6, equip_skill = [1004, 6030, 1003, 2500] }];
        account.statue =
        [
            new Statue
            {
                id = 2, tid = 12001, pos = 1, level = 2, rarity = 3, buff_id = 6,
                statue_skill = [new StatueSkill { skill_id = 6, up_random_value = [0.5f, 0.25f] }],
            },
        ];
        UserManager.SetUserData(account);
        field.Run.Begin(Field.Stage, seed: 1);
        var row = CsvConfigManager.GetConfig<CsvTower>(TowerManager.GetTowerID(tower, 1))!;
        // 30 + 4 + 5 for the equipment, 30 + 9 for the statue and 3.5 + 3.25 for its rolls make
        // 84.75 percent. This total includes the 5 for archers, whichever tower is tested.
        Assert.Equal(0.8475f, GameData.Instance.GetInventroyAttackModifiers(BuffTargetType.Tower), 0.0001f);
        // The cannon goes without those 5, which leaves 79.75 percent and a factor of 1.7975.
        Assert.Equal(factor, TowerManager.Instance.CreateDefaultUnit(row).GetBuffController().GetAttackModifierFactor(), 0.0001f);
        Assert.Empty(field.Problems);
    }

    [Fact]
    public void Attack_points_of_worn_things_count_once()
    {
        Field field = new(Field.Quiet);
        var row = CsvConfigManager.GetConfig<CsvTower>(TowerManager.GetTowerID(TowerType.Arrow, 1))!;
        var account = Field.Account();
        account.equip = [new Equip { id = 1, tid = 3201, level = 1, rarity = 2, in_use = 1, buff_id = 23 }];
        UserManager.SetUserData(account);
        field.Run.Begin(Field.Stage, seed: 1);
        var given = InventoryManager.Instance.GetEquipent().Single(static piece => piece.ItemID == 3201).extra.value;
        // With 0 points the checks below would pass without proving anything.
        Assert.True(given > 0);
        // The points belong to towers alone; the hero gets none.
        Assert.Equal((given, 0), (GameData.Instance.GetInventroyAttackBase(BuffTargetType.Tower), GameData.Instance.GetInventroyAttackBase(BuffTargetType.Role)));
        // Points added both by the inventory and by the unit would show here as twice the given
        // value.
        Assert.Equal(row.Attack + given, TowerManager.Instance.CreateDefaultUnit(row).CalculateAttackValue(null).Points.ToDoubleClamped(), 0.001);
    }
}
