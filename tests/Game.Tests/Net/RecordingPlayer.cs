/*
 * Stands in for both the profile and the effects of a push, and writes each call as one line of
 * text. Because both roles share Lines, a test can check the order of calls across them. The
 * setters note their argument without storing it, so the lists read back from here stay as the
 * test set them.
 */
using MessageStruct;

namespace Game.Tests;

/// <summary>A profile, and the rest of the game behind pushes, that write down what reaches them.</summary>
public sealed class RecordingPlayer : IUserData, IPushEffects
{
    public List<string> Lines { get; } = [];

    /// <summary>
    /// Decides whether GetUserData returns this object or null, which is how a push before login is
    /// played.
    /// </summary>
    public bool IsLoggedIn { get; set; } = true;

    public bool IsShopShown { get; set; }

    public int State { get; set; }

    /// <summary>
    /// Starts empty rather than null; the same goes for the lists below. A test may assign null to
    /// try a profile without that list.
    /// </summary>
    public List<MsgHero>? Hero { get; set; } = [];

    public List<Equip>? Equip { get; set; } = [];

    public List<Equip>? Scratch { get; set; } = [];

    public List<Tower>? Tower { get; set; } = [];

    public List<Statue>? Statue { get; set; } = [];

    public List<Item>? ItemList { get; set; } = [];

    /// <summary>
    /// Gives entries such as "7001 L1+14 new": ID, level, experience, and the mark when is_new is
    /// set.
    /// </summary>
    public void SetHeroData(List<MsgHero> heroes) =>
        Note("heroes", heroes.Select(hero => $"{hero.id} L{hero.level}+{hero.exp}{(hero.is_new ? " new" : "")}"));

    public void SetEquipData(List<Equip> equipment) => Note("equipment", equipment.Select(piece => $"{piece.tid} L{piece.level}"));

    /// <summary>
    /// Written as "captured", which sets these pieces apart from the "equipment" of the method
    /// above although both are of type Equip.
    /// </summary>
    public void SetScratchData(List<Equip> captured) => Note("captured", captured.Select(piece => $"{piece.tid} L{piece.level}"));

    public void SetTowerData(List<Tower> towers) =>
        Note("towers", towers.Select(tower => $"{tower.tid} L{tower.level}+{tower.exp}{(tower.is_new ? " new" : "")}"));

    /// <summary>
    /// sendEvent is not written down, here or in the other setters that take it, so a test cannot
    /// tell its value from the lines.
    /// </summary>
    public void SetStatueList(List<Statue> statues, bool sendEvent) => Note("statues", statues.Select(statue => $"{statue.tid} L{statue.level}"));

    public void SetItemList(List<Item> items) => Note("items", ToText(items));

    /// <summary>
    /// Notes just the number of mails; their content does not reach the lines.
    /// </summary>
    public void SetEmailData(List<MsgEmail> mails) => Lines.Add($"{mails.Count} mails");

    /// <summary>
    /// A missing count leaves its side empty: null to 7 gives "red diamonds &gt;7".
    /// </summary>
    public void SetRedDiamond(int? oldCount, int? newCount) => Lines.Add($"red diamonds {oldCount}>{newCount}");

    public void SetBlueDiamond(int? oldCount, int? newCount) => Lines.Add($"diamonds {oldCount}>{newCount}");

    public void SetExp(long? oldCount, long? newCount) => Lines.Add($"experience {oldCount}>{newCount}");

    public void SetNoAds(long? oldCount, long? newCount, bool sendEvent) => Lines.Add($"no ads {oldCount}>{newCount}");

    public void SetDoubleExp(long? oldCount, long? newCount, bool sendEvent) => Lines.Add($"double experience {oldCount}>{newCount}");

    public void SetGameSpeedUp(long? oldCount, long? newCount, bool sendEvent) => Lines.Add($"speed {oldCount}>{newCount}");

    /// <summary>
    /// The values are bools, so a change reads "pass False&gt;True".
    /// </summary>
    public void SetSeasonPassAdvencedState(bool? oldValue, bool? newValue, bool sendEvent) => Lines.Add($"pass {oldValue}>{newValue}");

    public void SetNextRecoverTime(long staminaNextRecoverAt, long sweepNextRecoverAt) =>
        Lines.Add($"recover {staminaNextRecoverAt} {sweepNextRecoverAt}");

    public IUserData? GetUserData() => IsLoggedIn ? this : null;

    public void ShowGetReward(List<Item> items) => Note("popup", ToText(items));

    /// <summary>
    /// Both lists run together, the extra items last, and the line does not show where one ends.
    /// </summary>
    public void ShowGetShopReward(List<Item> items, List<Item> extraItems) => Note("shop popup", ToText([.. items, .. extraItems]));

    /// <summary>
    /// The key is left out, so tests see that a toast came but not which.
    /// </summary>
    public void ShowToast(string textKey) => Lines.Add("toast");

    /// <summary>
    /// The confirmed action is not run: whatever depends on the player's consent does not happen
    /// here.
    /// </summary>
    public void ShowTips(string textKey, string confirmKey, Action confirmed) => Lines.Add("tips");

    public void ShowAddictionTips(string textKey) => Lines.Add("addiction tips");

    /// <summary>
    /// The changes are not noted, just that the flight was prepared at this point in the order.
    /// </summary>
    public void PrepareCurrencyFlight(List<ChangeInfo>? change) => Lines.Add("flight");

    public void NotifyRewardPopupShown(string screenName) => Lines.Add($"shown {screenName}");

    public void NotifyRewardPopupSkipped(string reason) => Lines.Add("skipped");

    public void RequestGrowthPacks() => Lines.Add("ask growth packs");

    public void RefreshShopAfterCashPayment() => Lines.Add("ask shop");

    public void RefreshPurchaseLimits() => Lines.Add("ask limits");

    public void CheckMailRedPoint() => Lines.Add("mail point");

    public void RequestQuests() => Lines.Add("ask quests");

    private static IEnumerable<string> ToText(List<Item> items) => items.Select(item => $"{item.tid}x{item.num}");

    /// <summary>
    /// An empty list still leaves a line, such as "heroes []", so a call without entries is not
    /// mistaken for no call.
    /// </summary>
    private void Note(string what, IEnumerable<string> entries) => Lines.Add($"{what} [{string.Join(", ", entries)}]");
}
