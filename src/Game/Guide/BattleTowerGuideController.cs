/*
 * Turns events of the battle and changes of the hand into deferred actions, which go out through
 * EventManager and come back to OnDeferredAction. That starts one of two routines: PointLater,
 * which ends in PointAtCard, or HideArrowLater. FindCard decides whether there is a card to point
 * at, and m_guidedType stays set while the lesson is being shown. A fitting build or a higher
 * level ends the lesson through HideForBattleEnd, and Enabled resets everything for the next
 * battle.
 */
using System.Numerics;

namespace Game;

/// <summary>
/// Teaches in the first three battles what the cards are for: to build a tower, then to make one better. It points at a card whenever the
/// player is free for it, until he has done it once. Stands on the battle's main screen and begins anew whenever that is shown.
/// </summary>
public sealed class BattleTowerGuideController : Component
{
    private const string Stage1BattleIntroGuideKey = "guide_stage1_battle_intro";
    private const string BuildTextKey = "f3fa8fa6-8d3d-46b8-bba6-a2183d4cae90";
    private const string UpgradeTextKey = "c0ac8e0f-e424-456e-8837-3a5efb6c2129";

    /// <summary>Before that the player has nothing to build.</summary>
    private const int BuildGuideRequiredBuffSelectCount = 2;

    /// <summary>Seconds of the battle.</summary>
    private const float BuildGuideArrowDuration = 5;

    /// <summary>
    /// Every handler added through EventManager is entered here, so that OnDestroyed can remove
    /// them together.
    /// </summary>
    private readonly EventManager.EventHandlerList m_eventList = [];

    [Authored] private UiTowerScrollView m_towerScrollView;

    /// <summary>While it is open, the player has to choose.</summary>
    [Authored] private UiGameBuffView m_buffView;

    [Authored] private SceneObject m_arrow;

    /// <summary>
    /// Counts only what the player picked himself since the last ResetForShow.
    /// </summary>
    private int m_buffSelectCount;
    /// <summary>
    /// The authored place of the arrow. PutArrowOver moves the arrow, so ResetForShow needs this to
    /// bring it back.
    /// </summary>
    private Vector2 m_arrowOffset;
    /// <summary>
    /// Keeps a PointLater that is still waiting from pointing after the end.
    /// </summary>
    private bool m_isOver;

    /// <summary>Waits until the player is free to look.</summary>
    private Routine? m_pointing;

    /// <summary>
    /// Kept apart from m_pointing, so that pointing anew does not stop the arrow's timer.
    /// </summary>
    private Routine? m_arrowDelay;

    /// <summary>The kind of the card that the finger points at.</summary>
    private TowerType? m_guidedType;

    /// <summary>
    /// Made at the first pointing of the build lesson. While it is set, later pointings show only
    /// the finger and leave area and arrow alone.
    /// </summary>
    private SceneObject? m_buildGuideArea;

    private static int Stage => GameData.Peek?.CurGameStage ?? 0;

    private static bool IsUpgradeStage => Stage is StageIds.SecondLesson or StageIds.LastLesson;

    /// <summary>Null for what is done at once.</summary>
    public IEnumerator<Wait>? GetDeferredActionRoutine(BattleTowerGuideDeferredAction action) => action switch
    {
        BattleTowerGuideDeferredAction.HideBuildGuideArrowAfterDelay => HideArrowLater(),
        BattleTowerGuideDeferredAction.CancelHideBuildGuideArrowDelay => null,
        _ => PointLater(),
    };

    /// <summary>For another battle.</summary>
    public void ResetForShow()
    {
        m_buffSelectCount = 0;
        m_isOver = false;
        m_arrow.Box!.Offset = m_arrowOffset;
        HideArrow();
    }

