/*
 * Shows one item by its id, from its table row and, if the player owns it, from the owned piece.
 * Init finds the affix lines and binds the buttons; ShowInventoryTips then fills the screen and
 * sets m_itemID, which the reforge screens and the reforge event depend on. The actions of the two
 * lower buttons come separately, through SetButtonClick. The static helpers turn templates with
 * places for values into text and use no state of the screen.
 */
using System.Globalization;

namespace Game;

/// <summary>Everything about one piece of equipment, and what can be done with it.</summary>
public class UiInventoryTips : UiBase
{
    /// <summary>The height of the screen without the panel of effects.</summary>
    private const float RootHeight = 512;

    /// <summary>
    /// Used when there are more lines than m_panelHeights has entries for, that is from eight on.
    /// </summary>
    private const float ExplainHeight = 177;

    /// <summary>By the number of lines in it.</summary>
    private static readonly float[] m_panelHeights = [0, 52, 93, 137, 177, 217, 257, 297];

    [Authored] protected Label m_title;
    [Authored] protected Label m_qualityType;
    [Authored] private Label? m_weaponType;
    [Authored] protected Image m_icon;
    [Authored] private Image m_rarityType;
    [Authored] private Image m_bgRarityType;
    [Authored] private Image m_flagRarityType;
    [Authored] protected Label m_level;
    [Authored] protected Label m_infoName;
    [Authored] protected Label m_infoValue;
    [Authored] protected Label m_content;
    [Authored] private SceneObject m_btnConfirm;
    [Authored] private SceneObject? m_btnCancel;
    [Authored] private SceneObject m_mask;
    [Authored] private Label m_confirmText;
    [Authored] private Label? m_explain;
    [Authored] private Image? m_explainBg;
    [Authored] protected SceneObject m_affixRoot;
    [Authored] private SceneObject m_reforge;
    [Authored] private SceneObject m_superiorReforge;

    protected List<AffixItem> m_affixList = [];

