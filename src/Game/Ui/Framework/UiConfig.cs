/*
 * Holds a descriptor for each screen: its name, bundle, layer, way to appear and whether it can
 * lose focus. Static initializers build them, mostly through the five factory methods at the end,
 * while the odd cases call the constructor themselves. UiBase.Init copies a descriptor into its
 * screen, which takes its default show action from it and sends it along with the show and hide
 * events. Find looks a field up by reflection, so renaming one still compiles but breaks the
 * tables that name it.
 */
using System.Reflection;

namespace Game;

/// <summary>The descriptors of all screens. Tables name a screen by its field here.</summary>
public static class UiConfig
{
    /// <summary>Stands in the start scene, and is never loaded as a screen.</summary>
    public static readonly UiConfigStruct UiLoading = new(nameof(Game.UiLoading), AssetBundleName.Init, UiViewType.Window);

    // Pages: one covers the others.
    public static readonly UiConfigStruct UiHallMain = Page("UiHallMain", AssetBundleName.HallMain);
    /// <summary>
    /// The field and the name differ here. Find("UiShop") returns this descriptor and
    /// Find("UiShops") returns null, while the screen reports itself as UiShops, both from
    /// GetUiName and in the page view that OnShow tracks. Changing the string therefore changes the
    /// tracked name as well.
    /// </summary>
    public static readonly UiConfigStruct UiShop = Page("UiShops", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiAbility = Page("UiAbility", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiInventory = Page("UiInventory", AssetBundleName.HallOther);
    /// <summary>
    /// The one page from the battle bundle; the pages above it come from the two hall bundles.
    /// </summary>
    public static readonly UiConfigStruct UiGameMain = Page("UiGameMain", AssetBundleName.Battle);

    // Popups that make room for a later one and come back after it.
    public static readonly UiConfigStruct UiMenu = Popup("UiMenu", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiCDK = Popup("UiCDK", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiLanguages = Popup("UiLanguages", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiServiceTerm = Popup("UiServiceTerm", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiHideTerm = Popup("UiHideTerm", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiNotice = Popup("UiNotice", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiRename = Popup("UiRename", AssetBundleName.HallMain);
    /// <summary>
    /// Not part of Rewards, so whatever waits for that list does not wait for this screen.
    /// </summary>
    public static readonly UiConfigStruct UiBossReward = Popup("UiBossReward", AssetBundleName.Battle);
    public static readonly UiConfigStruct UiInventoryTowerSelect = Popup("UiInventoryTowerSelect", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiInventoryReforge = Popup("UiInventoryReforge", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiInventorySuperiorReforge = Popup("UiInventorySuperiorReforge", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiGameSetting = Popup("UiGameSetting", AssetBundleName.Battle);
    /// <summary>
    /// The three explanations are separate screens with a field each, so a table has to name the
    /// exact one, number included.
    /// </summary>
    public static readonly UiConfigStruct UiTowerExplain1 = Popup("UiTowerExplain1", AssetBundleName.Battle);
    public static readonly UiConfigStruct UiTowerExplain2 = Popup("UiTowerExplain2", AssetBundleName.Battle);
    public static readonly UiConfigStruct UiTowerExplain3 = Popup("UiTowerExplain3", AssetBundleName.Battle);
    public static readonly UiConfigStruct UiHeroInfo = Popup("UiHeroInfo", AssetBundleName.Battle);
    /// <summary>
    /// The lookup by name is case-sensitive. Find("UIBattleBuff") succeeds, whereas the spelling
    /// with a small i, which most fields here use, returns null.
    /// </summary>
    public static readonly UiConfigStruct UIBattleBuff = Popup("UIBattleBuff", AssetBundleName.Battle);

    // Popups that stay below a later one.
    public static readonly UiConfigStruct UiSetting = LastingPopup("UiSetting", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiQuestList = LastingPopup("UiQuestList", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiSeasonPassQuestList = LastingPopup("UiSeasonPassQuestList", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiFirstRecharge = LastingPopup("UiFirstRecharge", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiGrowthPack = LastingPopup("UiGrowthPack", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiGrowthPackPop = LastingPopup("UiGrowthPackPop", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiStageSelect = LastingPopup("UiStageSelect", AssetBundleName.HallMain);
    /// <summary>
    /// One of the three descriptors in Rewards. Static initializers run from top to bottom and the
    /// list copies the values, so these three fields must stay above it; a field moved below would
    /// enter the list as an empty struct without a name.
    /// </summary>
    public static readonly UiConfigStruct UiGameReward = LastingPopup("UiGameReward", AssetBundleName.Battle);
    public static readonly UiConfigStruct UiOperaList = LastingPopup("UiOperaList", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiAttendance = LastingPopup("UiAttendance", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiOnlineReward = LastingPopup("UiOnlineReward", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiGetReward = LastingPopup("UiGetReward", AssetBundleName.Common);
    /// <summary>
    /// Despite its likeness to UiGetReward, this one is missing from Rewards. A new reward screen
    /// counts there just when it is added to the list by hand.
    /// </summary>
    public static readonly UiConfigStruct UiReward = LastingPopup("UiReward", AssetBundleName.Common);
    public static readonly UiConfigStruct UiGetShopReward = LastingPopup("UiGetShopReward", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UIShopProbabilityInfo = LastingPopup("UiShopProbabilityInfo", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiShopPackSelect = LastingPopup("UiShopPackSelect", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiHeroSelect = LastingPopup("UiHeroSelect", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiHeroShow = LastingPopup("UiHeroShow", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiHeroAttribute = LastingPopup("UiHeroAttribute", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiItemInfo = LastingPopup("UiItemInfo", AssetBundleName.Common);
    /// <summary>
    /// Comes from another bundle than UiItemInfo, so the two cannot be swapped without a look at
    /// which bundle is loaded.
    /// </summary>
    public static readonly UiConfigStruct UiItemInfo2 = LastingPopup("UiItemInfo2", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiItemOptional = LastingPopup("UiItemOptional", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiItemOptionalEnsure = LastingPopup("UiItemOptionalEnsure", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiShopPay = LastingPopup("UiShopPay", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiCurrency = LastingPopup("UiCurrency", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiInventoryFilter = LastingPopup("UiInventoryFilter", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiAbilityContent = LastingPopup("UiAbilityContent", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiStageDrop = LastingPopup("UiStageDrop", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiEmailList = LastingPopup("UiEmailList", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiEmailInfo = LastingPopup("UiEmailInfo", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiRankList = LastingPopup("UiRankList", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiRankReward = LastingPopup("UiRankReward", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiAccount = LastingPopup("UiAccount", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiInventoryTips = LastingPopup("UiInventoryTips", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiInventoryStatueTips = LastingPopup("UiInventoryStatueTips", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiTowerTips = LastingPopup("UiTowerTips", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiCaptureEquipment = LastingPopup("UiCaptureEquipment", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiCaptureTip = LastingPopup("UiCaptureTip", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiEquipmentContrast = LastingPopup("UiEquipmentContrast", AssetBundleName.HallOther);
    public static readonly UiConfigStruct UiCaptureDiscard = LastingPopup("UiCaptureDiscard", AssetBundleName.HallMain);
    public static readonly UiConfigStruct UiGameRevival = LastingPopup("UiGameRevival", AssetBundleName.Battle);

    // Above all popups.
    public static readonly UiConfigStruct UiGuideMask = Overlay("UiGuideMask", AssetBundleName.Common);
    public static readonly UiConfigStruct UiGuideOpening = Overlay("UiGuideOpening", AssetBundleName.Common);
    public static readonly UiConfigStruct UiFeatureUnlock = Overlay("UiFeatureUnlock", AssetBundleName.Common);
    public static readonly UiConfigStruct UiFingerHelper = Overlay("UiFingerHelper", AssetBundleName.Common);
    public static readonly UiConfigStruct WaitMask = Overlay("WaitMask", AssetBundleName.Common);
    public static readonly UiConfigStruct ComLoading = Overlay("ComLoading", AssetBundleName.Common);
    /// <summary>
    /// From here to the end of the group the screens come from the Init bundle, as UiLoading does,
    /// and not from Common.
    /// </summary>
    public static readonly UiConfigStruct UiWaitFor = Overlay("UiWaitFor", AssetBundleName.Init);
    public static readonly UiConfigStruct UiAdLoading = Overlay("UiAdLoading", AssetBundleName.Init);
    public static readonly UiConfigStruct UiLogin = Overlay("UiLogin", AssetBundleName.Init);
    public static readonly UiConfigStruct UiLoginPlatform = Overlay("UiLoginPlatform", AssetBundleName.Init);

    // Above all popups, popping in.
    public static readonly UiConfigStruct UiAddiction = OverlayPopup("UiAddiction", AssetBundleName.Init);
    public static readonly UiConfigStruct UiAddictionTips = OverlayPopup("UiAddictionTips", AssetBundleName.Init);
    /// <summary>
    /// Here the capitals are the other way round: the field starts with Ui and the name with UI.
    /// Tables use the first, and GetUiName returns the second.
    /// </summary>
    public static readonly UiConfigStruct UiPrivacyAgreement = OverlayPopup("UIPrivacyAgreement", AssetBundleName.Init);
    /// <summary>
    /// Unlike the three above, it needs the HallOther bundle and not Init.
    /// </summary>
    public static readonly UiConfigStruct UiShopTips = OverlayPopup("UiShopTips", AssetBundleName.HallOther);

    // Others.
    public static readonly UiConfigStruct UiToast = new("UiToast", AssetBundleName.Common, UiViewType.Systeam, canLostFocus: false);
    /// <summary>It also tells that other bundles did not load.</summary>
    public static readonly UiConfigStruct UITips = new("UiTips", AssetBundleName.Init, UiViewType.Systeam, UiActionType.Pop);
    /// <summary>
    /// Show hands this screen to OnAnythingActionShow, and the show event goes out when that method
    /// calls back. An override that drops the callback would leave OnShowActionEnd and the event
    /// out; without an override the base calls back at once, and the screen appears without
    /// animation.
    /// </summary>
    public static readonly UiConfigStruct UiSeasonPass =
        new("UiSeasonPass", AssetBundleName.HallOther, UiViewType.Pop, UiActionType.Anything, canLostFocus: false);
    /// <summary>
    /// The one descriptor on the WindowTop layer, which is why no factory method covers it.
    /// </summary>
    public static readonly UiConfigStruct UiWindowBottomBar = new("UiWindowBottomBar", AssetBundleName.Common, UiViewType.WindowTop);
    /// <summary>
    /// Written out because LastingPopup would add the pop animation. It shares the layer and the
    /// lasting focus with those popups, but leaves the action to the constructor's default, as
    /// UiExtraGains does.
    /// </summary>
    public static readonly UiConfigStruct UiStatueCraft = new("UiStatueCraft", AssetBundleName.HallOther, UiViewType.Pop, canLostFocus: false);
    public static readonly UiConfigStruct UiExtraGains = new("UiExtraGains", AssetBundleName.Battle, UiViewType.Pop, canLostFocus: false);

    /// <summary>They show what the player has got. Other news waits until he has closed them.</summary>
    public static IReadOnlyList<UiConfigStruct> Rewards { get; } = [UiGetReward, UiGetShopReward, UiGameReward];

    /// <summary>Null when no screen has this name here.</summary>
    public static UiConfigStruct? Find(string entryName) =>
        typeof(UiConfig).GetField(entryName, BindingFlags.Public | BindingFlags.Static)?.GetValue(null) as UiConfigStruct?;

    /// <summary>
    /// Sets the layer alone and leaves the action and the focus rule to the constructor's defaults.
    /// </summary>
    private static UiConfigStruct Page(string name, AssetBundleName bundle) => new(name, bundle, UiViewType.Window);

    /// <summary>
    /// The action applies when Show is called without one: PopIn then grows the screen from nothing
    /// past its size and back in 0.04 + 0.08 = 0.12 seconds. Hide does not read it, so a plain
    /// Hide() closes even these screens at once, and a shrinking exit has to be asked for with
    /// UiActionType.Pop.
    /// </summary>
    private static UiConfigStruct Popup(string name, AssetBundleName bundle) => new(name, bundle, UiViewType.Pop, UiActionType.Pop);

    /// <summary>
    /// Differs from Popup in the focus flag alone. UiBase.Init copies it, and CanLostFocus then
    /// answers false for the screen.
    /// </summary>
    private static UiConfigStruct LastingPopup(string name, AssetBundleName bundle) =>
        new(name, bundle, UiViewType.Pop, UiActionType.Pop, canLostFocus: false);

    /// <summary>
    /// Shares the layer with UiToast and UITips. No action is given, so a screen that should pop in
    /// belongs in OverlayPopup.
    /// </summary>
    private static UiConfigStruct Overlay(string name, AssetBundleName bundle) => new(name, bundle, UiViewType.Systeam, canLostFocus: false);

    /// <summary>
    /// Overlay with the pop animation added; the focus flag stays false, so these screens also
    /// answer false to CanLostFocus.
    /// </summary>
    private static UiConfigStruct OverlayPopup(string name, AssetBundleName bundle) =>
        new(name, bundle, UiViewType.Systeam, UiActionType.Pop, canLostFocus: false);
}
