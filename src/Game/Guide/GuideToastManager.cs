/*
 * Reacts to screens being shown and sends the events that make hints appear or vanish; it draws
 * nothing itself. When the hall or the stage selection opens, OnUiShown picks at most one hint and
 * hands it to Show. Show first asks whether the player has come too far for hints, then whether
 * this hint's cooldown, kept in the preferences, has run out.
 */
using System.Globalization;

namespace Game;

/// <summary>
/// Whispers in the hall what the player may have overlooked: a new hero, loot that waits, a reward to claim. Nobody hears the same thing
/// twice in eight hours, and nobody who knows his way.
/// </summary>
public sealed class GuideToastManager : Manager<GuideToastManager>
{
    /// <summary>
    /// The name of the toast point is appended, so each kind of hint has its own cooldown. After
    /// renaming a point, its stored time is no longer found.
    /// </summary>
    private const string LastShownTimeKeyPrefix = "GuideToastManager.LastShownUtcTicks.";
    private const float LiveTime = 5;

    private static readonly TimeSpan ToastCooldown = TimeSpan.FromHours(8);

    private bool m_isStageLimitEnabled = true;
    private int m_hideFromStage = 20;

    /// <summary>
    /// With the starting values stage 19 still gets hints and stage 20 gets none, unless it counts
    /// as a guide stage. A limit of 0 or less switches the rule off.
    /// </summary>
    private bool KnowsHisWay => m_isStageLimitEnabled && m_hideFromStage > 0
        && UserManager.Current?.StageInfo is { stage: var stage } && stage >= m_hideFromStage && !GlobalData.IsGuideStage(stage);

    public override void Init()
    {
        base.Init();
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Show, OnUiShown, m_eventList);
    }

    /// <summary>Does nothing when the player has heard it not long ago.</summary>
    /// <param name="content">Empty for the usual words.</param>
    /// <param name="liveTime">In seconds; below 0 for the usual time.</param>
    public void Show(ComUiToastPoint point, string content = "", float liveTime = -1)
    {
        if (KnowsHisWay)
        {
            HideAll();
            return;
        }
        if (IsCoolingDown(point))
        {
            return;
        }
        var usual = UsualOf(point);
        Storage.Preferences.Set(LastShownTimeKeyPrefix + point, Clock.Utc.UtcTicks.ToString(CultureInfo.InvariantCulture));
        EventManager.sendEvent(
            EventName.UI_ComUiToast_Show, point, content.Length > 0 ? content : usual.content, liveTime >= 0 ? liveTime : usual.liveTime);
    }

    public void ShowLoot(string content = "", float liveTime = -1) => Show(ComUiToastPoint.Loot, content, liveTime);

    public void ShowHero(string content = "", float liveTime = -1) => Show(ComUiToastPoint.Hero, content, liveTime);

    public void ShowStageClearReward(string content = "", float liveTime = -1) => Show(ComUiToastPoint.StageClearReward, content, liveTime);

    public void Hide(ComUiToastPoint point) => EventManager.sendEvent(EventName.UI_ComUiToast_Hide, point);

    public void HideAll() => Array.ForEach(Enum.GetValues<ComUiToastPoint>(), Hide);

    /// <param name="hideFromStage">Who has come so far knows his way.</param>
    public void SetStageLimit(bool isEnabled, int hideFromStage) => (m_isStageLimitEnabled, m_hideFromStage) = (isEnabled, hideFromStage);

    private void OnUiShown(UiConfigStruct screen)
    {
        var isHall = screen.name == UiConfig.UiHallMain.name;
        if ((!isHall && screen.name != UiConfig.UiStageSelect.name) || UserManager.Current is not { } user)
        {
            return;
        }
        if (KnowsHisWay)
        {
            HideAll();
        }
        else if (!isHall)
        {
            // A stage selection without a reward ends here. Joined to the condition above, this
            // check would let it fall through to the hall's hints.
            if (user.HasClaimableStageReward())
            {
                ShowStageClearReward();
            }
        }
        else if (user.Hero?.Exists(static hero => hero.is_new) == true && !IsCoolingDown(ComUiToastPoint.Hero))
        {
            // The cooldown is part of this condition although Show checks it too: otherwise a hero
            // who stays new would take this branch each time and keep loot from being mentioned.
            ShowHero();
        }
        else if (InventoryManager.Instance.GetCaptureEquipents().Length > 0)
        {
            ShowLoot();
        }
    }

    /// <summary>
    /// A missing or unreadable time does not parse and counts as no cooldown. A hint shown at 10:00
    /// is held back until 18:00 and may come again from then on.
    /// </summary>
    private bool IsCoolingDown(ComUiToastPoint point) =>
        long.TryParse(Storage.Preferences.GetString(LastShownTimeKeyPrefix + point), NumberStyles.None, CultureInfo.InvariantCulture, out var last)
        && Clock.Utc.UtcTicks - last < ToastCooldown.Ticks;

    private static GuideToastDisplayConfig UsualOf(ComUiToastPoint point) => new(LocalizedUtil.Instance.StringHelper(point switch
    {
        ComUiToastPoint.Loot => "020080fb-8798-4b13-bb59-5905dfad6eaa",
        ComUiToastPoint.Hero => "37f6a6ed-9fe0-41ab-bff4-ab674b554f74",
        _ => "df93637f-d48f-45c8-91ae-47db67904db0",
    }), LiveTime);
}
