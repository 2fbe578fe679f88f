/*
 * Holds the piece that is to be reforged, shows how many stones there are and starts a try.
 * SetData or SetStatueData comes first: it picks the mode, stores the piece and calls
 * ShowEquipment or ShowStatue of the subclass. Reforge then checks for a stone and calls
 * InventoryReforge or StatueReforge, depending on the mode. Their answers come later, so a
 * subclass asks IsShown or IsStatueShown before it draws one.
 */
using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>
/// What both ways to reforge share: a piece of equipment or a statue lies on the anvil, and each try costs a stone of its own sort.
/// </summary>
public abstract class ReforgeScreen : UiBase
{
    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_mask;
    [Authored] private ComItem m_comItem;
    [Authored] private Label m_cost;
    [Authored] private Image? m_costIcon;

    /// <summary>
    /// Tells which of m_itemID and m_statue counts. The other one keeps its last value, so neither
    /// may be read without a look at this flag.
    /// </summary>
    protected bool m_isStatueMode;

    /// <summary>The equipment on the anvil, unless a statue lies there.</summary>
    protected int m_itemID;

    protected Statue m_statue;

    protected abstract int EquipmentStone { get; }

    protected abstract int StatueStone { get; }

    /// <summary>What a player without a stone is told.</summary>
    protected abstract string NoStoneKey { get; }

    private int StoneCount => UiOptionalItemHelper.GetItemCount(GetCostItemID());

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_comItem.Init(0);
        m_comItem.SetClickCallback(static _ => { });
        ButtonEvent.Get(m_btnConfirm).OnClick(OnClickConfirm);
        CloseBy(m_btnClose, m_mask);
        // Keeps the count right when stones are spent or gained while the screen is open.
        EventManager.addEvent(EventName.User_ItemList_Changed, UpdateCostText, m_eventList);
    }

    public void SetData(int itemID)
    {
        if (InventoryManager.Instance.GetInventory(itemID) is not { } item)
        {
            Hide();
            ZyLog.LogError(LogModule.Sys, $"not find itenID :{itemID}");
            UiToast.ShowText(CommonTextKeys.NotOwned);
            return;
        }
        // The mode has to be set before UpdateCostText, because GetCostItemID chooses the stone by
        // it.
        m_isStatueMode = false;
        m_itemID = itemID;
        m_comItem.ShowPiece(itemID, item.rarity, ComItem.GetLevelText(item.level));
        UpdateCostText();
        ShowEquipment(item);
    }

    public void SetStatueData(Statue statue)
    {
        // A statue without an item row is turned away before any field changes, so mode and piece
        // stay as they were.
        if (CsvConfigManager.GetConfig<CsvItem>(statue.tid) == null)
        {
            Hide();
            ZyLog.LogError(LogModule.Sys, $"not find statue itemID :{statue.tid}");
            return;
        }
        m_isStatueMode = true;
        // ShowStatue takes no argument and reads this field, so it must be set before that call.
        m_statue = statue;
        m_comItem.ShowPiece(statue.tid, statue.rarity, UiInventoryStatueTips.GetStatueItemLevelText(statue.level));
        UpdateCostText();
        ShowStatue();
    }

    public int GetCostItemID() => m_isStatueMode ? StatueStone : EquipmentStone;

    public virtual void OnClickConfirm() => Reforge();

    protected abstract void ShowEquipment(InventoryItem item);

    protected abstract void ShowStatue();

    protected abstract void InventoryReforge(int itemID);

    protected abstract void StatueReforge(int statueId);

    protected void Reforge()
    {
        // Checked here even if a subclass has checked before it asked the player: the count may
        // have changed while the question was open.
        if (!HasEnoughCostItem())
        {
            return;
        }
        if (m_isStatueMode)
        {
            StatueReforge(m_statue.id);
        }
        else
        {
            InventoryReforge(m_itemID);
        }
    }

    /// <summary>Tells the player when there is no stone.</summary>
    protected bool HasEnoughCostItem()
    {
        var isEnough = StoneCount > 0;
        if (!isEnough)
        {
            UiToast.ShowText(NoStoneKey);
        }
        return isEnough;
    }

    // The player may have gone on to another piece before an answer comes.

    protected bool IsShown(int itemID) => !m_isStatueMode && m_itemID == itemID;

    /// <summary>
    /// The mode is compared as well, since m_statue still holds the last statue after the screen
    /// has gone over to equipment.
    /// </summary>
    protected bool IsStatueShown(int statueId) => m_isStatueMode && m_statue.id == statueId;

    /// <summary>A blow on the anvil.</summary>
    protected void Hit()
    {
        var cell = m_comItem.Object;
        // Finishes a punch that is still running, so that two quick blows do not both work on the
        // scale of the cell.
        World.Tweens.Kill(cell, complete: true);
        cell.PunchScale(new Vector2(-0.1f), 0.2f, vibrato: 5, elasticity: 0.4f);
    }

    protected static void TellRefusal(string? reason) => UiToast.ShowReason(reason, CommonTextKeys.GeneralError);

    private void UpdateCostText()
    {
        // A try costs one stone, so three in stock read "3/1" and none reads "0/1".
        m_cost.Text = $"{StoneCount}/1";
        if (m_costIcon != null)
        {
            m_costIcon.Sprite = AssetBundleManager.Instance.GetItemSprite(GetCostItemID());
        }
    }
}
