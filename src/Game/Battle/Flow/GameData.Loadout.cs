using MessageStruct;

namespace Game;

// What the player brings along: towers, hero and weapon, and buffs made of all he wears. Changes made meanwhile reach the next battle.
public sealed partial class GameData
{
    /// <summary>The affix that strengthens one kind of tower; the entry behind it names the kind.</summary>
    private const int OneTowerAffix = 1004;

    private readonly List<GameDataTower> m_useTowerList = [];
    private BuffController m_itemBuffController = null!;
    private int m_accountLevel = 1;

    public int CurWeaponID { get; private set; }

    /// <summary>1 strikes, 2 shoots, 0 is no weapon.</summary>
    public int CurWeaponAtkType { get; private set; }

    public int GetAccountLevel() => m_accountLevel;

    public TowerType[] GetUseTowers() => [.. m_useTowerList.Select(tower => tower.Type)];

    /// <summary>1 for a kind that the player has not brought.</summary>
    public int GetExternalTowerLevel(TowerType type) => m_useTowerList.Find(tower => tower.Type == type) is { ItemID: > 0 } tower ? tower.Level : 1;

    public bool IsUnlockTowerBuff(CsvBuff row) =>
        m_useTowerList.Exists(tower => tower.Type == (TowerType)row.TowerType && tower.Level >= row.TowerLevel);

    /// <summary>For a new unit. Those without a row of their own keep nothing of their bearer and are shared by all.</summary>
    public List<BuffBase> GetInventroyModifiers(BuffTargetType type) =>
        [.. m_itemBuffController.GetBuffs(type).Select(buff =>
            CsvConfigManager.GetConfig<CsvBuff>((int)buff.CsvID) is null ? buff : BuffManager.CopyBuffStatic(buff)!)];

    public float GetInventroyAttackBase(BuffTargetType type) => m_itemBuffController.GetAttackBase(type);

    public float GetInventroyAttackModifiers(BuffTargetType type) => m_itemBuffController.GetAttackModifiers(type);

