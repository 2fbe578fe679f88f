/*
 * Collects four matching statues in the slots of this screen and sends them to be crafted, or
 * sends whole batches after a dialog has asked for the highest rarity. BindInventory ties the
 * screen to the page of statues; taps end in SelectStatue, which changes the choice and has
 * RefreshSlots redraw it. Craft and CraftAll both lead to SendCrafts, the one place that raises
 * m_sending. Its reply clears the choice on success, but only while m_showVersion is still what it
 * was when the request left.
 */
using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>
/// Makes one statue of the next rarity from four equal ones. They are picked on the page of statues, which stays in reach below this
/// screen.
/// </summary>
public sealed partial class UiStatueCraft : UiBase
{
    private const float FlySeconds = 0.25f;
    private const string NothingToCraftKey = "9a4c0e6a-6024-45be-be5a-dd3d4b7ee13f";
    private const string CombineCherishedKey = "a7c5e0f2-64d1-4b0e-9d38-2f1b7c86e95a";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_closeBtn;
    [Authored] private SceneObject m_craftBtn;
    [Authored] private SceneObject m_craftAllBtn;
    [Authored] private ComItem m_mainItem;
    [Authored] private ComItem[] m_subItems = [];
    [Authored] private ComItem m_resultItem;

    /// <summary>Where the statues are picked; none when the screen was opened from elsewhere.</summary>
    private UiInventoryStatue? m_inventory;

    /// <summary>The places of the four, from which they fly together.</summary>
    private (SceneObject Slot, Vector2 Home)[] m_homes = [];

    /// <summary>
    /// True from SendCrafts until the reply to that request; showing or hiding the screen also
    /// resets it. While it is set, statues cannot be picked and no second request starts.
    /// </summary>
    private bool m_sending;

