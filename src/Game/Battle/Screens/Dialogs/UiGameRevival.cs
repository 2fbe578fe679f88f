/*
 * Asks whether to revive the hero and passes the answer to the callbacks from SetData. Each button
 * first takes the lock in m_hasClicked, which stays until UnlockInput is called, by the caller, by
 * the advertisement or by the next OnShow. OnHide drops the callbacks, so SetData is needed for
 * each showing. RefreshButtonState derives the state of the three buttons from the lock and the
 * advertisements left, and has to follow a change of either.
 */
namespace Game;

/// <summary>
/// Monsters are at the Dewstone: shall the hero wake up again, for diamonds or an advertisement? One answer at a time; while it is on its
/// way the buttons are locked.
/// </summary>
public sealed class UiGameRevival : UiBase, IRevivalScreen
{
    private const float Dimmed = 0.45f;
    private const string AllLeftKey = "f4208cd7-3698-4ddf-b54c-4ef5f15076ba";

    [Authored] private SceneObject m_currencyBtn;
    [Authored] private SceneObject m_adBtn;
    [Authored] private SceneObject m_abandonBtn;

    /// <summary>Lifts the way out above the screen that waits for the line: who gives up needs no answer.</summary>
    [Authored] private CanvasLayer m_abandonLayer;

    [Authored] private CanvasGroup m_adButtonCanvasGroup;
    [Authored] private Label m_currentKill;
    [Authored] private Label m_currentWave;
    [Authored] private Label m_currentStage;
    [Authored] private Label m_currencyCostText;
    [Authored] private Image m_currencyCostIcon;
    [Authored] private Label m_adRemainText;

    /// <summary>Paid ones and those for an advertisement together.</summary>
    [Authored] private Label m_allRemainText;

    private Action? m_currencyRevivalCall;
    private Action? m_adRevivalCall;
    private Action? m_abandonCall;
    /// <summary>
    /// True from an accepted click until UnlockInput; meanwhile further clicks are refused.
    /// </summary>
    private bool m_hasClicked;
    private bool m_isAdRevivalAvailable;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_currencyBtn).OnClick(OnClickCurrencyRevival);
        ButtonEvent.Get(m_adBtn).OnClick(OnClickAdRevival);
        ButtonEvent.Get(m_abandonBtn).OnClick(OnClickAbandon);
    }

    public void SetData(int used, int usedByAd, Action payCurrency, Action adWatched, Action abandon)
    {
        (m_currencyRevivalCall, m_adRevivalCall, m_abandonCall) = (payCurrency, adWatched, abandon);
        UpdateRevivalCounts(used, usedByAd);
    }

    /// <summary>
    /// Can also be called alone while the screen is open, as it leaves callbacks and lock
    /// untouched.
    /// </summary>
    public void UpdateRevivalCounts(int used, int usedByAd)
    {
        // Never below zero: with 3 allowed and 4 used it shows 0 left, and the button is off.
        var adsLeft = Math.Max(0, GameFuncConfig.MaxAdReviveCount - usedByAd);
        m_isAdRevivalAvailable = adsLeft > 0;
        m_adRemainText.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.TimesLeft, adsLeft.ToString());
        m_allRemainText.Text = LocalizedUtil.Instance.StringHelper(AllLeftKey, (GameFuncConfig.MaxReviveCount - used).ToString());
        // The price of the next revival: after 2 used ones it is that of the third.
        m_currencyCostText.Text = GameFuncConfig.GetReviveCost(used + 1).ToString();
        m_currencyCostIcon.Sprite = AssetBundleManager.Instance.GetItemSprite(GameFuncConfig.ReviveCurrencyType);
        RefreshButtonState();
    }

    public void UnlockInput()
    {
        m_hasClicked = false;
        RefreshButtonState();
    }

    public void Close() => Hide();

    /// <summary>
    /// Followed each frame, since the waiting screen may come and go while this one is open.
    /// </summary>
    protected override void Update() => m_abandonLayer.SwitchedOn = UiManager.Instance.IsUiValid(UiConfig.UiWaitFor);

    protected override void OnShow()
    {
        base.OnShow();
        var data = GameData.Instance;
        m_currentKill.Text = data.TotalEnemyDeathCount.ToString();
        m_currentWave.Text = data.CurWave.ToString();
        // A stage of 0 is shown as 1.
        m_currentStage.Text = FontHelper.String2FNT(Math.Max(1, data.CurGameStage).ToString());
        // Abandoning hides the screen with the lock still on; without this the next showing would
        // begin with dead buttons.
        UnlockInput();
    }

    // What comes late must not reach a battle that is over.
    protected override void OnHide()
    {
        base.OnHide();
        (m_currencyRevivalCall, m_adRevivalCall, m_abandonCall) = (null, null, null);
    }

    private void RefreshButtonState()
    {
        m_currencyBtn.Get<Button>()!.Interactable = !m_hasClicked;
        m_abandonBtn.Get<Button>()!.Interactable = !m_hasClicked;
        var canWatch = !m_hasClicked && m_isAdRevivalAvailable;
        m_adBtn.Get<Button>()!.Interactable = canWatch;
        m_adButtonCanvasGroup.Alpha = canWatch ? 1 : Dimmed;
    }

    /// <summary>
    /// Locks before the caller acts, so a second click that arrives while the first is on its way
    /// gets false.
    /// </summary>
    private bool TryLockClick()
    {
        if (m_hasClicked)
        {
            return false;
        }
        m_hasClicked = true;
        RefreshButtonState();
        return true;
    }

    private void OnClickCurrencyRevival()
    {
        if (TryLockClick())
        {
            // The lock stays on after the call; whoever handles the payment calls UnlockInput if
            // the player may choose again.
            m_currencyRevivalCall?.Invoke();
        }
    }

    private void OnClickAdRevival()
    {
        // The count is asked first. The other way round, a click with no advertisement left would
        // take the lock and nothing would release it.
        if (m_isAdRevivalAvailable && TryLockClick())
        {
            AdManager.Instance.ShowRewardedAd(AdManager.Placement_GameRevival, () =>
            {
                // Counted even if the screen was hidden meanwhile. The callback is read only now,
                // so after OnHide it is null and no revival follows.
                GameData.Instance.PlayAdCount++;
                m_adRevivalCall?.Invoke();
            }, UnlockInput);
        }
    }

    private void OnClickAbandon()
    {
        if (TryLockClick())
        {
            // Taken before Hide, because OnHide sets the field to null and the call would be lost.
            var abandon = m_abandonCall;
            Hide();
            abandon?.Invoke();
        }
    }
}
