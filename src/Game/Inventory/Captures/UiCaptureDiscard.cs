/*
 * Lets the player pick a rarity from 1 to 8 and applies one of three actions to everything up to
 * it. The opener picks the action through SetStatueSellMode or SetStatueCraftMode; loot is
 * discarded if neither is called. Every change of mode or rarity ends in UpdateModeText, so the
 * text matches what the confirm button would do. Hiding the dialog puts the mode back to
 * discarding, so an opener has to set its mode each time.
 */
namespace Game;

/// <summary>Asks up to which rarity something is to be done: discard loot, sell statues or combine them.</summary>
public sealed class UiCaptureDiscard : UiBase
{
    internal const int HighestRarity = 8;
    private const float FaintGem = 0.25f;
    private const string NothingToSellKey = "72e71285-4448-4c21-92ea-7c5d9a0e5bde";

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject btn_left;
    [Authored] private SceneObject btn_right;
    [Authored] private SceneObject btn_confirm;
    [Authored] private SceneObject btn_cancel;
    [Authored] private Label rarity_text;

    /// <summary>A gem for each rarity. Those that are meant shine.</summary>
    [Authored] private SceneObject m_rarities;

    [Authored] private Label? m_contentText;
    [Authored] private Label? m_confirmText;

    /// <summary>
    /// Runs from 1 to HighestRarity once the dialog is shown, and includes all lower rarities.
    /// </summary>
    private int rarity;
    private Mode m_mode;
    /// <summary>
    /// Set only in StatueCraft mode; every other mode clears it.
    /// </summary>
    private Func<int, bool>? m_craftConfirm;

    public enum Mode
    {
        CaptureDiscard = 0,
        StatueSell = 1,
        StatueCraft = 2,
    }

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(btn_cancel, m_mask);
        ButtonEvent.Get(btn_left).OnClick(OnClickLeftBtn);
        ButtonEvent.Get(btn_right).OnClick(OnClickRightBtn);
        ButtonEvent.Get(btn_confirm).OnClick(OnClickConfirmBtn);
    }

    /// <summary>For whoever opens the dialog; without it loot is discarded.</summary>
    public void SetStatueSellMode(bool isStatueSellMode)
    {
        // The text is written at once with the line-ups known so far, and again when the answer
        // with all of them arrives.
        SetMode(isStatueSellMode ? Mode.StatueSell : Mode.CaptureDiscard, null);
        if (isStatueSellMode)
        {
            // What stands in a line-up stays, and some of them follow the one in use.
            LoadoutManager.Instance.RequestAllLoadouts(_ => UpdateModeText());
        }
    }

    /// <param name="onConfirm">Gets the highest rarity; the dialog closes when it answers true.</param>
    public void SetStatueCraftMode(Func<int, bool> onConfirm) => SetMode(Mode.StatueCraft, onConfirm);

    /// <summary>
    /// Goes round in a circle: from 1 to the left comes 8, and from 8 to the right comes 1.
    /// </summary>
    public void OnClickLeftBtn() => SetRarity(rarity == 1 ? HighestRarity : rarity - 1);

    public void OnClickRightBtn() => SetRarity(rarity == HighestRarity ? 1 : rarity + 1);

    public void OnClickConfirmBtn()
    {
        // A case whose condition fails does nothing and leaves the dialog open. That happens when
        // the craft callback answers false or when there is no loot to discard.
        switch (m_mode)
        {
            case Mode.StatueSell:
                SellStatues();
                break;
            case Mode.StatueCraft when m_craftConfirm?.Invoke(rarity) == true:
                Hide();
                break;
            case Mode.CaptureDiscard when InventoryManager.Instance.GetCaptureEquipents().Length > 0:
                InventoryManager.Instance.DiscardCaptureByRarity(rarity);
                Hide();
                // False means that the loot list need not close. UiCaptureEquipment then fills
                // itself again, or closes if nothing is left.
                EventManager.sendEvent(EventName.Capture_Contrast_End, false);
                break;
        }
    }

    protected override void OnShow()
    {
        base.OnShow();
        SetRarity(1);
    }

    /// <summary>
    /// Also drops the craft callback, so it cannot be called by a later opening of the dialog.
    /// </summary>
    protected override void OnHide()
    {
        base.OnHide();
        SetMode(Mode.CaptureDiscard, null);
    }

    private void SetMode(Mode mode, Func<int, bool>? craftConfirm)
    {
        m_mode = mode;
        m_craftConfirm = craftConfirm;
        UpdateModeText();
    }

    private void SetRarity(int rarityType)
    {
        rarity = rarityType;
        rarity_text.Text = LocalizedUtil.Instance.GetRarityText(rarityType);
        rarity_text.Colour = ColorTools.GetRarityTileColor(rarityType);
        // The gems count from 0 and the rarities from 1. Rarity 3 lights the gems 0, 1 and 2 and
        // leaves the rest faint. Each child needs an Image.
        for (var i = 0; i < m_rarities.Children.Count; i++)
        {
            m_rarities.Children[i].Get<Image>()!.Colour = Colour.White.WithAlpha(i < rarityType ? 1 : FaintGem);
        }
        // The number of statues and their price depend on the rarity, so the text has to follow
        // it.
        UpdateModeText();
    }

    private void SellStatues()
    {
        if (StatuesToSell().Count == 0)
        {
            UiToast.ShowText(NothingToSellKey);
            return;
        }
        // The dialog closes only after the server has answered with 1. By then it may be gone
        // already, hence the check with IsValid.
        InventoryManager.Instance.StatueControll(MessageStruct.StatueChange.StatueSellAll, 0, rarity, false, reply =>
        {
            if (reply.ret == 1 && IsValid())
            {
                Hide();
            }
        });
    }

    /// <summary>
    /// Cherished statues are left out. Without a profile the comparison gives null, not false, so
    /// the list is empty and nothing is offered for sale.
    /// </summary>
    private List<MessageStruct.Statue> StatuesToSell() => InventoryManager.Instance.GetStatueList()
        .FindAll(statue => statue.rarity <= rarity && UserManager.Current?.IsCherished(statue) == false);

    private void UpdateModeText()
    {
        var (content, confirm) = m_mode switch
        {
            Mode.StatueSell => ("e3a6c31a-b2e1-40ee-9450-4a3babfb602b", "e7d3b9bd-24f7-47a9-95e9-0db2a430bff2"),
            Mode.StatueCraft => ("6b5afe74-e5cd-4ee4-8ca4-d8bb8c46769c", "40770a12-bd0e-440a-a97f-0576d29342df"),
            _ => ("c1b83007-3eb3-4cd3-8034-e359991233db", "3b041f92-50c1-49d0-8e11-206b5bef58be"),
        };
        // Only selling needs the count and the total price. The other modes pass 0 for both.
        var toSell = m_mode == Mode.StatueSell ? StatuesToSell() : [];
        if (m_contentText != null)
        {
            m_contentText.Text = LocalizedUtil.Instance.StringHelper(
                content, toSell.Count.ToString(), toSell.Sum(UiInventoryStatueTips.GetSellPrice).ToString());
        }
        if (m_confirmText != null)
        {
            m_confirmText.Text = LocalizedUtil.Instance.StringHelper(confirm);
        }
    }
}