    /// <summary>An answer that comes after the screen was closed and opened again must not touch the new choice.</summary>
    private int m_showVersion;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_closeBtn, m_mask);
        ButtonEvent.Get(m_craftBtn).OnClick(Craft);
        ButtonEvent.Get(m_craftAllBtn).OnClick(OpenCraftAll);
        // The main slot comes first, then the others. The offsets are read here, before a flight
        // can move a slot, because RefreshSlots puts the slots back to them.
        m_homes = [.. m_subItems.Prepend(m_mainItem).Select(static slot => (slot.Object, slot.Box!.Offset))];
        RefreshSlots();
    }

    public void BindInventory(UiInventoryStatue inventory)
    {
        m_inventory = inventory;
        ClearSelection();
        inventory.SetCraftMode(this);
    }

    /// <summary>
    /// Redraws from m_main and m_subs alone, so it must run after each change to them. It also
    /// undoes FlyTogether.
    /// </summary>
    public void RefreshSlots()
    {
        foreach (var (slot, home) in m_homes)
        {
            // Tweens end first; one still running would move the slot away again after the reset.
            World.Tweens.Kill(slot);
            slot.Box!.Offset = home;
            slot.Scale = Vector2.One;
        }
        ShowSlot(m_mainItem, m_main);
        for (var i = 0; i < m_subs.Length; i++)
        {
            ShowSlot(m_subItems[i], m_subs[i]);
        }
        m_craftBtn.SetActive(IsReady);
        // Counts only statues that are not cherished. Three plain ones and a cherished one of the
        // same kind can be crafted by hand, yet do not bring up this button.
        m_craftAllBtn.SetActive(HasCraftableGroup(SpareStatues()));
        m_resultItem.SetVisible(IsReady);
        if (IsReady)
        {
            m_resultItem.Init(m_main.tid, m_main.rarity + 1, 1);
            m_resultItem.SetClickCallback(_ => ShowResultInfo());
            m_resultItem.SetText("");
        }
    }

    public void Craft()
    {
        // Asks first when one of the four is cherished. The answer runs CraftSelected, which tests
        // m_sending and IsReady again because the choice may have changed while the question stood
        // open.
        if (!m_sending && IsReady && (IsCherished(m_main) || Array.Exists(m_subs, IsCherished)))
        {
            UiManager.Instance.Show<UiTips>(UiConfig.UITips, question =>
                question.SetContent(LocalizedUtil.Instance.StringHelper(CombineCherishedKey), CraftSelected, static () => { }));
        }
        else
        {
            CraftSelected();
        }
    }

    public void OpenCraftAll()
    {
        // The dialog keeps this list, so CraftAll works on the statues as they were when it
        // opened.
        var snapshot = SpareStatues();
        if (!m_sending && HasCraftableGroup(snapshot))
        {
            UiManager.Instance.Show<UiCaptureDiscard>(
                UiConfig.UiCaptureDiscard, dialog => dialog.SetStatueCraftMode(rarity => CraftAll(snapshot, rarity)));
        }
    }

    /// <returns>False when nothing was sent.</returns>
    public bool CraftAll(List<Statue> snapshot, int maxRarity)
    {
        // The dialog calls this later, when the screen may be gone or another request under way.
        if (!IsValid() || m_sending)
        {
            return false;
        }
        // Nine statues of one kind and rarity give two recipes and leave one over.
        var recipes = BuildBatchRecipes(snapshot, maxRarity);
        if (recipes.Count == 0)
        {
            UiToast.ShowText(NothingToCraftKey);
            return false;
        }
        // The batch may use up statues that lie in the slots, so the choice goes before the
        // request does.
        ClearSelection();
        m_inventory?.SetCraftMode(this);
        SendCrafts(recipes);
        return true;
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_sending = false;
        // Makes replies to requests from an earlier showing count as outdated.
        m_showVersion++;
        ClearSelection();
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_sending = false;
        // The page must leave craft mode before the reference to it is dropped.
        m_inventory?.SetCraftMode(null);
        m_inventory = null;
        ClearSelection();
    }

    private void CraftSelected()
    {
        if (!m_sending && IsReady)
        {
            // Starts before the request, so that the refresh from a reply, however quick, comes
            // later and brings the slots home.
            FlyTogether();
            SendCrafts([ToCraft(m_main, m_subs[0], m_subs[1], m_subs[2])]);
        }
    }

    private void FlyTogether()
    {
        var result = m_resultItem.Object;
        foreach (var (slot, _) in m_homes)
        {
            slot.TweenWorldPosition(result.WorldPosition, FlySeconds).With(Ease.InQuad);
            slot.TweenScale(0.5f, FlySeconds).With(Ease.InQuad);
        }
        // Waits for the flight, so the result bounces as the four arrive.
        result.PunchScale(new Vector2(0.15f), 0.3f, vibrato: 4, elasticity: 0.4f).After(FlySeconds);
    }

    private void ShowResultInfo()
    {
        if (IsReady)
        {
            UiManager.Instance.Show<UiItemInfo>(UiConfig.UiItemInfo, info => info.ShowItemWithRarity(m_main.tid, m_main.rarity + 1));
        }
    }

    private void ShowSlot(ComItem slot, Statue statue)
    {
        slot.SetVisible(statue.id != 0);
        if (statue.id != 0)
        {
            // A tap on a filled slot goes through SelectStatue too: on the main one it empties the
            // whole choice, on another only that place.
            slot.Init(new CustomStatue { item = statue, callback = SelectStatue });
            slot.SetUseFlag(false);
        }
    }

    private void SendCrafts(List<MsgStatueCraft> crafts)
    {
        var version = m_showVersion;
        m_sending = true;
        InventoryManager.Instance.CraftStatues(crafts, reply =>
        {
            var isCurrent = version == m_showVersion;
            // A current reply sets this to false. An outdated one leaves it as it is, since it may
            // by now belong to a newer request.
            m_sending &= !isCurrent;
            if (!IsValid())
            {
                return;
            }
            // A ret of 1 is success. Otherwise the choice is kept and the slots return to their
            // places, so the player can try again.
            if (reply.ret != 1)
            {
                RefreshSlots();
                if (!string.IsNullOrEmpty(reply.info))
                {
                    UiToast.ShowContent(reply.info);
                }
            }
            else if (isCurrent)
            {
                ClearSelection();
                m_inventory?.SetCraftMode(this);
            }
        });
    }
}
