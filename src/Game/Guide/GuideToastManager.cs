using System.Globalization;

namespace Game;

/// <summary>
/// Whispers in the hall what the player may have overlooked: a new hero, loot that waits, a reward to claim. Nobody hears the same thing
/// twice in eight hours, and nobody who knows his way.
/// </summary>
public sealed class GuideToastManager : Manager<GuideToastManager>
{
    private const string LastShownTimeKeyPrefix = "GuideToastManager.LastShownUtcTicks.";
    private const int m_hideFromStage = 20;
    private const float LiveTime = 5;

    private static readonly TimeSpan ToastCooldown = TimeSpan.FromHours(8);

    private static bool KnowsHisWay =>
        UserManager.Current is { StageInfo.stage: >= m_hideFromStage and var stage } && !GlobalData.IsGuideStage(stage);

    public override void Init()
    {
        base.Init();
        EventManager.addEvent<UiConfigStruct>(EventName.System_UI_Show, OnUiShown, m_eventList);
    }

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
            _ = user.HasClaimableStageReward() && TryShow(ComUiToastPoint.StageClearReward);
        }
        else if (user.Hero?.Exists(static hero => hero.is_new) != true || !TryShow(ComUiToastPoint.Hero))
        {
            _ = InventoryManager.Instance.GetCaptureEquipents().Length > 0 && TryShow(ComUiToastPoint.Loot);
        }
    }

    /// <returns>False when the player has heard it not long ago.</returns>
    private bool TryShow(ComUiToastPoint point)
    {
        var key = LastShownTimeKeyPrefix + point;
        var now = Clock.Utc.UtcTicks;
        if (long.TryParse(Storage.Preferences.GetString(key), NumberStyles.None, CultureInfo.InvariantCulture, out var last)
            && now - last < ToastCooldown.Ticks)
        {
            return false;
        }
        Storage.Preferences.Set(key, now.ToString(CultureInfo.InvariantCulture));
        EventManager.sendEvent(EventName.UI_ComUiToast_Show, point, TextOf(point), LiveTime);
        return true;
    }

    private static void HideAll()
    {
        foreach (var point in Enum.GetValues<ComUiToastPoint>())
        {
            EventManager.sendEvent(EventName.UI_ComUiToast_Hide, point);
        }
    }

    private static string TextOf(ComUiToastPoint point) => LocalizedUtil.Instance.StringHelper(point switch
    {
        ComUiToastPoint.Loot => "020080fb-8798-4b13-bb59-5905dfad6eaa",
        ComUiToastPoint.Hero => "37f6a6ed-9fe0-41ab-bff4-ab674b554f74",
        _ => "df93637f-d48f-45c8-91ae-47db67904db0",
    });
}
