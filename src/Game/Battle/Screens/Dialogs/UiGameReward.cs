using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>
/// The end of a battle: won or lost, who has done how much, and what it brings. The rewards appear when the server has named them and the
/// screen's opening has been seen, whichever comes last.
/// </summary>
public sealed class UiGameReward : UiBase, IResultScreen, IClipListener
{
    private const float ItemAppearScaleDuration = 0.3f;
    private const float ItemAppearInterval = 0.1f;
    private const int MostItems = 10;
    private const string TimesKey = "5f0b7a1e-3c57-4d0b-9a46-2f6f0b8f61c3";

    /// <summary>Items below are currencies, of which the server may send several parts.</summary>
    private const int FirstThing = 2000;

    [Authored] private SceneObject m_lost;
    [Authored] private SceneObject m_won;
    [Authored] private ComItem m_preItem;
    [Authored] private SceneObject m_itemRoot;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_btnGetReward;
    [Authored] private SceneObject m_btnPlayAd;
    [Authored] private UiBattleScoreBoard m_scoreboard;

    /// <summary>What is said above the rewards; the picnic has its times there.</summary>
    [Authored] private SceneObject m_words;
    [Authored] private Label m_times;

    /// <summary>Draws the eye to the button when there is nothing more to wait for.</summary>
    [Authored] private ScaleLoopTweenAnimation m_invitation;

    private readonly List<ComItem> m_itemList = [];
    private Routine? m_itemsAppear;
    private Action<bool>? m_closeCall;
    private Func<bool> m_canCloseCall = static () => true;

    public bool IsOpenAnimationFinished { get; private set; }

    public bool HasData { get; private set; }

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btnClose).OnClick(TryClose);
        ButtonEvent.Get(m_btnGetReward).OnClick(TryClose);
        ButtonEvent.Get(m_btnPlayAd).OnClick(TryDouble);
    }

    public void SetState(bool isWon)
    {
        m_won.SetActive(isWon);
        m_lost.SetActive(!isWon);
    }

    public void SetClosing(Action<bool> closed, Func<bool> canClose) => (m_closeCall, m_canCloseCall) = (closed, canClose);

    public void SetData(Reward[]? rewards)
    {
        HasData = true;
        ClearItems();
        foreach (var reward in CombineRewardItem(rewards ?? []).Take(MostItems))
        {
            m_itemList.Add(CreateItem(reward));
        }
        // Twice nothing is nothing.
        m_btnPlayAd.SetActive(m_itemList.Count > 0);
        TryShowItems();
    }

    public void SetTimes(int held, int best)
    {
        m_words.SetActive(false);
        m_times.Text = LocalizedUtil.Instance.StringHelper(TimesKey, TimeText.Clock(held), TimeText.Clock(best));
    }

    void IClipListener.OnClipEvent(string name, int number)
    {
        if (name == "PlayActionAndOtherAnim")
        {
            IsOpenAnimationFinished = true;
            // From now on the player may hear of a lost connection.
            GameManager.Instance.SetNetworkSilent(false);
            TryShowItems();
        }
    }

    protected override void OnShow()
    {
        base.OnShow();
        (IsOpenAnimationFinished, HasData) = (false, false);
        ClearItems();
        m_btnPlayAd.SetActive(true);
        m_words.SetActive(true);
        m_times.Text = "";
        m_invitation.StopAnimation();
        m_scoreboard.RefreshBattleData();
    }

    private static List<Reward> CombineRewardItem(Reward[] rewards)
    {
        List<Reward> combined = [];
        foreach (var reward in rewards)
        {
            var known = reward.tid < FirstThing ? combined.FindIndex(other => other.tid == reward.tid) : -1;
            if (known < 0)
            {
                combined.Add(reward);
            }
            else
            {
                combined[known] = combined[known] with { num = combined[known].num + reward.num };
            }
        }
        return combined;
    }

    private void ClearItems()
    {
        m_itemsAppear?.Stop();
        m_itemList.ForEach(static cell => cell.Object.Destroy());
        m_itemList.Clear();
    }

    private ComItem CreateItem(Reward reward)
    {
        // All take their places at once, and are seen one after another.
        var cell = SceneCopy.Make(m_preItem.Object, m_itemRoot, active: true).Get<ComItem>()!;
        cell.Object.Scale = Vector2.Zero;
        cell.Init(reward.tid);
        var count = (int)Math.Min(reward.num, int.MaxValue);
        cell.SetItemDataPlus(reward.tid, reward.rarity, count, count);
        cell.SetCenterText("");
        return cell;
    }

    private void TryShowItems()
    {
        if (HasData && IsOpenAnimationFinished)
        {
            m_itemsAppear = StartRoutine(ShowItems());
        }
    }

    // The game is paused.
    private IEnumerator<Wait> ShowItems()
    {
        foreach (var cell in m_itemList)
        {
            cell.Object.TweenScale(1, ItemAppearScaleDuration);
            yield return Wait.RealSeconds(ItemAppearInterval);
        }
        if (m_itemList.Count > 0)
        {
            yield return Wait.RealSeconds(ItemAppearScaleDuration - ItemAppearInterval);
        }
        m_invitation.PlayAnimation();
    }

    private void TryClose()
    {
        if (m_canCloseCall())
        {
            Close(isDouble: false);
        }
    }

    private void TryDouble()
    {
        if (m_canCloseCall())
        {
            ZyLog.Log(LogModule.Sys, "双倍领取");
            AdManager.Instance.ShowRewardedAd(AdManager.Placement_GameEndDoubleReceive, () => Close(isDouble: true));
        }
    }

    // Once: an advertisement may end after the reward was taken.
    private void Close(bool isDouble)
    {
        var closed = m_closeCall;
        m_closeCall = null;
        if (closed != null)
        {
            Hide();
            closed(isDouble);
        }
    }
}
