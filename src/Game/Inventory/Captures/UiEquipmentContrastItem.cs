/*
 * Fills one side of an equipment comparison from an inventory item and slides it into place. Init
 * has to run before Show, because it builds the affix lines that Show hands to AffixDisplayRule.
 * Names, explanation and kind come from the config row, while rarity, level and affixes come from
 * the item itself. The arrows are not touched by Show; a caller sets them through SetArrows.
 */
namespace Game;

/// <summary>One of two pieces of equipment that are compared.</summary>
public sealed class UiEquipmentContrastItem : Component
{
    /// <summary>Mark a main value that is lower or higher than that of the other piece.</summary>
    [Authored] private SceneObject[] m_arrows = [];

    [Authored] private Label m_itemName;
    [Authored] private Label m_weaponType;
    [Authored] private Label m_content;
    [Authored] private Label m_qualityType;
    [Authored] private Label m_info;
    [Authored] private Label m_infoValue;
    [Authored] private ComItem m_comItem;
    [Authored] private Image m_compoentBg;
    [Authored] private Image m_quelityBg;
    [Authored] private SceneObject[] m_buffList = [];

    private List<AffixItem> m_affixList = [];
    private Tween? m_slide;

    public void Init()
    {
        // No index equals -1, so all arrows start hidden.
        SetArrows(-1);
        m_affixList = [.. m_buffList.Select(static line => new AffixItem(line))];
        m_comItem.SetClickCallback(static _ => { });
    }

    /// <param name="from">The one to show, or -1.</param>
    public void SetArrows(int from)
    {
        for (var i = 0; i < m_arrows.Length; i++)
        {
            m_arrows[i].SetActive(i == from);
        }
    }

    public void Show(InventoryItem item)
    {
        // An id without a config row changes nothing, so the labels keep their text.
        if (CsvConfigManager.GetConfig<CsvItem>(item.ItemID) is not { } row)
        {
            return;
        }
        var pictures = AssetBundleManager.Instance;
        m_itemName.Text = row.Name_L;
        m_itemName.Colour = ColorTools.GetRarityTileColor(item.rarity);
        m_weaponType.Text = UiInventoryTips.GetKindText(row);
        m_content.Text = FormatWithFloatArray(row.Explain_L, row.ExplainParam ?? []);
        m_qualityType.Text = LocalizedUtil.Instance.GetRarityText(item.rarity);
        m_compoentBg.Sprite = pictures.GetItemBgRaritySprite(item.rarity);
        m_quelityBg.Sprite = pictures.GetItemFlagRaritySprite(item.rarity);
        m_comItem.ShowPiece(item.ItemID, item.rarity, ComItem.GetLevelText(item.level));
        if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(item.extra.buffID) is { } template)
        {
            UiInventoryTips.SetInfoTextFromTemplate(m_info, m_infoValue, template.Name_L, item.extra.value);
        }
        AffixDisplayRule.ShowEquipment(m_affixList, item.equipSkill, item.rarity);
    }

    /// <summary>Fills in an explanation, with 0 everywhere when there is not a value for each place.</summary>
    public static string FormatWithFloatArray(string template, float[] values)
    {
        // With two places and the values [5], 2 differs from 1, so the text is filled with [0, 0].
        // A template without places is passed on with whatever values there are.
        var places = TextPlaces.Count(template);
        if (places == 0 || places == values.Length)
        {
            return UiInventoryTips.FormatWithFloatArray(template, values);
        }
        ZyLog.Log(LogModule.Sys, $"占位符数量 ({places}) 与数组长度 ({values.Length}) 不匹配");
        return UiInventoryTips.FormatWithFloatArray(template, new float[places]);
    }

    /// <summary>Lets the piece come in from the right.</summary>
    public void SlideIn(float way, float seconds)
    {
        // Finishing the running slide puts the box at its home first. Otherwise a second call in
        // mid-slide would take a halfway offset for home and leave the piece there.
        m_slide?.Kill(complete: true);
        var home = Box!.Offset;
        // With home at 100 and a way of 300 it starts at 400 and moves back to 100.
        Box.Offset = home with { X = home.X + way };
        m_slide = Object.TweenOffset(home, seconds);
    }
}
