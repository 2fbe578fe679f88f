/*
 * Lets the player browse the journey's stages and enter, sweep or inspect the one shown. Init
 * wires the controls once and builds the two countdowns, so it has to run before Show or
 * UpdatePageData, which start them. SetData turns the user's progress into m_stateMax and picks a
 * first stage. From then on the arrows and the typed number both go through Browse, which alone
 * changes m_state and redraws what depends on it.
 */
namespace Game;

/// <summary>The stages of the journey: the player leafs through those he has reached, enters or sweeps one, and claims what it paid.</summary>
public sealed partial class UiStageSelectNormalPage : Component, IUiStageSelectPage
{
    private const string NothingTypedKey = "6f9dabf4-72f8-44f0-af56-a638905f25ba";
    private const string NoNumberKey = "21af020d-90c3-48ec-947d-cb0e35441cdb";
    private const string OutOfRangeKey = "3f2f3a15-d96e-43db-b670-3d2b1f71e239";

    private const int m_energy_1_Max = 10;
    private const int m_energy_2_Max = 40;
    /// <summary>
    /// Replaces the user's progress in test mode; LastStageUpTo still brings it down to a stage
    /// that the table has.
    /// </summary>
    private const int TestStage = 300;
    private const int BuyStamina = 9;

    private const float LeafSeconds = 0.15f;
    private const float Pulse = 1.12f;

    [Authored] private Image m_btnLeft;
    [Authored] private Image m_btnRight;
    [Authored] private SceneObject m_btnEnterGame;
    [Authored] private SceneObject m_btnPassGame;
    [Authored] private SceneObject m_btnAdd;
    [Authored] private SceneObject m_dropGroup;
    [Authored] private InputField m_stageText;
    [Authored] private Label m_title;
    [Authored] private Image m_land;
    [Authored] private Image m_leader;
    [Authored] private Label m_energyCount;

    /// <summary>The prices of a sweep, in stamina and in sweep points.</summary>
    [Authored] private Label m_energyCount_1;
    [Authored] private Label m_passCount;

    [Authored] private Label m_energy_2_text;
    [Authored] private Label m_energy_1_text;
    [Authored] private Label m_energy_time;
    [Authored] private Label m_pass_time;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private Countdown m_staminaCountdown;
    private Countdown m_sweepCountdown;
    /// <summary>
    /// Invoked without a null check, as is m_passGame, so both setters must be called before the
    /// player can click.
    /// </summary>
    private Action<int, int, StageEnterState> m_enterGame;
    private Action<int> m_passGame;

    /// <summary>The stage shown.</summary>
    private int m_state = 1;

    /// <summary>The newest one the player may enter.</summary>
    private int m_stateMax = 1;

    public void Init()
    {
        m_staminaCountdown = TellRecovery(m_energy_time, static user => user.StaminaNextRecoverAt);
        m_sweepCountdown = TellRecovery(m_pass_time, static user => user.SweepNextRecoverAt);
        ButtonEvent.Get(m_btnLeft.Object).OnClick(() => Leaf(-1));
        ButtonEvent.Get(m_btnRight.Object).OnClick(() => Leaf(1));
        var enter = ButtonEvent.Get(m_btnEnterGame);
        enter.SetClickSound("btnEnterGame");
        // The lambda reads m_state at the click, not while wiring, so it enters whichever stage
        // Browse accepted last. The sweep and drop buttons rely on the same.
        enter.OnClick(() => m_enterGame(m_state, 0, StageEnterState.Normal));
        ButtonEvent.Get(m_btnPassGame).OnClick(() => m_passGame(m_state));
        ButtonEvent.Get(m_dropGroup).OnClick(() => UiStageDrop.Show(m_state));
        ButtonEvent.Get(m_btnAdd).OnClick(OnBuyStamina);
        m_stageText.EditEnded += OnInputEnd;
        EventManager.addEvent(EventName.UI_RecoverTime_Update, UpdatePageData, m_eventList);
        CreateRewardList();
    }

    public void SetEnterGameCall(Action<int, int, StageEnterState> callback) => m_enterGame = callback;