    /// <summary>The buff that an affix stands for. Ids that are no affix are those of buffs.</summary>
    public static BuffBase? BaseValueTemplateToBuff(int baseValueId, float value, TowerType towerType = TowerType.Empty)
    {
        if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(baseValueId) is not { } row)
        {
            return BuffManager.CsvIdToBuff(baseValueId, [value]);
        }
        float[] values = [value];
        BuffBase? buff = row.Type switch
        {
            1 => new AttackBaseBuff(row.Name_L, BuffTargetType.Role, values),
            2 => new AttackBoostBuff(row.Name_L, BuffTargetType.Role, values),
            3 => new HealthBaseBuff(row.Name_L, BuffTargetType.Role, values),
            4 => new HealthBoostBuff(row.Name_L, BuffTargetType.Role, values),
            5 => new AttackBoostBuff(row.Name_L, BuffTargetType.RoleAndTower, values),
            6 => new AttackBoostBuff(row.Name_L, BuffTargetType.AllTower, values),
            7 => new AttackBoostBuff(row.Name_L, BuffTargetType.Tower, values),
            8 => new CriticalChanceBuff(row.Name_L, BuffTargetType.Role, values),
            9 => new CriticalDamageBuff(row.Name_L, BuffTargetType.Role, values),
            10 => new AttackSpeedBuff(row.Name_L, BuffTargetType.Role, values),
            11 => new AttackSpeedBuff(row.Name_L, BuffTargetType.AllTower, values),
            12 => new CriticalChanceBuff(row.Name_L, BuffTargetType.AllTower, values),
            13 => new CriticalDamageBuff(row.Name_L, BuffTargetType.AllTower, values),
            14 => new AttackBaseBuff(row.Name_L, BuffTargetType.AllTower, values),
            15 => new AttackFactorBuff(row.Name_L, BuffTargetType.AllTower, values),
            _ => null,
        };
        if (buff == null)
        {
            ZyLog.LogError(LogModule.Battle, $"base value template type error :{row.Type}");
        }
        else if (row.Type == 7)
        {
            buff.SetTowerType(towerType);
        }
        return buff;
    }

    private void InitLoadout()
    {
        m_accountLevel = UserManager.Current?.GetLevel() ?? 1;
        m_itemBuffController = new BuffController(BuffTargetType.Other, false);
        m_useTowerList.Clear();
        (CurWeaponID, CurWeaponAtkType) = (0, 0);
        var inventory = InventoryManager.Instance;
        m_useTowerList.AddRange(inventory.GetUseTowers().Where(tower => !tower.Empty).Select(tower => new GameDataTower(tower.ItemID, tower.level)));
        foreach (var piece in inventory.GetEquipent())
        {
            if (CsvConfigManager.GetConfig<CsvItem>(piece.ItemID) is { } row)
            {
                AddEquipment(piece, row);
            }
        }
        AddStatue(inventory.GetEquipmentStatue());
    }

    private void AddEquipment(InventoryItem piece, CsvItem row)
    {
        if (piece.Type == ItemType.PrimaryWeapon)
        {
            (CurWeaponID, CurWeaponAtkType) = (piece.ItemID, row.WeaponAtkType);
        }
        AddItemExtraBuffs(row);
        var affixes = piece.equipSkill ?? [];
        for (var i = 0; i < affixes.Count; i++)
        {
            var affix = affixes[i];
            if (affix is < 1000 or >= 2000)
            {
                continue;
            }
            if (affix != OneTowerAffix)
            {
                AddItemBuff(BaseValueTemplateToBuff(affix, QualityOf(affix, piece.rarity)));
            }
            else if (i + 1 < affixes.Count)
            {
                AddItemBuff(BaseValueTemplateToBuff(affix, QualityOf(affix, piece.rarity), GameDataTower.TypeOf(affixes[i + 1])));
            }
            else
            {
                ZyLog.LogError(LogModule.Battle, $"rarity buffs out of range  count: {affixes.Count}  index: {i + 1}");
            }
        }
        AddItemBuff(BaseValueTemplateToBuff(piece.extra.buffID, piece.extra.value));
    }

    private void AddStatue(in Statue statue)
    {
        if (statue is not { tid: not 0, pos: 1 })
        {
            return;
        }
        if (statue.buff_id != 0)
        {
            var growth = CsvConfigManager.GetConfig<CsvBaseValueTemplate>(statue.buff_id)?.ItemLevelBonus.OfRarity(statue.rarity) ?? 0;
            var value = QualityOf(statue.buff_id, statue.rarity) + growth * (Math.Max(0, statue.level) + 1);
            AddItemBuff(BaseValueTemplateToBuff(statue.buff_id, value));
        }
        foreach (var skill in statue.statue_skill ?? [])
        {
            AddStatueSkill(skill);
        }
        if (CsvConfigManager.GetConfig<CsvItem>(statue.tid) is { } row)
        {
            AddItemExtraBuffs(row);
            return;
        }
        ZyLog.LogError(LogModule.Battle, $"statue item config is null, tid:{statue.tid}");
    }

    private void AddStatueSkill(in StatueSkill skill)
    {
        var rolls = skill.up_random_value is { Count: > 0 } list ? list : null;
        if (skill.skill_id == 0)
        {
            return;
        }
        if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(skill.skill_id) is { } row)
        {
            AddItemBuff(BaseValueTemplateToBuff(skill.skill_id, rolls?.Sum(roll => row.BaseValue + roll) ?? row.BaseValue));
            return;
        }
        AddItemBuff(BuffManager.CsvIdToBuff(skill.skill_id, rolls?.ToArray()));
    }

    private void AddItemExtraBuffs(CsvItem row)
    {
        float[]?[] values = [row.BuffValue_1, row.BuffValue_2, row.BuffValue_3, row.BuffValue_4];
        for (var i = 0; i < (row.ExtraBuffs?.Length ?? 0); i++)
        {
            if (row.ExtraBuffs![i] != 0)
            {
                AddItemBuff(BuffManager.CsvIdToBuff(row.ExtraBuffs[i], i < values.Length ? values[i] : null));
            }
        }
    }

    private void AddItemBuff(BuffBase? buff)
    {
        if (buff != null)
        {
            m_itemBuffController.AddBuff(buff);
        }
    }

    private static float QualityOf(int affix, int rarity) =>
        CsvConfigManager.GetConfig<CsvBaseValueTemplate>(affix)?.QualityBonus.OfRarity(rarity) ?? 0;
}
