using MessageStruct;

namespace Game;

/// <summary>Offers new affixes for a stone; the player keeps the old ones or takes the new.</summary>
public sealed class UiInventorySuperiorReforge : UiBase
{
    private const string NoStoneKey = "4e4a381f-baca-44bb-8085-bd1249a2f100";
    private const float SlideWay = 80;
    private const float SlideSeconds = 0.2f;
    private const float SlideInterval = 0.06f;

    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_oldAffixRoot;
    [Authored] private SceneObject m_newAffixRoot;
    [Authored] private ComItem m_comItem;
    [Authored] private Label m_cost;
    [Authored] private Image? m_costIcon;
    [Authored] private SceneObject m_btnSelectOld;
    [Authored] private SceneObject m_btnSelectNew;
    [Authored] private SceneObject m_selectEffect;

    private List<AffixItem> m_oldAffixList = [];
    private List<AffixItem> m_newAffixList = [];
    private ReforgeStone m_stone;

    /// <summary>The equipment, or what the statue is.</summary>
    private int m_itemID;

    private int m_rarity;
    private bool m_isStatueMode;
    private Statue m_statue;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_oldAffixList = AffixDisplayRule.FindLines(m_oldAffixRoot);
        m_newAffixList = AffixDisplayRule.FindLines(m_newAffixRoot);
        m_stone = new ReforgeStone(m_cost, m_costIcon, NoStoneKey);
        m_comItem.Init(0);
        m_comItem.SetClickCallback(static _ => { });
        ButtonEvent.Get(m_btnConfirm).OnClick(OnClickConfirm);
        ButtonEvent.Get(m_btnSelectOld).OnClick(OnClickSelectOld);
        ButtonEvent.Get(m_btnSelectNew).OnClick(OnClickSelectNew);
        CloseBy(m_btnClose, m_mask);
        EventManager.addEvent(EventName.User_ItemList_Changed, m_stone.Refresh, m_eventList);
    }

    public void SetData(int itemID)
    {
        m_isStatueMode = false;
        if (InventoryManager.Instance.GetInventory(itemID) is not { } item)
        {
            Hide();
            ZyLog.LogError(LogModule.Sys, $"not find itenID :{itemID}");
            UiToast.ShowText(CommonTextKeys.NotOwned);
            return;
        }
        m_itemID = itemID;
        m_rarity = item.rarity;
        m_comItem.ShowPiece(itemID, item.rarity, ComItem.GetLevelText(item.level));
        ShowOld(item.equipSkill);
        m_stone.Choose(InventoryManager.SuperiorReforgeCostItemID);
        ClearOffer();
    }

    public void SetStatueData(Statue statue)
    {
        m_isStatueMode = true;
        m_statue = statue;
        m_itemID = statue.tid;
        m_rarity = statue.rarity;
        if (CsvConfigManager.GetConfig<CsvItem>(statue.tid) == null)
        {
            Hide();
            ZyLog.LogError(LogModule.Sys, $"not find statue itemID :{statue.tid}");
            return;
        }
        m_comItem.ShowPiece(statue.tid, statue.rarity, UiInventoryStatueTips.GetStatueItemLevelText(statue.level));
        AffixDisplayRule.ShowStatue(m_oldAffixRoot, m_oldAffixList, statue.statue_skill);
        m_stone.Choose(InventoryManager.StatueSuperiorReforgeCostItemID);
        ClearOffer();
    }

    public void OnClickConfirm()
    {
        if (!m_stone.IsThere())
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

    public void OnClickSelectOld() => SelectReforge(false);

    public void OnClickSelectNew() => SelectReforge(true);

    private void InventoryReforge(int itemID) => SocketManager.Instance.SendInTurn<S_To_C_1025>(
        EventName.Msg_Inventory_SuperiorReforge,
        () => new C_To_S_1025 { tid = itemID },
        reply =>
        {
            if (reply.ret != 1)
            {
                ReforgeStone.TellRefusal(reply.info);
            }
            else if (IsShown(itemID))
            {
                AffixDisplayRule.ShowEquipment(m_newAffixList, reply.new_skill_list, m_rarity);
                ShowOffer();
            }
        });

    private void StatueReforge(int statueId) => InventoryManager.Instance.StatueControll(
        StatueChange.StatueSuperiorReforge, statueId, 0, false, reply =>
        {
            if (reply.ret == 1 && reply.statue.tid != 0 && IsStatueShown(statueId))
            {
                m_statue = reply.statue;
                AffixDisplayRule.ShowStatue(m_newAffixRoot, m_newAffixList, m_statue.preview_skill);
                ShowOffer();
            }
        });

    /// <param name="isSelect">True takes the new affixes.</param>
    private void SelectReforge(bool isSelect)
    {
        SetSelectButtonActive(false);
        if (m_isStatueMode)
        {
            SelectStatueReforge(m_statue.id, isSelect);
            return;
        }
        var itemID = m_itemID;
        SocketManager.Instance.SendInTurn<S_To_C_1026>(
            EventName.Msg_Inventory_ConfirmSuperiorReforge,
            () => new C_To_S_1026 { tid = itemID, is_change = isSelect },
            reply =>
            {
                if (reply.ret != 1)
                {
                    ReforgeStone.TellRefusal(reply.info);
                    SetSelectButtonActive(IsShown(itemID));
                    return;
                }
                var reforged = isSelect ? InventoryManager.Instance.ChangeEquip(reply.equip) : null;
                if (isSelect && reforged == null)
                {
                    ZyLog.LogWarning(LogModule.Sys, "Inventory superior reforge returned empty equip.");
                }
                if (IsShown(itemID))
                {
                    if (reforged is { } item)
                    {
                        ShowOld(item.equipSkill);
                    }
                    ClearOffer();
                }
            });
    }

    private void SelectStatueReforge(int statueId, bool isSelect) => InventoryManager.Instance.StatueControll(
        StatueChange.StatueSelectReforge, statueId, 0, isSelect, reply =>
        {
            if (!IsStatueShown(statueId))
            {
                return;
            }
            if (reply.ret != 1)
            {
                SetSelectButtonActive(true);
                return;
            }
            if (isSelect && reply.statue.tid != 0)
            {
                m_statue = reply.statue;
                AffixDisplayRule.ShowStatue(m_oldAffixRoot, m_oldAffixList, m_statue.statue_skill);
            }
            ClearOffer();
        });

    // The player may have gone on to another piece before the answer came.

    private bool IsShown(int itemID) => !m_isStatueMode && m_itemID == itemID;

    private bool IsStatueShown(int statueId) => m_isStatueMode && m_statue.id == statueId;

    private void ShowOld(List<int>? equipSkill) => AffixDisplayRule.ShowEquipment(m_oldAffixList, equipSkill, m_rarity);

    private void ClearOffer()
    {
        if (m_isStatueMode)
        {
            AffixDisplayRule.ShowStatue(m_newAffixRoot, m_newAffixList, null);
        }
        else
        {
            AffixDisplayRule.ShowEquipment(m_newAffixList, null, m_rarity);
        }
        SetSelectButtonActive(false);
    }

    /// <summary>The new lines slide in from the right.</summary>
    private void ShowOffer()
    {
        SetSelectButtonActive(true);
        World.Layout.Rebuild(m_newAffixRoot);
        for (var i = 0; i < m_newAffixRoot.Children.Count; i++)
        {
            var line = m_newAffixRoot.Children[i];
            World.Tweens.Kill(line, complete: true);
            var home = line.Box!.Offset;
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
