namespace Game;

// Tells how new players get on. Each line is sent once in a run.
public sealed partial class GuideManager
{
    private const string Stage1BattleIntroGuideKey = "guide_stage1_battle_intro";

    private readonly HashSet<string> m_tracked = [];

    private string Seconds => ((int)Clock.RealTime).ToString();

    /// <summary>The player steers. How long it took a new one to find out is told once.</summary>
    public void TryTrackFirstControl()
    {
        if (GameData.Peek is { CurGameStage: StageIds.FirstLesson })
        {
            TrackOnce("first_control");
        }
    }

    /// <summary>The player is about to wear a weapon.</summary>
    public void TryTrackWeaponEquipComplete() =>
        TrackStep("weapon_equip_complete", Stage1BagEquipGuideKey, UiConfig.UiInventoryTips, "m_btnConfirm");

    /// <summary>The player is about to place a tower.</summary>
    public void TryTrackTowerEquipComplete() =>
        TrackStep("tower_equip_complete", Stage2TowerEquipGuideKey, UiConfig.UiInventoryTowerSelect, "GetGuideMiddleTowerTarget");

    private static void TrackStart(string guideKey)
    {
        if (guideKey == Stage1BattleIntroGuideKey)
        {
            DotSystem.Track("tutorial_start");
            IranChannelEvents.TutorialStart();
        }
    }

    private void TrackStage(int stage)
    {
        if (stage == StageIds.SecondLesson)
        {
            TrackOnce("tutorial_level2_start");
        }
    }

    private void TrackStep(string eventName, string guideKey, UiConfigStruct page, string field)
    {
        if (GetCurrentGuideKey() == guideKey && CurrentStep?.PageTarget == page.name && CurrentStep.TargetField == field)
        {
            TrackOnce(eventName);
        }
    }

    private void TrackOnce(string eventName)
    {
        if (m_tracked.Add(eventName))
        {
            DotSystem.Track(eventName, Seconds);
        }
    }
}