    public void SetPassGameCall(Action<int> callback) => m_passGame = callback;

    /// <summary>The newest stage, or the one that the player has played last when that lies further back.</summary>
    public static int FirstShown(int progress)
    {
        var newest = LastStageUpTo(progress);
        var settings = SettingsManager.CurrentSettings;
        // A remembered stage counts only if it was saved by this player or under the id 0.
        var isHis = settings.stagePlayer == 0 || settings.stagePlayer == UserManager.Current?.UserId;
        // The stage directly before the newest does not count as further back. With newest 12, a
        // saved 11 gives 12 (11 + 1 < 12 fails), while a saved 10 gives 10.
        return isHis && settings.stage >= 1 && settings.stage + 1 < newest ? settings.stage : newest;
    }

    public void SetData()
    {
        if (UserManager.Current is not { } user)
        {
            ZyLog.LogError(LogModule.Sys, "get user data is null");
            return;
        }
        var progress = user.StageInfo.stage;
        if (progress <= 0)
        {
            ZyLog.LogError(LogModule.Sys, $"user stage error  stage = {progress}");
            return;
        }
        // Comes after the check above, so test mode does not help a user whose own progress is 0
        // or less.
        if (GlobalData.Instance.TestGameStage)
        {
            UiToast.ShowContent("测试模式,已开启最大关卡", 1);
            progress = TestStage;
        }
        ZyLog.Log(LogModule.Sys, $"stage:{user.StageInfo.stage} wave:{user.StageInfo.wave}");
        // LastStageUpTo takes the highest journey ID not above progress, or 1 if there is none:
        // with IDs 1 to 50, a progress of 51 gives 50. It must be stored before Browse, which
        // refuses stages above it.
        m_stateMax = LastStageUpTo(progress);
        Browse(FirstShown(progress));
    }

    public void Show()
    {
        Object.SetActive(true);
        UpdatePageData();
        UiSequentialPopupAnimator.Play(m_rewardScrollView.ActiveItems.Select(static item => item.Object), interval: 0.05f);
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>
    /// Runs on Show and on each recovery event. Without a user the old texts stay and no countdown
    /// is started.
    /// </summary>
    public void UpdatePageData()
    {
        if (UserManager.Current is { } user)
        {
            // The maximum is only printed and does not cap the count, so 45 stamina reads 45/40.
            m_energy_2_text.Text = $"<color=#06FA02>{user.GetItemCount(ItemIds.Stamina)}/<color=white>{m_energy_2_Max}";
            m_energy_1_text.Text = $"<color=#F9FE6E>{user.GetItemCount(ItemIds.SweepPoint)}/<color=white>{m_energy_1_Max}";
            m_staminaCountdown.Start(this);
            m_sweepCountdown.Start(this);
        }
    }

    /// <summary>
    /// The subscription is made in Init and not on showing, so Hide leaves it in place and it is
    /// dropped here.
    /// </summary>
    protected override void OnDestroyed() => m_eventList.RemoveAll();

    /// <summary>The time until the next point of something. The label and what stands around it are gone while nothing is missing.</summary>
    /// <param name="recoversAt">Unix time in microseconds; 0 while nothing recovers.</param>
    private Countdown TellRecovery(Label text, Func<UserData, long> recoversAt) => new(
        () => UserManager.Current is { } user ? recoversAt(user) / 1_000_000 - Clock.Utc.ToUnixTimeSeconds() : 0,
        left =>
        {
            // A recovery 90 seconds ahead gives 90 and shows the parent. A recoversAt of 0 makes
            // the difference far negative and a missing user gives 0, and neither passes this
            // test.
            text.Object.Parent!.SetActive(left > 0);
            text.Text = TimeText.Clock(left);
        });

    /// <summary>Who has finished the last stage stays there.</summary>
    private static int LastStageUpTo(int stage) => CsvConfigManager.GetConfig<CsvGameStage>()
        .Where(row => row.ID <= stage && StageIds.IsJourney(row.ID))
        .Select(static row => row.ID)
        .DefaultIfEmpty(1)
        .Max();

    private void Leaf(int side)
    {
        // Browse reports nothing back, so a refused step is recognised by an unchanged m_state; at
        // either end of the range nothing pulses.
        var before = m_state;
        Browse(before + side);
        if (m_state == before)
        {
            return;
        }
        foreach (var part in (ReadOnlySpan<SceneObject>)[m_land.Object, m_stageText.Object])
        {
            // Jumps to 1.12 at once, and the tween then brings it back to 1 within 0.15 seconds.
            part.Scale = new(Pulse);
            part.TweenScale(1, LeafSeconds).With(Ease.OutQuad);
        }
    }

    private void Browse(int stage)
    {
        // All conditions are tested before anything is written, so a refused stage leaves the page
        // as it was.
        if (stage < 1 || stage > m_stateMax || UserManager.Current is not { } user
            || CsvConfigManager.GetConfig<CsvGameStage>(stage) is not { } row)
        {
            return;
        }
        m_state = stage;
        m_title.Text = row.ChapterName_L;
        m_stageText.Placeholder!.Get<Label>()!.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.StageNumber, stage.ToString());
        // The placeholder set above shows the stage number and is only visible while the field is
        // empty.
        m_stageText.SetSilently("");
        m_energyCount.Text = row.Energy.ToString();
        // Only the stage directly before the user's own progress can be swept: at progress 8 that
        // is stage 7. This reads the real progress, even in test mode.
        m_btnPassGame.SetActive(user.StageInfo.stage == stage + 1);
        m_energyCount_1.Text = row.Energy.ToString();
        m_passCount.Text = row.Pass.ToString();
        ShowLand(row);
        UiStageSelect.ShowArrow(m_btnLeft, leadsOn: stage > 1);
        UiStageSelect.ShowArrow(m_btnRight, leadsOn: stage < m_stateMax);
        ShowRewards(user);
    }