    /// <summary>
    /// Taken once, at the first layout. Later layouts start from it, so growth from one item does
    /// not add to that of the next.
    /// </summary>
    private DefaultLayout? m_defaultLayout;
    private int m_itemID;
    private Action? m_confirm;
    private Action? m_cancel;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_affixList = AffixDisplayRule.FindLines(m_affixRoot);
        ButtonEvent.Get(m_btnConfirm).OnClick(OnClickConfirm);
        if (m_btnCancel != null)
        {
            ButtonEvent.Get(m_btnCancel).OnClick(OnClickCancel);
        }
        ButtonEvent.Get(m_reforge).OnClick(OnClickReforge);
        ButtonEvent.Get(m_superiorReforge).OnClick(OnClickSuperiorReforge);
        OnClickMask(m_mask, () => Hide());
        EventManager.addEvent<InventoryItem>(EventName.Inventory_Affix_Reforge_Change, OnReforged, m_eventList);
    }

    /// <summary>Also for what the player does not own yet.</summary>
    public void ShowInventoryTips(int id)
    {
        // An id without a row leaves the screen as it was.
        if (CsvConfigManager.GetConfig<CsvItem>(id) is not { } row)
        {
            return;
        }
        m_itemID = id;
        m_title.Text = row.Name_L;
        if (m_weaponType != null)
        {
            m_weaponType.Text = GetKindText(row);
        }
        m_icon.Sprite = AssetBundleManager.Instance.GetItemSprite(id);
        ShowEffects(row);
        // An owned piece shows its own rarity, level, main stat and affixes. What follows this
        // branch is only for pieces not owned, which take their rarity from the table.
        if (InventoryManager.Instance.GetInventory(id) is { } item)
        {
            ShowRarity(item.rarity);
            m_level.Text = ComItem.GetLevelText(item.level);
            SetMainStat(item.extra.buffID, _ => item.extra.value);
            SetAffixList(item);
            return;
        }
        ShowRarity(row.RarityType);
        m_level.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.NotOwned);
        // One of the possible bonuses is drawn at random on each call, so the same item can show
        // another one next time. Type 1 shows its base value cut to a whole number, other types
        // the value for the row's rarity.
        if (row.BonusID is { Length: > 0 } possible)
        {
            // What a new piece may come with.
            SetMainStat(Chance.Looks.OneOf(possible),
                template => template.Type == 1 ? (int)template.BaseValue : template.QualityBonus.OfRarity(row.RarityType));
        }
        SetAffixList(null);
    }

    /// <summary>A button without an action is hidden.</summary>
    public void SetButtonClick(Action? confirm, Action? cancel)
    {
        m_confirm = confirm;
        m_cancel = cancel;
        m_btnConfirm.SetActive(confirm != null);
        m_btnCancel?.SetActive(cancel != null);
    }

    public void SetConfirmText(string text) => m_confirmText.Text = text;

    public void SetItemRarity(int rarityType)
    {
        var pictures = AssetBundleManager.Instance;
        m_rarityType.Sprite = pictures.GetItemRaritySprite(rarityType);
        m_bgRarityType.Sprite = pictures.GetItemBgRaritySprite(rarityType);
        m_flagRarityType.Sprite = pictures.GetItemFlagRaritySprite(rarityType);
    }

    /// <summary>
    /// The rarity of 1 applies only without an item. There are no affixes to value then, so it
    /// never shows in a line.
    /// </summary>
    public void SetAffixList(InventoryItem? item) => AffixDisplayRule.ShowEquipment(m_affixList, item?.equipSkill, item?.rarity ?? 1);

    /// <summary>Splits "Attack +{0}%" into the name and the value with its sign. False without a place for the value.</summary>
    public static bool SetInfoTextFromTemplate(Label textA, Label textB, string template, float value)
    {
        // With "Attack +{0}%" and 12.5, the place is at 8 and the last sign before it at 7, so the
        // parts are "Attack " and "+12.5%". Without a sign the text is split at the place itself.
        var place = template.IndexOf("{0}", StringComparison.Ordinal);
        // Both labels keep their text in this case.
        if (place < 0)
        {
            ZyLog.LogError(LogModule.Sys, "模板中没有找到 {0}");
            return false;
        }
        var sign = template.AsSpan(0, place).LastIndexOfAny('+', '-');
        var split = sign < 0 ? place : sign;
        textA.Text = template[..split];
        textB.Text = template[split..].Replace("{0}", FormatFloatValue(value));
        textB.Object.SetActive(true);
        return true;
    }

    /// <summary>Fills in a text that has a place for each of the values, and fails for any other.</summary>
    public static string FormatWithFloatArray(string template, float[] values)
    {
        // A text without places comes back unchanged, whatever values are passed. Two places with
        // one value throw.
        var places = TextPlaces.Count(template);
        return places == 0 ? template
            : places == values.Length ? FastFormatter.FastFormat(template, values)
            : throw new ArgumentException($"占位符数量 ({places}) 与数组长度 ({values.Length}) 不匹配", nameof(values));
    }

    /// <summary>
    /// At most one decimal, with a point in every culture: 12 gives "12" and 12.34 gives "12.3".
    /// </summary>
    public static string FormatFloatValue(float value) => value.ToString("0.#", CultureInfo.InvariantCulture);

    /// <summary>
    /// The weapon type wins; the item type is named only when that is 0.
    /// </summary>
    public static string GetKindText(CsvItem row) =>
        row.WeaponType != 0 ? LocalizedUtil.Instance.GetWeaponTypeText(row.WeaponType) : LocalizedUtil.Instance.GetItemTypeText(row.Type);

    /// <summary>
    /// The guide hears of it only when there is an action, and before that action runs. The screen
    /// closes either way.
    /// </summary>
    public void OnClickConfirm()
    {
        if (m_confirm != null)
        {
            GuideManager.Instance.TryTrackWeaponEquipComplete();
            m_confirm();
        }
        Hide();
    }

    public void OnClickCancel()
    {
        m_cancel?.Invoke();
        Hide();
    }

    /// <summary>
    /// Passes on the id from the last ShowInventoryTips, so that has to have run first.
    /// </summary>
    public virtual void OnClickReforge() =>
        UiManager.Instance.Show<UiInventoryReforge>(UiConfig.UiInventoryReforge, forge => forge.SetData(m_itemID));

    public virtual void OnClickSuperiorReforge() =>
        UiManager.Instance.Show<UiInventorySuperiorReforge>(UiConfig.UiInventorySuperiorReforge, forge => forge.SetData(m_itemID));

    protected void ShowRarity(int rarity)
    {
        m_title.Colour = ColorTools.GetRarityTileColor(rarity);
        m_qualityType.Text = LocalizedUtil.Instance.GetRarityText(rarity);
        SetItemRarity(rarity);
    }

    private void OnReforged(InventoryItem item)
    {
        // The event comes for whichever piece was reforged, while this screen shows just one.
        if (item.ItemID == m_itemID)
        {
            SetAffixList(item);
        }
    }

    /// <summary>
    /// Takes a function because the value may depend on the template, which is looked up only here.
    /// An owned piece ignores the argument and gives its stored value.
    /// </summary>
    private void SetMainStat(int templateId, Func<CsvBaseValueTemplate, float> value)
    {
        if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(templateId) is { } template)
        {
            SetInfoTextFromTemplate(m_infoName, m_infoValue, template.Name_L, value(template));
        }
    }

    private void ShowEffects(CsvItem row)
    {
        // Effects whose text is empty are dropped, so they leave no blank line and do not add to
        // the height.
        m_content.Text = string.Join('\n', row.GetExtraBuffs()
            .Select(static extra => BuffManager.ToString(extra.Buff, extra.Values))
            .Where(static text => text.Length > 0));
        if (m_explain != null)
        {
            m_explain.Text = UiOptionalItemHelper.GetItemDescription(row);
        }
        // Measured before the word for "none" is filled in below. An item without effects
        // therefore counts as 0 lines and its panel gets height 0.
        RefreshExplainLayout(m_content.Text.Length == 0 ? 0 : m_content.LineCount);
        if (m_content.Text.Length == 0)
        {
            m_content.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.None);
        }
    }

    /// <summary>Makes room for the description and, below it, for the lines of the effects.</summary>
    private void RefreshExplainLayout(int buffLength)
    {
        // Without both the description and the panel nothing is resized.
        if (m_explain is not { Box: { } words } || m_explainBg is not { Box: { } panel })
        {
            return;
        }
        var home = m_defaultLayout ??= new DefaultLayout(words.Size.Y, words.Offset.Y, panel.Offset.Y);
        // Never less than the height in the template, so growth is never negative. With 100 there
        // and a preferred height of 129.4, the height is 130 and growth 30.
        var height = Math.Max(home.WordsHeight, MathF.Ceiling(m_explain.PreferredHeight));
        var growth = height - home.WordsHeight;
        var panelHeight = buffLength < m_panelHeights.Length ? m_panelHeights[buffLength] : ExplainHeight;
        // For a growth of 30 the description's Y drops by 15 and the panel's by the full 30. With
        // two effect lines the root becomes 512 + 93 + 30 = 635 high.
        words.Offset = words.Offset with { Y = home.WordsY - growth / 2 };
        words.Size = words.Size with { Y = height };
        panel.Offset = panel.Offset with { Y = home.PanelY - growth };
        panel.Size = panel.Size with { Y = panelHeight };
        m_root!.Box!.Size = m_root.Box.Size with { Y = RootHeight + panelHeight + growth };
    }

    /// <summary>As the template has it, for a description of usual length.</summary>
    private sealed record DefaultLayout(float WordsHeight, float WordsY, float PanelY);
}
