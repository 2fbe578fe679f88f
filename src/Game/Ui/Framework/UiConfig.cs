using System.Reflection;

namespace Game;

/// <summary>The descriptors of all screens. Tables name a screen by its field here.</summary>
public static class UiConfig
{
    public static readonly UiConfigStruct UiLoading = new("UiLoading", AssetBundleName.Init, UiViewType.Window);
    public static readonly UiConfigStruct UiToast = new("UiToast", AssetBundleName.Common, UiViewType.Systeam);
    public static readonly UiConfigStruct UiGuideMask = new("UiGuideMask", AssetBundleName.Common, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UiGuideOpening = new("UiGuideOpening", AssetBundleName.Common, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UiFeatureUnlock = new("UiFeatureUnlock", AssetBundleName.Common, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UiFingerHelper = new("UiFingerHelper", AssetBundleName.Common, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct WaitMask = new("WaitMask", AssetBundleName.Common, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UITips = new("UiTips", AssetBundleName.Common, UiViewType.Systeam, UiActionType.Pop);
    public static readonly UiConfigStruct UiSetting = new("UiSetting", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiQuestList = new("UiQuestList", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiSeasonPassQuestList = new("UiSeasonPassQuestList", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiSeasonPass = new("UiSeasonPass", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Anything, canLostFocus: false);
    public static readonly UiConfigStruct UiFirstRecharge = new("UiFirstRecharge", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiGrowthPack = new("UiGrowthPack", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiGrowthPackPop = new("UiGrowthPackPop", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct ComLoading = new("ComLoading", AssetBundleName.Common, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UiWaitFor = new("UiWaitFor", AssetBundleName.Init, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UiAdLoading = new("UiAdLoading", AssetBundleName.Init, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UiAddiction = new("UiAddiction", AssetBundleName.Init, UiViewType.Systeam, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiAddictionTips = new("UiAddictionTips", AssetBundleName.Init, UiViewType.Systeam, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiLogin = new("UiLogin", AssetBundleName.Init, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UiLoginPlatform = new("UiLoginPlatform", AssetBundleName.Init, UiViewType.Systeam, canLostFocus: false);
    public static readonly UiConfigStruct UiPrivacyAgreement = new("UIPrivacyAgreement", AssetBundleName.Init, UiViewType.Systeam, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiHallMain = new("UiHallMain", AssetBundleName.HallMain, UiViewType.Window);
    public static readonly UiConfigStruct UiWindowBottomBar = new("UiWindowBottomBar", AssetBundleName.Common, UiViewType.WindowTop);
    public static readonly UiConfigStruct UiStageSelect = new("UiStageSelect", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiShop = new("UiShops", AssetBundleName.HallOther, UiViewType.Window);
    public static readonly UiConfigStruct UiGameReward = new("UiGameReward", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiShopTips = new("UiShopTips", AssetBundleName.HallOther, UiViewType.Systeam, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiMenu = new("UiMenu", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiCDK = new("UiCDK", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiOperaList = new("UiOperaList", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiAttendance = new("UiAttendance", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiOnlineReward = new("UiOnlineReward", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiGetReward = new("UiGetReward", AssetBundleName.Common, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiGetShopReward = new("UiGetShopReward", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UIShopProbabilityInfo = new("UiShopProbabilityInfo", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiShopPackSelect = new("UiShopPackSelect", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiHeroSelect = new("UiHeroSelect", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiHeroShow = new("UiHeroShow", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiHeroAttribute = new("UiHeroAttribute", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiItemInfo = new("UiItemInfo", AssetBundleName.Common, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiItemInfo2 = new("UiItemInfo2", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiItemOptional = new("UiItemOptional", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiItemOptionalEnsure = new("UiItemOptionalEnsure", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiShopPay = new("UiShopPay", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiCurrency = new("UiCurrency", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiInventoryFilter = new("UiInventoryFilter", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiAbility = new("UiAbility", AssetBundleName.HallOther, UiViewType.Window);
    public static readonly UiConfigStruct UiAbilityContent = new("UiAbilityContent", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiStageDrop = new("UiStageDrop", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiLanguages = new("UiLanguages", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiServiceTerm = new("UiServiceTerm", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiHideTerm = new("UiHideTerm", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiEmailList = new("UiEmailList", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiEmailInfo = new("UiEmailInfo", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiNotice = new("UiNotice", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiRankList = new("UiRankList", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiRankReward = new("UiRankReward", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiAccount = new("UiAccount", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiRename = new("UiRename", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiBossReward = new("UiBossReward", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiInventory = new("UiInventory", AssetBundleName.HallOther, UiViewType.Window);
    public static readonly UiConfigStruct UiStatueCraft = new("UiStatueCraft", AssetBundleName.HallOther, UiViewType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiInventoryTips = new("UiInventoryTips", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiInventoryStatueTips = new("UiInventoryStatueTips", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiTowerTips = new("UiTowerTips", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiInventoryTowerSelect = new("UiInventoryTowerSelect", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiCaptureEquipment = new("UiCaptureEquipment", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiCaptureTip = new("UiCaptureTip", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiEquipmentContrast = new("UiEquipmentContrast", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiCaptureDiscard = new("UiCaptureDiscard", AssetBundleName.HallMain, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiInventoryReforge = new("UiInventoryReforge", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiInventorySuperiorReforge = new("UiInventorySuperiorReforge", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiGameMain = new("UiGameMain", AssetBundleName.Battle, UiViewType.Window);
    public static readonly UiConfigStruct UiGameSetting = new("UiGameSetting", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiExtraGains = new("UiExtraGains", AssetBundleName.Battle, UiViewType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiGameRevival = new("UiGameRevival", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiTowerExplain1 = new("UiTowerExplain1", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiTowerExplain2 = new("UiTowerExplain2", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiTowerExplain3 = new("UiTowerExplain3", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UiHeroInfo = new("UiHeroInfo", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop);
    public static readonly UiConfigStruct UIBattleBuff = new("UIBattleBuff", AssetBundleName.Battle, UiViewType.Pop, UiActionType.Pop);

    /// <summary>Null when no screen has this name here.</summary>
    public static UiConfigStruct? Find(string entryName)
        => typeof(UiConfig).GetField(entryName, BindingFlags.Public | BindingFlags.Static)?.GetValue(null) as UiConfigStruct?;
}
