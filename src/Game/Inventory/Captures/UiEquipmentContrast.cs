/*
 * Walks through a queue of captured pieces and shows each beside the player's own of the same
 * kind. SetContrastInfo starts the queue and SetContrast fills the two cells. Take and
 * OnClickDiscardEnd settle the current piece through InventoryManager and then call ShowNext,
 * which does not wait for the server. After the last piece the screen hides and sends
 * Capture_Contrast_End with true. The same event with false makes it refresh the piece on show.
 */
namespace Game;

/// <summary>Shows found equipment beside the player's own, one piece after another; each is taken or discarded.</summary>
public sealed class UiEquipmentContrast : UiBase
{
    private const string DiscardBetterKey = "c602f330-17ce-4e3c-9fb0-1ab767969e92";
    private const string ReplaceBetterKey = "9e48f4b6-b3a0-4999-ab01-6b41f595f730";
    private const float SlideWay = 60;
    private const float SlideSeconds = 0.2f;

    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_btnCancel;
    [Authored] private SceneObject m_mask;
    [Authored] private UiEquipmentContrastItem m_existItemCell;
    [Authored] private UiEquipmentContrastItem m_captureItemCell;

    private InventoryItem[] m_datas = [];
    /// <summary>
    /// The place in m_datas of the piece on show. It equals the length once the queue is through.
    /// </summary>
    private int m_curIndex;

    /// <summary>0 when the player has none of this kind.</summary>
    private int m_existItemMsgId;