    /// <summary>Nothing is left to teach in this battle.</summary>
    public void HideForBattleEnd()
    {
        // Runs not only at the end of the battle but also when the lesson is learned or the
        // component is disabled. Clearing AskedCells lifts the limit on where to build.
        m_isOver = true;
        StopPointing();
        HideArrow();
        m_buildGuideArea?.Destroy();
        m_buildGuideArea = null;
        m_towerScrollView.AskedCells = null;
    }

    protected override void Created()
    {
        m_arrowOffset = m_arrow.Box!.Offset;
        m_towerScrollView.Changed += OnHandChanged;
        EventManager.addEvent<BattleTowerGuideDeferredAction>(EventName.Guide_Tower_Deferred_Action, OnDeferredAction, m_eventList);
        EventManager.addEvent<int, bool>(EventName.Game_Select_Buff, OnPicked, m_eventList);
        // The special choice counts as a pick by the player; the 0 is not read by OnPicked.
        EventManager.addEvent<List<BuffBase>>(EventName.Game_OnSpecialBuffSelectedEnd, _ => OnPicked(0, true), m_eventList);
        // New buffs are being offered, so the finger goes away. OnPicked brings it back after the
        // choice.
        EventManager.addEvent<List<BuffBase>, bool, bool>(EventName.Game_Buff_Random, (_, _, _) => StopPointing(), m_eventList);
        EventManager.addEvent<int, Vector2, int>(EventName.Tower_Build_Complete, OnBuilt, m_eventList);
        EventManager.addEvent<int, int, int, int, int>(EventName.Tower_UpLevel, OnLevel, m_eventList);
        EventManager.addEvent<int, int, int>(EventName.Guide_TowerCard_Drag_Start, OnDragStart, m_eventList);
        EventManager.addEvent<int, int, int>(EventName.Guide_TowerCard_Drag_End, OnPutBack, m_eventList);
        EventManager.addEvent<int, int, int>(EventName.Guide_TowerCard_Drag_Interrupted, OnPutBack, m_eventList);
        EventManager.addEvent<int, int, int, Box>(EventName.Guide_TowerCard_Upgradeable, (_, _, _, _) => TryPoint(), m_eventList);
        EventManager.addEvent<GameOverState>(EventName.Game_Over, _ => HideForBattleEnd(), m_eventList);
    }

    protected override void Enabled() => ResetForShow();

    protected override void Disabled() => HideForBattleEnd();

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private static void Defer(BattleTowerGuideDeferredAction action) =>
        EventManager.sendEvent(EventName.Guide_Tower_Deferred_Action, action);

    /// <summary>Only the first battles teach anything.</summary>
    private static void Defer(BattleTowerGuideDeferredAction toBuild, BattleTowerGuideDeferredAction toUpgrade)
    {
        // In a stage that is none of the three lessons neither action is sent, which keeps the
        // pointing silent there.
        if (IsUpgradeStage)
        {
            Defer(toUpgrade);
        }
        else if (Stage == StageIds.FirstLesson)
        {
            Defer(toBuild);
        }
    }

    private void OnDeferredAction(BattleTowerGuideDeferredAction action)
    {
        // These two actions concern the arrow's timer; all others restart the pointing.
        if (action is BattleTowerGuideDeferredAction.HideBuildGuideArrowAfterDelay or BattleTowerGuideDeferredAction.CancelHideBuildGuideArrowDelay)
        {
            Replace(ref m_arrowDelay);
        }
        else
        {
            Replace(ref m_pointing);
        }

        void Replace(ref Routine? routine)
        {
            // The latest request wins: three changes of the hand in one frame leave one routine,
            // not three. For the cancelling action there are no steps, so the old routine is
            // stopped and nothing follows.
            routine?.Stop();
            routine = IsRunning && GetDeferredActionRoutine(action) is { } steps ? StartRoutine(steps) : null;
        }
    }

    private void OnHandChanged()
    {
        if (m_towerScrollView.FindFirst(static _ => true) == null)
        {
            // Nothing is left to put where the arrow points.
            HideArrow();
        }
        // With an empty hand this also removes the finger, since PointAtCard then finds no card
        // and stops pointing.
        TryPoint();
    }