    /// <summary>All stages of a region share the picture of its first one. In it stands who leads the stage's last wave.</summary>
    private void ShowLand(CsvGameStage row)
    {
        // Find cannot come back empty, because the row itself matches its own background.
        var first = CsvConfigManager.GetConfig<CsvGameStage>().Find(other => other.Background == row.Background)!;
        m_land.Sprite = AssetBundleManager.Instance.GetGameStageBgSprite(first.ID);
        // Of several boss waves the one with the greatest Progress wins. A stage without any gives
        // null here, and the image is hidden when no sprite is found for the name.
        var leader = CsvConfigManager.GetConfig(row.ID)
            .Where(static wave => wave.MonsterType == (int)EnemyType.Boss).MaxBy(static wave => wave.Progress)?.MonsterID;
        m_leader.Sprite = AssetBundleManager.Instance.GetSprite($"uiStageSelect_leader_{leader}", AssetBundleName.HallMain);
        m_leader.Object.SetActive(m_leader.Sprite != null);
    }

    private void OnInputEnd(string text)
    {
        if (string.IsNullOrEmpty(text))
        {
            return;
        }
        text = TextDigits.ToLatin(text.Trim());
        // Parsing also fails on overflow, so 99999999999 is reported as no number and not as out
        // of range.
        var isNumber = int.TryParse(text, out var stage);
        if (isNumber && stage >= 1 && stage <= m_stateMax)
        {
            Browse(stage);
            return;
        }
        // Reached by refused input only; m_state is unchanged, so the placeholder names the stage
        // still shown. With m_stateMax 12, "20" is out of range, "abc" is no number, and blanks,
        // which pass the first check, count as nothing typed.
        m_stageText.SetSilently("");
        UiToast.ShowContent(LocalizedUtil.Instance.StringHelper(
            text.Length == 0 ? NothingTypedKey : !isNumber ? NoNumberKey : OutOfRangeKey, m_stateMax.ToString()));
    }

    /// <summary>
    /// If the jump ends on a page other than UiShops, the cast gives null and nothing is scrolled.
    /// </summary>
    private static void OnBuyStamina() =>
        PageJumpUtil.Instance.JumpTo(BuyStamina, static shop => (shop as UiShops)?.SetRechargePageScrollViewPos(0));
}
