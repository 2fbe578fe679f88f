/*
 * Reforges at once, with no way back to the old affixes. A tap on confirm checks for a stone and
 * asks the player; his consent runs Reforge of the base class, which sends the request, and the
 * answer draws the new lines. During the guide, ShowEquipment puts sample affixes in the lines
 * instead, and confirm only ends that trial. ShowEquipment and ShowStatue both set the trial flag
 * anew, so it fits the piece they draw.
 */
using MessageStruct;

namespace Game;

/// <summary>Replaces the affixes of a piece of equipment or a statue by new ones.</summary>
public sealed partial class UiInventoryReforge : ReforgeScreen
{
    private const string QuestionKey = "977f9fff-ea8c-442b-9247-95f2b30d1fdb";
    private const float FlashInterval = 0.08f;

    [Authored] private SceneObject m_affixRoot;

    private List<AffixItem> m_affixList = [];

    protected override int EquipmentStone => InventoryManager.ReforgeCostItemID;

    protected override int StatueStone => InventoryManager.StatueReforgeCostItemID;

    protected override string NoStoneKey => "852fc40e-b263-4efe-9403-87c739e520f4";

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_affixList = AffixDisplayRule.FindLines(m_affixRoot);
    }

    public void SetAffixList(InventoryItem item) => AffixDisplayRule.ShowEquipment(m_affixList, item.equipSkill, item.rarity);

    public override void OnClickConfirm()
    {
        // Comes before the check for a stone, so that the trial needs none and sends no request.
        if (m_isGuidePreviewMode)
        {
            CompleteGuidePreviewReforge();
        }
        else if (HasEnoughCostItem())
        {
            UiManager.Instance.Show<UiTips>(UiConfig.UITips, question =>
                question.SetContent(LocalizedUtil.Instance.StringHelper(QuestionKey), Reforge, static () => { }));
        }
    }

    protected override void ShowEquipment(InventoryItem item)
    {
        // The real affixes are drawn first and the trial writes over them; the other way round
        // they would wipe it out.
        SetAffixList(item);
        m_isGuidePreviewMode = GuideManager.Instance.GetCurrentGuideKey() == GuideKey;
        if (m_isGuidePreviewMode)
        {
            ShowGuidePreview(item);
        }
    }

    protected override void ShowStatue()
    {
        // A trial exists only for equipment. If the flag stayed on from an earlier piece, confirm
        // would end the trial instead of reforging the statue.
        m_isGuidePreviewMode = false;
        AffixDisplayRule.ShowStatue(m_affixRoot, m_affixList, m_statue.statue_skill);
    }

    protected override void InventoryReforge(int itemID) => SocketManager.Instance.SendMsg(
        () => new C_To_S_1024 { tid = itemID },
        reply =>
        {
            if (reply.ret != 1)
            {
                TellRefusal(reply.info);
            }
            else if (InventoryManager.Instance.ChangeEquip(reply.equip) is not { } reforged)
            {
                ZyLog.LogWarning(LogModule.Sys, "Inventory reforge returned empty equip.");
            }
            else
            {
                NeedNoGuide();
                // ChangeEquip has taken over the new piece by now, whatever lies on the anvil;
                // only the drawing depends on what is shown.
                if (IsShown(itemID))
                {
                    SetAffixList(reforged);
                    Celebrate();
                }
            }
        });

    protected override void StatueReforge(int statueId) => InventoryManager.Instance.StatueControll(
        StatueChange.StatueDirectReforge, statueId, 0, false, reply =>
        {
            // A tid of 0 means that the answer carries no statue. Such an answer is passed over,
            // and so is one for a statue that is no longer shown.
            if (reply.ret == 1 && reply.statue.tid != 0 && IsStatueShown(statueId))
            {
                m_statue = reply.statue;
                ShowStatue();
                Celebrate();
            }
        });

    /// <summary>A blow on the piece, and the new lines light up one after another.</summary>
    private void Celebrate()
    {
        Hit();
        for (var i = 0; i < m_affixList.Count; i++)
        {
            // The lines get 0, 0.08, 0.16 seconds and so on.
            m_affixList[i].Flash(i * FlashInterval);
        }
    }
}
