/*
 * Drives one line of the scene: its marks, its text and the picture of a tower inside that text.
 * SetData fills it for equipment and SetStatueData for a statue; both set the marks, then the
 * text, then the tower. That order matters, because SetTower looks for the gap in the text already
 * written. Parts that the line lacks are skipped.
 */
using MessageStruct;

namespace Game;

/// <summary>One line in a list of affixes: an empty place, an affix of equipment, or one of a statue with its level.</summary>
public sealed class AffixItem
{
    /// <summary>The picture of the tower lies over the gap.</summary>
    private const string TowerNameTemplate = Gap + "{0})";

    /// <summary>
    /// Six characters, the bracket and five spaces. SetTower searches the text for exactly this, so
    /// the name template has to begin with it.
    /// </summary>
    private const string Gap = "(     ";

    private const float FlashSeconds = 0.24f;

    private readonly SceneObject m_root;
    private readonly SceneObject? m_towerRoot;

    /// <summary>Marks an empty place, a filled one, and the level of a statue's affix.</summary>
    private readonly SceneObject?[] m_lock = new SceneObject?[3];

    private readonly Label? m_text;
    private readonly Label? m_statueLevelText;
    /// <summary>
    /// The picture made last. It stays, hidden with its parent, when the line has no tower, and is
    /// destroyed when the next one is made.
    /// </summary>
    private SceneObject? m_towerModel;

    /// <summary>
    /// Reads the parts by name and takes at most three marks, by their order under "lock". With
    /// fewer, the remaining places stay null and so does the level label.
    /// </summary>
    public AffixItem(SceneObject line)
    {
        m_root = line;
        m_towerRoot = line.Find("tower");
        m_text = line.Find("text")?.Get<Label>();
        if (line.Find("lock") is { } marks)
        {
            for (var i = 0; i < Math.Min(marks.Children.Count, m_lock.Length); i++)
            {
                m_lock[i] = marks.Children[i];
            }
        }
        m_statueLevelText = m_lock[2]?.GetBelow<Label>();
    }

    /// <param name="equipSkillID">The template; 0 for an empty place.</param>
    /// <param name="towerID">The tower that the affix is for, or 0.</param>
    public void SetData(int equipSkillID, int equipSkillValue, int towerID)
    {
        SetLock(equipSkillID == 0);
        SetText(equipSkillID, equipSkillValue.ToString(), null, towerID);
        SetTower(equipSkillID == 0 ? 0 : towerID);
    }

    public void SetStatueData(StatueSkill skill)
    {
        // A skill with id 0 turns off all three marks, so an empty place of a statue shows none,
        // unlike one of equipment.
        SetStatueLockLevel(skill.up_count, skill.skill_id != 0);
        var (value, extra) = UiInventoryStatueTips.GetStatueSkillValueText(skill);
        SetText(skill.skill_id, value, extra, 0);
        SetTower(0);
    }

    /// <param name="extraV">How the value came about, behind it.</param>
    public void SetText(int equipSkillID, string value, string? extraV, int towerID)
    {
        if (m_text == null)
        {
            return;
        }
        // An id without a template blanks the line, so nothing of its last content remains.
        if (CsvConfigManager.GetConfig<CsvBaseValueTemplate>(equipSkillID) is not { } template)
        {
            m_text.Text = "";
            return;
        }
        var format = template.Name_L;
        // The extra part gets percent signs only when the affix itself is in percent.
        if (!string.IsNullOrEmpty(extraV) && format.Contains('%'))
        {
            extraV = AddPercentBeforeExtraValueSeparators(extraV);
        }
        // With a tower, its name fills {0} and the value {1}; without one, the value fills {0}.
        string[] values = towerID == 0 ? [value] : [TowerName(towerID), value];
        m_text.Text = FastFormatter.FastFormat(format, values) + extraV;
    }

    public void SetLock(bool isLock)
    {
        m_lock[0]?.SetActive(isLock);
        m_lock[1]?.SetActive(!isLock);
        m_lock[2]?.SetActive(false);
    }

    public void SetStatueLockLevel(int level, bool isActive)
    {
        m_lock[0]?.SetActive(false);
        m_lock[1]?.SetActive(false);
        m_lock[2]?.SetActive(isActive);
        if (m_statueLevelText != null)
        {
            m_statueLevelText.Text = level.ToString();
        }
    }

    public void SetTower(int towerID)
    {
        m_towerRoot?.SetActive(towerID != 0);
        if (m_towerRoot == null || towerID == 0)
        {
            return;
        }
        // Centres the picture on the middle of the gap: found at index 4, it is laid over
        // character 7. Without a gap the picture keeps its position.
        if (m_text?.Text.IndexOf(Gap, StringComparison.Ordinal) is { } gap and >= 0)
        {
            m_towerRoot.Position = m_text.Object.Position + m_text.PlaceOf(gap + Gap.Length / 2).Centre;
        }
        m_towerModel?.Destroy();
        m_towerModel = AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Common, $"UiTowerItem_{towerID}")?.Make(m_towerRoot);
        m_towerModel?.Get<ComItemTower>()?.SetVisible(0);
    }

    /// <summary>Lights up a line that says something.</summary>
    public void Flash(float delay)
    {
        // Takes the first mark that is on. Without one, or when it has no Image, nothing flashes.
        if (Array.Find(m_lock, static mark => mark is { ActiveSelf: true }) is not { } shown || shown.Get<Image>() == null)
        {
            return;
        }
        var flash = shown.GetOrAdd<UiWhiteFlash>();
        flash.Init(FlashSeconds, endVisible: true, startProgress: 0, endProgress: 1);
        shown.World.Tweens.Call(delay, () =>
        {
            // The line may have been filled anew during the delay, so the mark is tested again.
            if (shown.ActiveSelf)
            {
                flash.Play();
            }
        }).BoundTo(shown);
    }

    public void SetVisible(bool isVisible) => m_root.SetActive(isVisible);

    /// <summary>Writes the sign behind each number of [12.5+3].</summary>
    public static string AddPercentBeforeExtraValueSeparators(string extraV) => AddPercentBeforeChar(AddPercentBeforeChar(extraV, '+'), ']');

    /// <summary>
    /// Goes from the end to the start, so an insertion moves only characters already visited.
    /// "[12.5+3]" becomes "[12.5%+3]" for '+' and then "[12.5%+3%]" for ']'. A sign that is already
    /// there is not doubled.
    /// </summary>
    public static string AddPercentBeforeChar(string text, char target)
    {
        for (var i = text.Length - 1; i >= 0; i--)
        {
            if (text[i] == target && (i == 0 || text[i - 1] != '%'))
            {
                text = text.Insert(i, "%");
            }
        }
        return text;
    }

    /// <summary>
    /// A tower without a row gets an empty name, which still leaves the gap and the closing
    /// bracket.
    /// </summary>
    private static string TowerName(int towerID) =>
        FastFormatter.FastFormat(TowerNameTemplate, [CsvConfigManager.GetConfig<CsvItem>(towerID)?.Name_L ?? ""]);
}
