/*
 * Writes the words, numbers and progress of a cell. A label may be missing from a template, and
 * its setter then does nothing. Main text, count and corner texts go by the face shown at the time
 * of the call, so the face is chosen first and the text written after. SetItemDataPlus describes a
 * whole received item: it picks the count text by type and leaves frame, corners and picture to
 * ShowReceived.
 */
namespace Game;

// What it says.
public sealed partial class ComItem
{
    /// <summary>
    /// Null until InitProgress has found them; SetProgress changes nothing before that.
    /// </summary>
    private Image? m_towerProgressValue;
    private Label? m_towerProgressText;

    private Label? MainText => IsTowerFace ? m_towerText : m_itemText;

    public void SetText(string str)
    {
        if (MainText is { } text)
        {
            text.Text = str;
        }
    }

    public void SetTextVisible(bool isVisible) => MainText?.Object.SetActive(isVisible);

    public void SetTextColor(int rarityType)
    {
        if (MainText is { } text)
        {
            text.Colour = ColorTools.GetRarityTextColor(rarityType);
        }
    }

    /// <summary>Whatever face is shown.</summary>
    public void SetTowerExp(string str)
    {
        if (m_towerText != null)
        {
            m_towerText.Text = str;
        }
    }

    /// <summary>The count. A number also chooses the picture that belongs to such an amount.</summary>
    /// <param name="str">Null hides it.</param>
    public void SetNum(string? str, bool onlyOneIsShow, bool zeroIsShow)
    {
        if (GetNumText() is not { } text)
        {
            return;
        }
        text.Text = str ?? "0";
        // With both switches false, "25" shows while "0" and "1" stay hidden. The text is written
        // all the same, and OnClick reads it even from a hidden label.
        text.Object.SetActive(!string.IsNullOrEmpty(str) && (str != "0" || zeroIsShow) && (str != "1" || onlyOneIsShow));
        // Also runs for a hidden number. Null, words and amounts beyond an int do not parse and
        // leave the picture alone.
        if (int.TryParse(str, out var count))
        {
            SetIcon(Row, count);
        }
    }

    public Label? GetNumText() => IsTowerFace ? m_towerNum : m_itemNum?.Get<Label>();

    public void SetItemName(string name)
    {
        if (m_itemName != null)
        {
            m_itemName.Text = name;
        }
    }

    public void SetItemNameColor(Colour color)
    {
        if (m_itemName != null)
        {
            m_itemName.Colour = color;
        }
    }

    public void ResetItemName()
    {
        SetItemName("");
        SetItemNameColor(Colour.White);
    }

    public void SetTopText(string str) => Write(m_towerTopText, m_itemTopText, str);

    public void SetCenterText(string str) => Write(m_towerCenterText, m_itemCenterText, str);

    public void SetBottonText(string str) => Write(m_towerBottomText, m_itemBottomText, str);

    public void SetTopTextColor(Colour color) => Tint(m_towerTopText, m_itemTopText, color);

    public void SetCenterTextColor(Colour color) => Tint(m_towerCenterText, m_itemCenterText, color);

    public void SetBottomTextColor(Colour color) => Tint(m_towerBottomText, m_itemBottomText, color);

    /// <summary>As something received: equipment tells its level, the rest how many there are.</summary>
    public void SetItemDataPlus(int tid, int rarity, int num, int level)
    {
        // Four ints come here; a long as num or level leads to the other overload. Without a row
        // the cell stays as it was.
        if (CsvConfigManager.GetConfig<CsvItem>(tid) is { } row)
        {
            SetLocked(false);
            ShowReceived(row, rarity, num, level, row.Type switch
            {
                (int)ItemType.Currency or (int)ItemType.Tower or (int)ItemKind.Hero => CountText(num),
                (int)ItemType.Statue => CountText(1),
                _ => "",
            });
        }
    }

    /// <summary>The same for large amounts. Towers count as one and heroes have no number; a lock stays.</summary>
    public void SetItemDataPlus(int tid, int rarity, long num, long level)
    {
        if (CsvConfigManager.GetConfig<CsvItem>(tid) is { } row)
        {
            ShowReceived(row, rarity, num, level, row.Type switch
            {
                (int)ItemType.Currency => CountText(num),
                (int)ItemType.Tower or (int)ItemType.Statue => CountText(1),
                _ => "",
            });
        }
    }

    public void InitProgress()
    {
        m_towerProgressValue = m_towerProgress?.Find("value")?.Get<Image>();
        m_towerProgressText = m_towerProgress?.Find("text")?.Get<Label>();
    }

    public void SetProgress(int value, int maxValue)
    {
        // No maximum: a full bar with the bare value, and no division by zero.
        if (maxValue <= 0)
        {
            SetProgress(1, value.ToString());
        }
        else
        {
            // The cast comes before the division, as 3 / 10 in ints is 0 and not 0.3. With 12 of
            // 10 the bar stops at 1 while the text still says "12/10".
            SetProgress(Math.Clamp((float)value / maxValue, 0, 1), $"{value}/{maxValue}");
        }
    }

    public void SetProgressMaxLevel() => SetProgress(1, LocalizedUtil.Instance.StringHelper(CommonTextKeys.HighestLevel));

    private void SetProgress(float part, string text)
    {
        if (m_towerProgressValue != null)
        {
            m_towerProgressValue.Fill = part;
        }
        if (m_towerProgressText != null)
        {
            m_towerProgressText.Text = text;
        }
    }

    private static string CountText(long num) => "x" + BigNumber.FromDouble(num).ToDisplayString(BigNumberDisplayType.Resource);

    private void ShowReceived(CsvItem row, int rarity, long num, long level, string countText)
    {
        ShowAsPieces(rarity, colorText: true);
        // The branches below all write the bottom text but not these two, so a reused cell would
        // otherwise keep its old level.
        SetTopText("");
        SetCenterText("");
        // Asked first, so a usable item shows its number whatever its type, and countText is
        // passed over.
        if (UiOptionalItemHelper.IsUsableItem(row))
        {
            SetBottonText(CountText(num));
        }
        else if ((ItemType)row.Type is (>= ItemType.PrimaryWeapon and <= ItemType.Special) or ItemType.Fuel)
        {
            // The amount is no count here: Init(Item) passes item.num as num and level alike, so
            // 12 becomes level 12 with a count of 1 below.
            SetCenterText(GetLevelText((int)level));
            SetCenterTextColor(ColorTools.GetRarityTextColor(rarity));
            SetBottonText(CountText(1));
        }
        else
        {
            SetBottonText(countText);
        }
        // The picture follows the amount; the number itself already stands below.
        SetNum(num.ToString(), false, false);
        // Null does not parse, so the label is hidden and the picture chosen just before stays.
        SetNum(null, false, false);
    }

    private void Write(Label? towerText, Label? itemText, string str)
    {
        if (towerText != null)
        {
            // The face that is not shown is emptied, so no old text turns up when the faces
            // change.
            towerText.Text = IsTowerFace ? str : "";
        }
        if (itemText != null)
        {
            itemText.Text = IsItemFace ? str : "";
        }
    }

    private void Tint(Label? towerText, Label? itemText, Colour color)
    {
        // Unlike Write, this leaves the hidden face alone. A colour outlasts the text: later texts
        // keep it until another is set.
        if (IsTowerFace && towerText != null)
        {
            towerText.Colour = color;
        }
        if (IsItemFace && itemText != null)
        {
            itemText.Colour = color;
        }
    }
}