    /// <summary>0 once it was discarded.</summary>
    private int m_captureItemMsgId;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btnConfirm).OnClick(OnClickConfirm);
        ButtonEvent.Get(m_btnCancel).OnClick(OnClickDiscard);
        // The mask only hides the screen. It does not end the queue, so the pieces not yet settled
        // are neither taken nor discarded.
        OnClickMask(m_mask, () => Hide());
        m_existItemCell.Init();
        m_captureItemCell.Init();
        EventManager.addEvent<bool>(EventName.Capture_Contrast_End, OnPieceTaken, m_eventList);
    }

    /// <param name="datas">At least one piece.</param>
    public void SetContrastInfo(InventoryItem[] datas)
    {
        m_datas = datas;
        m_curIndex = 0;
        SetContrast(datas[0]);
    }

    public void SetContrast(InventoryItem itemData)
    {
        var inventory = InventoryManager.Instance;
        // Looked up again by its id, as the piece may have been settled since the queue was made.
        // If it is missing, the cells and both ids stay as they were.
        if (inventory.GetCaptureEquipent(itemData.msgItemID) is not { } found)
        {
            ZyLog.LogError(LogModule.Sys, $"没有需要比较的装备{itemData.msgItemID}");
            return;
        }
        // Searched by ItemID, the kind of equipment, whereas the message ids stand for single
        // pieces.
        var own = inventory.GetInventory(found.ItemID);
        ZyLog.LogWarning(LogModule.Sys, own is { } mine ? $"找到装备{mine.msgItemID}" : $"身上没有对应的装备{found.msgItemID}");
        m_captureItemMsgId = found.msgItemID;
        m_existItemMsgId = own?.msgItemID ?? 0;
        m_existItemCell.Object.SetActive(own != null);
        if (own is { } worn)
        {
            m_existItemCell.Show(worn);
            m_existItemCell.SetArrows(-1);
        }
        m_captureItemCell.Show(found);
        // Passes 1 when the found piece has the higher main value, 0 when it has the lower one,
        // and -1 when there is nothing to tell apart. With the same buffID, 12 against the
        // player's 10 gives 1, and 10 against 12 gives 0.
        m_captureItemCell.SetArrows(own is { } old ? CompareMainValue(found, old) switch { > 0 => 1, < 0 => 0, _ => -1 } : -1);
    }

    public void OnClickConfirm()
    {
        GuideManager.Instance.NotifyGameEvent("guide_capture_equipment_confirmed");
        var inventory = InventoryManager.Instance;
        // Asks first when the player's own piece is better. Rarity counts before the main value:
        // own rarity 4 against 3 asks whatever the values are, while at equal rarity only a higher
        // own value does. If either piece is not found, there is nothing to compare and Take
        // follows at once.
        if (inventory.GetCaptureEquipent(m_captureItemMsgId) is { } found && inventory.GetInventoryByMsgID(m_existItemMsgId) is { } own
            && (own.rarity == found.rarity ? CompareMainValue(own, found) > 0 : own.rarity > found.rarity))
        {
            Ask(ReplaceBetterKey, Take);
        }
        else
        {
            Take();
        }
    }

    public void OnClickDiscard()
    {
        var inventory = InventoryManager.Instance;
        // Goes on only when both the captured piece and the player's own are found.
        if (inventory.GetCaptureEquipent(m_captureItemMsgId) is not { } found || inventory.GetInventoryByMsgID(m_existItemMsgId) is not { } own)
        {
            return;
        }
        // Only rarity decides here. A found piece of equal rarity is discarded without a question,
        // even if its main value is higher.
        if (found.rarity > own.rarity)
        {
            Ask(DiscardBetterKey, OnClickDiscardEnd);
        }
        else
        {
            OnClickDiscardEnd();
        }
    }

    public void OnClickDiscardEnd()
    {
        ZyLog.Log(LogModule.Sys, $"丢弃奖励{m_captureItemMsgId}");
        InventoryManager.Instance.DiscardCapture(m_captureItemMsgId);
        // Cleared only after the discard has used it. ShowNext then sets the id of the next piece,
        // if there is one.
        m_captureItemMsgId = 0;
        ShowNext();
    }

    /// <summary>
    /// Declining runs an empty action, so the same piece stays on show and can be decided again.
    /// </summary>
    private static void Ask(string key, Action confirmed) => UiManager.Instance.Show<UiTips>(
        UiConfig.UITips, question => question.SetContent(LocalizedUtil.Instance.StringHelper(key), confirmed, static () => { }));

    /// <summary>Equal where the two do not improve the same.</summary>
    private static int CompareMainValue(in InventoryItem one, in InventoryItem other) =>
        one.extra.buffID == other.extra.buffID ? one.extra.value.CompareTo(other.extra.value) : 0;

    private void Take()
    {
        // Only a piece from the current queue is requested. The queue moves on in either case.
        if (Array.Exists(m_datas, piece => piece.msgItemID == m_captureItemMsgId))
        {
            InventoryManager.Instance.AwardCapture(m_captureItemMsgId);
        }
        ShowNext();
    }

    /// <summary>The answer comes when the next piece is already shown. If that is of the same kind, it lies beside the one just taken.</summary>
    private void OnPieceTaken(bool isLast)
    {
        // After the last piece m_curIndex is past the end, so it is checked before the array is
        // read. The piece is also looked up again, since it may be gone.
        if (!isLast && IsValid() && m_curIndex < m_datas.Length
            && InventoryManager.Instance.GetCaptureEquipent(m_datas[m_curIndex].msgItemID) is { } found)
        {
            SetContrast(found);
        }
    }

    private void ShowNext()
    {
        // With three pieces the index runs 0, 1, 2, and reaching 3 ends the queue.
        m_curIndex++;
        if (m_curIndex >= m_datas.Length)
        {
            FinishContrastQueue();
            return;
        }
        SetContrast(m_datas[m_curIndex]);
        // Only the pieces after the first slide in, to show that a new one has taken the place of
        // the last.
        m_captureItemCell.SlideIn(SlideWay, SlideSeconds);
    }

    private void FinishContrastQueue()
    {
        Hide();
        // True tells UiCaptureEquipment to close as well. OnPieceTaken in this class ignores it.
        EventManager.sendEvent(EventName.Capture_Contrast_End, true);
    }
}