    /// <summary>The hand or the field is not as it was.</summary>
    private static void TryPoint() => Defer(BattleTowerGuideDeferredAction.TryShowBuildGuide, BattleTowerGuideDeferredAction.TryShowUpgradeGuide);

    private static void OnPutBack(int towerId, int towerType, int upgradeTowerIndex)
    {
        Defer(BattleTowerGuideDeferredAction.ReshowBuildGuide, BattleTowerGuideDeferredAction.ReshowUpgradeGuide);
        if (IsUpgradeStage)
        {
            // Both actions lead to PointLater and the second replaces the first, so the card is
            // still pointed at only once.
            Defer(BattleTowerGuideDeferredAction.RestoreUpgradeGuideMarker);
        }
    }

    private IEnumerator<Wait> PointLater()
    {
        // Waits at least one frame even when no choice is open, so that several events in a row
        // end in a single pointing.
        do
        {
            yield return Wait.Frame;
        }
        while (m_buffView.Object.IsActive);
        if (!m_isOver)
        {
            PointAtCard();
        }
    }

    private static IEnumerator<Wait> HideArrowLater()
    {
        yield return Wait.Seconds(BuildGuideArrowDuration);
        SetArrowVisible(false);
    }

    private void PointAtCard()
    {
        if (FindCard() is not { } card)
        {
            StopPointing();
            return;
        }
        // From here on OnBuilt, OnLevel and OnDragStart treat the lesson as being shown; while
        // this is null they leave it alone.
        m_guidedType = ((TowerCard)card.Card).Type;
        if (IsUpgradeStage)
        {
            EventManager.sendEvent(EventName.Map_Set_Tower_Up_Visible, (int)m_guidedType);
            PutArrowOver((TowerCard)card.Card);
        }
        else if (m_buildGuideArea == null)
        {
            m_buildGuideArea = AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, "BuildGuideArea")
                ?.Make(TileMapHelper.Instance.Object, active: true);
            // Must follow the making of the area, whose sprite supplies the cells, and come before
            // the finger is shown, which asks whether AskedCells is set.
            AskForTower();
            ShowArrow();
        }
        var text = LocalizedUtil.Instance.StringHelper(IsUpgradeStage ? UpgradeTextKey : BuildTextKey);
        UiManager.Instance.Show<UiFingerHelper>(UiConfig.UiFingerHelper, finger =>
            finger.ShowTowerCardDragUp(card.Box!, text, isLesson: m_towerScrollView.AskedCells != null));
    }

    /// <summary>
    /// A card is held far above the finger, so that a beginner who aims with the finger would build far from where the monsters pass.
    /// Who has won here, or has built already, may build where he likes.
    /// </summary>
    private void AskForTower()
    {
        // Without a profile the comparison with true fails as well, so the player is treated as
        // one who has not won.
        if (UserManager.Current?.HasClearedStage(StageIds.FirstLesson) != true && TowerManager.Instance.GetAllTower().Count == 0)
        {
            m_towerScrollView.AskedCells = m_buildGuideArea?.GetBelow<SpriteRenderer>()?.Sprite?.Area;
        }
    }

    private UiItemTowerGrid? FindCard()
    {
        if (IsUpgradeStage)
        {
            // No card in the hand that improves a standing tower means nothing to point at for
            // now.
            return m_towerScrollView.TryGetFirstUpgradeableTowerCard(out var card, out _) ? card : null;
        }
        // After one pick the result is still null, however many cards are in the hand; from the
        // second on any card will do, once the intro guide has started.
        var isReady = Stage == StageIds.FirstLesson && m_buffSelectCount >= BuildGuideRequiredBuffSelectCount
            && GuideTaskManager.Instance.HasGuideStarted(Stage1BattleIntroGuideKey);
        return isReady ? m_towerScrollView.FindFirst(static _ => true) : null;
    }

    private void OnPicked(int buffRuntimeId, bool byPlayer)
    {
        if (!byPlayer)
        {
            return;
        }
        m_buffSelectCount++;
        // The same action serves both lessons, as FindCard sorts out later what to point at.
        Defer(BattleTowerGuideDeferredAction.RestoreAfterBuffSelection, BattleTowerGuideDeferredAction.RestoreAfterBuffSelection);
        // Equal, not at least: in the upgrade lessons the arrow appears at the second pick and not
        // again at the third. The build lesson shows its arrow from PointAtCard.
        if (IsUpgradeStage && m_buffSelectCount == BuildGuideRequiredBuffSelectCount)
        {
            ShowArrow();
        }
    }

    private void OnDragStart(int towerId, int towerType, int upgradeTowerIndex)
    {
        if (m_guidedType == null || UiManager.Instance.GetUi(UiConfig.UiFingerHelper) is not UiFingerHelper finger)
        {
            return;
        }
        finger.HideFingerVisual();
        // The text speaks for the guided card, so it goes too when a card of another kind is
        // dragged.
        if (IsUpgradeStage && (int)m_guidedType != towerType)
        {
            finger.HideGuideText();
        }
    }

    private void OnBuilt(int towerId, Vector2 place, int towerIndex)
    {
        var type = CsvConfigManager.GetConfig<CsvTower>(towerId)?.TowerType;
        // In the build lesson any tower will do; in the upgrade lessons only one of the guided
        // kind ends it. Otherwise the field has changed and a new card may be worth pointing at.
        if (m_guidedType != null && (!IsUpgradeStage || type == (int)m_guidedType))
        {
            HideForBattleEnd();
        }
        else
        {
            TryPoint();
        }
    }

    private void OnLevel(int towerIndex, int towerType, int tileId, int levelBefore, int levelAfter)
    {
        // The kind of tower is not compared: any rise in level, such as 1 to 2, ends the lesson.
        if (m_guidedType != null && levelAfter > levelBefore)
        {
            HideForBattleEnd();
        }
    }

    /// <summary>Points at the first tower that the card makes better.</summary>
    private void PutArrowOver(TowerCard card)
    {
        // When no such tower is found, the arrow stays where it was.
        if (TowerManager.Instance.TryGetFirstUpgradeableTowerIndex(card.Type, card.Size, out var index)
            && TowerManager.Instance.GetTowerByIndex(index) is { } twin)
        {
            m_arrow.WorldPosition = PositionTools.WorldPointToUiPoint(twin.Object.WorldPosition);
        }
    }

    private void ShowArrow()
    {
        SetArrowVisible(true);
        // Replaces a timer that is still running, so an arrow shown again gets its full five
        // seconds.
        Defer(BattleTowerGuideDeferredAction.HideBuildGuideArrowAfterDelay);
    }

    private static void HideArrow()
    {
        // Otherwise an old timer could run out later and hide an arrow that was shown in the
        // meantime.
        Defer(BattleTowerGuideDeferredAction.CancelHideBuildGuideArrowDelay);
        SetArrowVisible(false);
    }

    private static void SetArrowVisible(bool isVisible) => EventManager.sendEvent(EventName.Guide_Visivle_Arrow, isVisible);

    private void StopPointing()
    {
        // Nothing was pointed at, so there is nothing to take back. A waiting PointLater is not
        // stopped here and may still point.
        if (m_guidedType == null)
        {
            return;
        }
        m_guidedType = null;
        if (IsUpgradeStage)
        {
            // Takes back the mark that PointAtCard set on the map with the kind of the tower.
            EventManager.sendEvent(EventName.Map_Set_Tower_Up_Visible, 0);
        }
        if (UiManager.Instance.GetUi(UiConfig.UiFingerHelper) is UiFingerHelper finger && finger.IsValid())
        {
            finger.HideGuideVisuals();
        }
    }
}
