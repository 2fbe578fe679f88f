/*
 * Reforges in two steps: a try brings an offer of new affixes beside the old ones, and a second
 * request takes or declines it. The offer for equipment is kept in the inventory through KeepOffer
 * and read back as offeredSkill; that for a statue is the preview_skill of m_statue. ShowEquipment
 * and ShowStatue draw both lists and show the choice only while there is an offer. Each answer is
 * matched with the piece on the anvil before it is drawn, since the player may have changed it.
 */
using MessageStruct;

namespace Game;

/// <summary>Offers new affixes; the player keeps the old ones or takes the new, now or when he comes back.</summary>
public sealed class UiInventorySuperiorReforge : ReforgeScreen
{
    private const float SlideWay = 80;
    private const float SlideSeconds = 0.2f;
    private const float SlideInterval = 0.06f;

    [Authored] private SceneObject m_oldAffixRoot;
    [Authored] private SceneObject m_newAffixRoot;
    [Authored] private SceneObject m_btnSelectOld;
    [Authored] private SceneObject m_btnSelectNew;
    [Authored] private SceneObject m_selectEffect;

    private List<AffixItem> m_oldAffixList = [];
    private List<AffixItem> m_newAffixList = [];

    protected override int EquipmentStone => InventoryManager.SuperiorReforgeCostItemID;

    protected override int StatueStone => InventoryManager.StatueSuperiorReforgeCostItemID;

    protected override string NoStoneKey => "4e4a381f-baca-44bb-8085-bd1249a2f100";

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_oldAffixList = AffixDisplayRule.FindLines(m_oldAffixRoot);
        m_newAffixList = AffixDisplayRule.FindLines(m_newAffixRoot);
        ButtonEvent.Get(m_btnSelectOld).OnClick(OnClickSelectOld);
        ButtonEvent.Get(m_btnSelectNew).OnClick(OnClickSelectNew);
    }

    public void OnClickSelectOld() => SelectReforge(false);

    public void OnClickSelectNew() => SelectReforge(true);

    protected override void ShowEquipment(InventoryItem item)
    {
        AffixDisplayRule.ShowEquipment(m_oldAffixList, item.equipSkill, item.rarity);
        AffixDisplayRule.ShowEquipment(m_newAffixList, item.offeredSkill, item.rarity);
        // An offer left open earlier still comes with the item, so the choice is there again when
        // the player returns. Null means there is no offer.
        SetSelectButtonActive(item.offeredSkill != null);
    }

    protected override void ShowStatue()
    {
        AffixDisplayRule.ShowStatue(m_oldAffixRoot, m_oldAffixList, m_statue.statue_skill);
        AffixDisplayRule.ShowStatue(m_newAffixRoot, m_newAffixList, m_statue.preview_skill);
        SetSelectButtonActive(m_statue.preview_skill != null);
    }

    protected override void InventoryReforge(int itemID) => SocketManager.Instance.SendMsg(
        () => new C_To_S_1025 { tid = itemID },
        reply =>
        {
            if (reply.ret != 1)
            {
                TellRefusal(reply.info);
                return;
            }
            // Stored before anything is drawn, for two reasons: the offer is kept even if another
            // piece is shown by now, and ShowAnew reads the item from the inventory again.
            InventoryManager.Instance.KeepOffer(itemID, reply.new_skill_list);
            if (ShowAnew(itemID))
            {
                SlideIn();
            }
        });

    protected override void StatueReforge(int statueId) => InventoryManager.Instance.StatueControll(
        StatueChange.StatueSuperiorReforge, statueId, 0, false, reply =>
        {
            if (reply.ret == 1 && reply.statue.tid != 0 && IsStatueShown(statueId))
            {
                // ShowStatue reads both lists from m_statue, so the new statue has to be stored
                // first. SlideIn comes last because it moves the lines that were just drawn.
                m_statue = reply.statue;
                ShowStatue();
                SlideIn();
            }
        });

    /// <param name="isSelect">True takes the new affixes.</param>
    private void SelectReforge(bool isSelect)
    {
        // The buttons go before the request is sent, so that a second tap cannot send another
        // choice while the first is on its way.
        SetSelectButtonActive(false);
        if (m_isStatueMode)
        {
            SelectStatueReforge(m_statue.id, isSelect);
            return;
        }
        // The answer comes later, when m_itemID may name another piece. The copy ties request and
        // answer to the piece that was chosen for.
        var itemID = m_itemID;
        SocketManager.Instance.SendMsg(
            () => new C_To_S_1026 { tid = itemID, is_change = isSelect },
            reply =>
            {
                if (reply.ret != 1)
                {
                    TellRefusal(reply.info);
                    SetSelectButtonActive(IsShown(itemID));
                    return;
                }
                // No piece in the answer is worth a warning only if the new affixes were taken;
                // after keeping the old ones it is let pass.
                if (InventoryManager.Instance.ChangeEquip(reply.equip) == null && isSelect)
                {
                    ZyLog.LogWarning(LogModule.Sys, "Inventory superior reforge returned empty equip.");
                }
                // The offer has to be gone before ShowAnew, because ShowEquipment shows the
                // buttons again as long as it finds one.
                InventoryManager.Instance.KeepOffer(itemID, null);
                ShowAnew(itemID);
            });
    }

    /// <summary>False when another piece lies on the anvil by now.</summary>
    private bool ShowAnew(int itemID)
    {
        // The item is fetched anew to draw what the answer has changed. A piece that the player no
        // longer has gives false too.
        if (!IsShown(itemID) || InventoryManager.Instance.GetInventory(itemID) is not { } item)
        {
            return false;
        }
        ShowEquipment(item);
        return true;
    }

    private void SelectStatueReforge(int statueId, bool isSelect) => InventoryManager.Instance.StatueControll(
        StatueChange.StatueSelectReforge, statueId, 0, isSelect, reply =>
        {
            // Comes before the look at ret, so that a late answer, good or bad, leaves the buttons
            // of another statue alone.
            if (!IsStatueShown(statueId))
            {
                return;
            }
            if (reply.ret != 1)
            {
                SetSelectButtonActive(true);
                return;
            }
            // Without a statue in the answer the shown one stays. Its preview is cleared in both
            // cases, which makes ShowStatue hide the choice.
            m_statue = (reply.statue.tid != 0 ? reply.statue : m_statue) with { preview_skill = null };
            ShowStatue();
        });

    /// <summary>The new lines come from the right.</summary>
    private void SlideIn()
    {
        // The places of the lines must be settled first, since each line's home is read from its
        // offset below.
        World.Layout.Rebuild(m_newAffixRoot);
        for (var i = 0; i < m_newAffixRoot.Children.Count; i++)
        {
            var line = m_newAffixRoot.Children[i];
            // A line still on its way is brought to its end before its home is read; otherwise a
            // point halfway would become its home for good.
            World.Tweens.Kill(line, complete: true);
            var home = line.Box!.Offset;
            // A line at home at X 12 starts at 92 and slides back in 0.2 seconds. The third line
            // waits 0.12 seconds before it moves.
            line.Box.Offset = home with { X = home.X + SlideWay };
            line.TweenOffset(home, SlideSeconds).After(i * SlideInterval);
        }
    }

    private void SetSelectButtonActive(bool isActive)
    {
        m_btnSelectOld.SetActive(isActive);
        m_btnSelectNew.SetActive(isActive);
        m_selectEffect.SetActive(isActive);
    }
}
