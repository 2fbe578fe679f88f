/*
 * Lists the captured pieces in a recycling grid and sends them to UiEquipmentContrast for
 * comparison, or opens UiCaptureDiscard to clear out many at once. The screen changes no piece
 * itself. Both of those screens report back through Capture_Contrast_End, on which this one fills
 * the grid again or closes.
 */
namespace Game;

/// <summary>Equipment won in battle, which waits here until the player takes or discards it.</summary>
public sealed class UiCaptureEquipment : UiBase
{
    [Authored] private SceneObject m_btnDiscard;
    [Authored] private SceneObject m_btnTake;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_mask;
    [Authored] private GridRecyclableScrollViewConfig svConfig;

    /// <summary>
    /// Created in Init, so the grid can be filled only after that.
    /// </summary>
    private GridRecyclableScrollView<ComItem, CaptureStruct> recyclableScrollView;

    /// <summary>Answers that come while the screen closes are no reason to fill it again.</summary>
    private bool m_isClosing;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        recyclableScrollView = new GridRecyclableScrollView<ComItem, CaptureStruct>(svConfig);
        CloseBy(m_btnClose, m_mask);
        ButtonEvent.Get(m_btnDiscard).OnClick(OnBtnDiscardClick);
        ButtonEvent.Get(m_btnTake).OnClick(OnBtnTakeClick);
        EventManager.addEvent<bool>(EventName.Capture_Contrast_End, OnCaptureContrastEnd, m_eventList);
    }

    /// <summary>Compares one piece with the player's own.</summary>
    public void OnItemClick(int msgItemID)
    {
        // The piece is looked up by its id at the time of the tap. If it is gone by then, nothing
        // opens.
        if (InventoryManager.Instance.GetCaptureEquipent(msgItemID) is { } piece)
        {
            Compare([piece]);
        }
    }

    /// <summary>Compares all, one after another.</summary>
    public void OnBtnTakeClick()
    {
        // An empty list opens nothing, because SetContrastInfo needs at least one piece.
        if (InventoryManager.Instance.GetCaptureEquipents() is { Length: > 0 } pieces)
        {
            Compare(pieces);
        }
    }

    public void OnBtnDiscardClick()
    {
        if (InventoryManager.Instance.GetCaptureEquipents().Length > 0)
        {
            UiManager.Instance.Show<UiCaptureDiscard>(UiConfig.UiCaptureDiscard);
        }
    }

    /// <summary>The piece that the guide leads to.</summary>
    public Box? GetGuideFirstCaptureItemTarget() => recyclableScrollView.ActiveItems.FirstOrDefault()?.GetGuideTargetRectTransform();

    protected override void OnShow()
    {
        // Cleared before filling, since the same screen can be shown again after it closed itself.
        m_isClosing = false;
        base.OnShow();
        Fill();
    }

    private static void Compare(InventoryItem[] pieces) =>
        UiManager.Instance.Show<UiEquipmentContrast>(UiConfig.UiEquipmentContrast, contrast => contrast.SetContrastInfo(pieces));

    /// <summary>
    /// True closes the screen even if pieces are left. False closes it only when none are left, and
    /// otherwise fills the grid again.
    /// </summary>
    private void OnCaptureContrastEnd(bool closeCapturePanel)
    {
        if (m_isClosing || !IsValid())
        {
            return;
        }
        if (closeCapturePanel || InventoryManager.Instance.GetCaptureEquipents().Length == 0)
        {
            // Set before Hide, so that an event arriving during the closing is already ignored.
            m_isClosing = true;
            Hide();
        }
        else
        {
            Fill();
        }
    }

    private void Fill()
    {
        // The whole list is fetched and handed over each time, so taken and discarded pieces drop
        // out without any bookkeeping here.
        var pieces = InventoryManager.Instance.GetCaptureEquipents();
        recyclableScrollView.SetData([.. pieces.Select(piece => new CaptureStruct(piece, OnItemClick))]);
        ZyLog.Log(LogModule.Sys, $"captured equipment: {pieces.Length}");
    }
}
