namespace Game;

// The pictures that follow from an id, a rarity or a language. All give null when there is no such picture.
public sealed partial class AssetBundleManager
{
    public Sprite? GetSprite(string spriteName, AssetBundleName abName) => LoadLocalAsset<Sprite>(abName, spriteName);

    public Sprite? GetItemSprite(int itemID)
    {
        if (CurrencyDisplaySpriteResolver.TryGetLocalizedSpriteName(itemID, out var name)
            && LocalizedUtil.Instance.GetLocalizedImageSprite(name) is { } localized)
        {
            return localized;
        }
        return GetSprite(CurrencyDisplaySpriteResolver.GetBaseSpriteName(itemID), AssetBundleName.Common);
    }

    /// <summary>Larger amounts may have an icon of their own.</summary>
    public Sprite? GetItemSprite(int itemID, int count)
    {
        var thresholds = CsvConfigManager.GetConfig<CsvCurrencyDisplay>(itemID)?.Value;
        var name = CurrencyDisplaySpriteResolver.GetSpriteName(itemID, count, thresholds);
        var variant = name == CurrencyDisplaySpriteResolver.GetBaseSpriteName(itemID) ? null : GetSprite(name, AssetBundleName.Common);
        return variant ?? GetItemSprite(itemID);
    }

    public Sprite? GetItemRaritySprite(int rarityType) => GetSprite($"rarity_{rarityType}", AssetBundleName.Common);

    public Sprite? GetItemFlagRaritySprite(int rarityType) => GetSprite($"rarity_flag_{rarityType}", AssetBundleName.Common);

    public Sprite? GetItemBgRaritySprite(int rarityType) => GetSprite($"rarity_bg_{rarityType}", AssetBundleName.Common);

    public Sprite? GetHeroRarityBg(int rarityType) => GetSprite($"rarity_hero_{rarityType}", AssetBundleName.Common);

    public Sprite? GetItemTowerRaritySprite(int rarityType) => GetSprite($"tower_{rarityType}", AssetBundleName.Common);

    public Sprite? GetItemTowerFragmentRaritySprite(int rarityType) => GetSprite($"tower_fragment_rarity_{rarityType}", AssetBundleName.Common);

    public Sprite? GetProbabilityItemTowerFragmentRaritySprite(int rarityType) =>
        GetSprite($"UiShopProbabilityInfo_towerbg_{rarityType}", AssetBundleName.HallOther);

    public Sprite? GetTowerGridSprite(float size_x, float size_y) => GetSprite($"tower_grid_{size_x}_{size_y}", AssetBundleName.Common);

    public Sprite? GetRewardIdSprite(int rewardId) => GetSprite($"reward_{rewardId}", AssetBundleName.Common);

    public Sprite? GetRankInfoIcon(RankType rankType) => rankType switch
    {
        RankType.Level => GetSprite("rank_icon_level", AssetBundleName.HallMain),
        RankType.RedDiamondCost => GetSprite("item_1001", AssetBundleName.Common),
        RankType.BlueDiamondCost => GetSprite("item_1002", AssetBundleName.Common),
        RankType.EndlessStage => GetSprite("rank_icon_endless_stage", AssetBundleName.HallMain),
        _ => null,
    };

    /// <summary>Most pictures have no words in them, so a missing one is no line in the log.</summary>
    /// <param name="languageType">The name of a <see cref="LanguageType"/>.</param>
    public Sprite? GetLocalizedUISprite(string languageType, string name) =>
        m_bundles.GetValueOrDefault(Enum.Parse<AssetBundleName>($"Localized_{languageType}"))?.FindSprite(name);

    public Sprite? GetRarityPointSprite(int rarityIndex) => GetSprite($"point_{rarityIndex}", AssetBundleName.Common);

    /// <param name="form">1 looks at the player, the next ones turn with the clock, up to 8.</param>
    public Sprite? GetRoleBodySprite(int roleId, int form = 1) => GetSprite($"Role_{roleId}_{form}", AssetBundleName.Common);

    /// <summary>
    /// The hero with his weapon in his hand, as he looks at the player. Those who always carry something of their own are drawn with that.
    /// </summary>
    public Sprite? GetArmedRoleSprite(int roleId)
    {
        var weapon = WeaponManager.LookOf(InventoryManager.Instance.GetWeapon()?.ID ?? 0);
        return GetLocalBundle(AssetBundleName.Common).FindSprite($"Role_{roleId}.{weapon}_1") ?? GetRoleBodySprite(roleId);
    }

    /// <param name="form">1 shows the beaten hero's back, the next ones turn with the clock, up to 8.</param>
    public Sprite? GetRoleDieBodySprite(int form) => GetSprite($"Role_die_{form}", AssetBundleName.Common);

    public Sprite? GetShopPackItemBox(int rarity) => GetSprite($"shopPack_Box_{rarity}", AssetBundleName.HallOther);

    public Sprite? GetShopPackItemBoxBar(int rarity) => GetSprite($"shopPack_Bar_{rarity}", AssetBundleName.HallOther);

    public Sprite? GetShopItemBigIcon(int itemId) => GetSprite($"shopPack_Big_{itemId}", AssetBundleName.HallOther);

    public Sprite? GetShopRechargeIcon(int commodityId) => GetSprite($"shopRecharge_{commodityId}", AssetBundleName.HallOther);

    public Sprite? GetActiveItemIcon(int activeItemID) => GetSprite($"active_{activeItemID}", AssetBundleName.Battle);

    public Sprite? GetAbilityRarityIcon(string? icon) => string.IsNullOrEmpty(icon) ? null : GetSprite(icon, AssetBundleName.HallOther);

    public Sprite? GetAbilityRaritySelectedIcon(string? icon) =>
        string.IsNullOrEmpty(icon) ? null : GetSprite($"{icon}_Selected", AssetBundleName.HallOther);

    public Sprite? GetAbilityItemIcon(int nodeID) => GetSprite($"abilityNode_{nodeID}", AssetBundleName.HallOther);

    public Sprite? GetAbilityItemLockIcon(int nodeID) => GetSprite($"abilityNode_{nodeID}_lock", AssetBundleName.HallOther);

    public Sprite? GetGameStageBgSprite(int stageID) =>
        GetSprite($"uiStageSelect_{stageID}", AssetBundleName.HallMain) ?? GetSprite("uiStageSelect_default", AssetBundleName.HallMain);

    public Sprite? GetUnitIcon(int unitID) => GetSprite($"unit_icon_{unitID}", AssetBundleName.Battle);
}
