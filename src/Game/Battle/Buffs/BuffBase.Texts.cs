namespace Game;

// How a buff looks on the cards that offer it and in the bar of running buffs.
public abstract partial class BuffBase
{
    /// <summary>The source of the buffs that one hero's skill puts among the offers; they carry his picture.</summary>
    public const int HeroOfferSource = -7013;

    private const string HeroOfferTitleKey = "891d1205-4ae0-4edc-86dd-3962332092c4";
    private const string HeroTitleKey = "f0f6e0d3-3515-43ee-9a7a-de927966e2c2";
    private const string HeroOfferIcon = "Role_7013_1";

    /// <summary>What stands in the places of its description.</summary>
    protected virtual float[] TextValues => m_extra;

    public override string ToString()
    {
        if (m_explain.Length > 0)
        {
            return FastFormatter.FastFormat(m_explain, TextValues);
        }
        ZyLog.Log(LogModule.Battle, $"buff to string error buff id {CsvID}", "red");
        return "";
    }

    public virtual string GetTitle()
    {
        if (SourceID == HeroOfferSource)
        {
            return LocalizedUtil.Instance.StringHelper(HeroOfferTitleKey);
        }
        if (TargetType == BuffTargetType.Role)
        {
            return LocalizedUtil.Instance.StringHelper(HeroTitleKey);
        }
        if (m_towerType == TowerType.Empty)
        {
            return "";
        }
        var name = CsvConfigManager.GetConfig<CsvTower>((int)m_towerType + 1)?.Name_L;
        var colour = CsvConfigManager.GetConfig<CsvItem>(ItemIds.OfTower(m_towerType)) is { } item
            ? ColorTools.GetRarityTileColor(item.RarityType, item.Type).ToText()
            : "white";
        return $"<color={colour}>{name}</color>";
    }

    public virtual Sprite? GetIcon()
    {
        if (SourceID == HeroOfferSource)
        {
            return AssetBundleManager.Instance.GetSprite(HeroOfferIcon, AssetBundleName.Common);
        }
        return TargetType switch
        {
            BuffTargetType.Tower or (BuffTargetType.Tower | BuffTargetType.GlobalUnique) => GetTowerIcon(),
            BuffTargetType.Role => RoleManager.Instance.GetRoleIcon(),
            // For all towers, or for them and the hero: there is no one picture of them.
            _ => FindOwnIcon(),
        };
    }

    public virtual Sprite? GetHudIcon()
    {
        if (FindOwnIcon() is { } own)
        {
            return own;
        }
        return m_towerType != TowerType.Empty ? GetTowerIcon() : RoleManager.Peek?.GetRoleIcon();
    }

    public virtual string GetHudStackText() => "";

    public virtual string GetHudTitle() => GetTitle();

    public virtual string GetHudDescription() => ToString();

    // The sign of the row, unless the bar has a picture of its own for it.
    private Sprite? FindOwnIcon()
    {
        var pictures = AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Battle);
        return pictures.FindSprite($"buffhud_{CsvID}")
            ?? (CsvConfigManager.GetConfig<CsvBuff>((int)CsvID)?.Icon is { Length: > 0 } sign ? pictures.FindSprite(sign) : null);
    }

    private Sprite? GetTowerIcon() => AssetBundleManager.Instance.GetSprite($"tower_{(int)m_towerType + 1}", AssetBundleName.Common);
}
