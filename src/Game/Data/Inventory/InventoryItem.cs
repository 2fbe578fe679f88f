namespace Game;

/// <summary>
/// One owned piece of equipment or one owned tower, with the place it takes. A plain value: a change is made on a copy, which is
/// stored again.
/// </summary>
public struct InventoryItem
{
    public const int EmptyPos = -1;

    /// <summary>0: there is nothing.</summary>
    public int ItemID;

    /// <summary>The server's id of this very piece; towers have none.</summary>
    public int msgItemID;

    /// <summary>Equipment: slot 0 to 4, or <see cref="EmptyPos"/> when not worn. Towers: slot 1 to 5, or 0.</summary>
    public int Pos;

    /// <summary>The server was asked to change its place and has not answered yet.</summary>
    public bool Dirty;

    public int level;
    public int rarity;

    /// <summary>Pieces of a tower towards its next level.</summary>
    public int exp;

    /// <summary>The main affix of equipment: a value template, and the value it gives at this rarity and level.</summary>
    public BuffExtra extra;

    /// <summary>Further affixes, as the server sent them.</summary>
    public List<int>? equipSkill;

    /// <summary>Those that a superior reforge offers in their place, until the player has chosen.</summary>
    public List<int>? offeredSkill;

    public bool isnew;

    public InventoryItem(int itemID)
    {
        ItemID = itemID;
        Pos = EmptyPos;
        equipSkill = [];
    }

    /// <summary>Equipment.</summary>
    /// <param name="buffExtraId">The value template of the main affix.</param>
    /// <param name="para1">Comes on top of the main affix.</param>
    public InventoryItem(int itemID, int level, int rarity, int buffExtraId, int para1, List<int>? equipSkill, bool isnew)
    {
        ItemID = itemID;
        Pos = EmptyPos;
        this.level = level;
        this.rarity = Math.Max(1, rarity);
        this.equipSkill = equipSkill;
        this.isnew = isnew;
        extra = new BuffExtra(buffExtraId, GetAffixValue(buffExtraId, para1), isModifier: false);
    }

    /// <summary>A tower.</summary>
    public InventoryItem(int itemID, int level, int exp, bool isnew)
    {
        ItemID = itemID;
        this.level = level;
        this.exp = exp;
        this.isnew = isnew;
        rarity = CsvConfigManager.GetConfig<CsvItem>(itemID)?.RarityType ?? 1;
        equipSkill = [];
    }

    public readonly ItemType Type => ItemKind.Of(ItemID);

    /// <summary>Whether equipment is worn.</summary>
    public readonly bool IsUse => Pos >= 0;

    public readonly bool IsTowerUse => Type == ItemType.Tower && Pos > 0;

    public readonly bool Empty => ItemID == 0;

    /// <summary>The slot that equipment of this type takes; <see cref="EmptyPos"/> for what is not worn.</summary>
    public readonly int GetInventoryPos() => ItemKind.EquipmentSlot(ItemID);

    /// <summary>Writes the item to the log.</summary>
    public readonly void Info() => ZyLog.Log(
        LogModule.Sys, $"道具信息：msgItemID= {msgItemID} itemID= {ItemID} pos= {Pos} dirty= {Dirty} exp= {exp} level= {level}");

    private readonly int GetAffixValue(int templateId, int bonus)
    {
        var row = CsvConfigManager.GetConfig<CsvBaseValueTemplate>(templateId);
        if (row == null)
        {
            ZyLog.LogError(LogModule.Sys, $"buffExtraId is error :{ItemID}  buffExtraID:{templateId}");
            row = CsvConfigManager.GetConfig<CsvBaseValueTemplate>(1) ?? new CsvBaseValueTemplate();
        }
        float quality = OfRarity(row.QualityBonus);
        var growth = OfRarity(row.ItemLevelBonus) * (level - 1);
        var value = row.Type == 1 ? ((quality / 100) + 1 + (growth / 100)) * row.BaseValue : growth + quality;
        return (int)Math.Round((double)(value + bonus), MidpointRounding.ToEven);
    }

    /// <summary>A rarity that the table does not know counts as its highest.</summary>
    private readonly T? OfRarity<T>(T[]? values)
    {
        if (values?.Length < rarity)
        {
            ZyLog.LogError(LogModule.Sys, $"CsvBaseValueTemplate has no bonus for rarity {rarity} of item {ItemID}");
        }
        return values.OfRarity(rarity);
    }
}
