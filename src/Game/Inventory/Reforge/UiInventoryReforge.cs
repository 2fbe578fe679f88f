using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>Replaces the affixes of a piece of equipment or a statue by new ones, for one stone.</summary>
public sealed partial class UiInventoryReforge : UiBase
{
    private const string QuestionKey = "977f9fff-ea8c-442b-9247-95f2b30d1fdb";
    private const string NoStoneKey = "852fc40e-b263-4efe-9403-87c739e520f4";
    private const float FlashInterval = 0.08f;

    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject m_btnClose;
    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_affixRoot;
    [Authored] private ComItem m_comItem;
    [Authored] private Label m_cost;
    [Authored] private Image? m_costIcon;

    private List<AffixItem> m_affixList = [];
    private ReforgeStone m_stone;

    /// <summary>The equipment, or what the statue is.</summary>
    private int m_itemID;

    private bool m_isStatueMode;
    private Statue m_statue;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_affixList = AffixDisplayRule.FindLines(m_affixRoot);
        m_stone = new ReforgeStone(m_cost, m_costIcon, NoStoneKey);
        m_comItem.Init(0);
        m_comItem.SetClickCallback(static _ => { });
        ButtonEvent.Get(m_btnConfirm).OnClick(OnClickConfirm);
        CloseBy(m_btnClose, m_mask);
        EventManager.addEvent(EventName.User_ItemList_Changed, m_stone.Refresh, m_eventList);
    }

    public void SetData(int itemID)
    {
        m_isStatueMode = false;
        m_isGuidePreviewMode = false;
        if (InventoryManager.Instance.GetInventory(itemID) is not { } item)
        {
            Hide();
            ZyLog.LogError(LogModule.Sys, $"not find itenID :{itemID}");
            UiToast.ShowText(CommonTextKeys.NotOwned);
            return;
        }
        m_itemID = itemID;
        m_comItem.ShowPiece(itemID, item.rarity, ComItem.GetLevelText(item.level));
        SetAffixList(item);
        m_stone.Choose(InventoryManager.ReforgeCostItemID);
        if (GuideManager.Instance.GetCurrentGuideKey() == GuideKey)
        {
            StartGuidePreview(item);
        }
    }

    public void SetStatueData(Statue statue)
    {
        m_isGuidePreviewMode = false;
        m_isStatueMode = true;
        m_statue = statue;
        m_itemID = statue.tid;
        if (CsvConfigManager.GetConfig<CsvItem>(statue.tid) == null)
        {
            Hide();
            ZyLog.LogError(LogModule.Sys, $"not find statue itemID :{statue.tid}");
            return;
        }
        m_comItem.ShowPiece(statue.tid, statue.rarity, UiInventoryStatueTips.GetStatueItemLevelText(statue.level));
        AffixDisplayRule.ShowStatue(m_affixRoot, m_affixList, statue.statue_skill);
        m_stone.Choose(InventoryManager.StatueReforgeCostItemID);
    }

    public void SetAffixList(InventoryItem item) => AffixDisplayRule.ShowEquipment(m_affixList, item.equipSkill, item.rarity);

    public void OnClickConfirm()
    {
        if (m_isGuidePreviewMode)
        {
            CompleteGuidePreviewReforge();
        }
        else if (m_stone.IsThere())
        {
            UiManager.Instance!.Show<UiTips>(UiConfig.UITips, question =>
                question?.SetContent(LocalizedUtil.Instance.StringHelper(QuestionKey), Reforge, static () => { }));
        }
    }

    private void Reforge()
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

    private void InventoryReforge(int itemID) => SocketManager.Instance.SendInTurn<S_To_C_1024>(
        EventName.Msg_Inventory_Reforge,
        () => new C_To_S_1024 { tid = itemID },
        reply =>
        {
            if (reply.ret != 1)
            {
                ReforgeStone.TellRefusal(reply.info);
                return;
            }
            if (InventoryManager.Instance.ChangeEquip(reply.equip) is not { } reforged)
            {
                ZyLog.LogWarning(LogModule.Sys, "Inventory reforge returned empty equip.");
            }
            else if (!m_isStatueMode && itemID == m_itemID)
            {
                SetAffixList(reforged);
                Celebrate();
            }
        });

    private void StatueReforge(int statueId) => InventoryManager.Instance.StatueControll(
        StatueChange.StatueDirectReforge, statueId, 0, false, reply =>
        {
            if (reply.ret == 1 && reply.statue.tid != 0 && m_isStatueMode && statueId == m_statue.id)
            {
                m_statue = reply.statue;
                AffixDisplayRule.ShowStatue(m_affixRoot, m_affixList, m_statue.statue_skill);
                Celebrate();
            }
        });

    /// <summary>A blow on the piece, and the new lines light up one after another.</summary>
    private void Celebrate()
    {
        var cell = m_comItem.Object;
        World.Tweens.Kill(cell, complete: true);
        cell.PunchScale(new Vector2(-0.1f), 0.2f, vibrato: 5, elasticity: 0.4f);
        for (var i = 0; i < m_affixList.Count; i++)
        {
            m_affixList[i].Flash(i * FlashInterval);
        }
    }
}
