/*
 * Fills one row of a ranking, both the rows of the scrolled list, which arrive through
 * ItemDataRefresh, and the player's own row, which UiRankList hands straight to SetData. SetData
 * writes place, medal, level, name and value in turn, and the ranking type decides how the score
 * is read: as a stage, a time, experience or a plain number. The same row can be filled many
 * times, so the steps switch the unused icons and labels off as well as the used ones on.
 */
using MessageStruct;

namespace Game;

/// <summary>Somebody in a ranking: the place, the name with the level, and what is compared.</summary>
public sealed class UiRank : Component, IScrollViewItem<UiRankViewData>
{
    private const string NoPlaceKey = "6c9e70c0-3443-46b1-90d4-c4f07a3be786";
    private const string StageKey = "fdc737fd-1ea9-487d-9433-47ef20b1ff43";

    /// <summary>The least size of the words that stand in place of a number.</summary>
    private const float NoPlaceSize = 12;

    [Authored] private SceneObject m_rankIcon1;
    [Authored] private SceneObject m_rankIcon2;
    [Authored] private SceneObject m_rankIcon3;
    [Authored] private SceneObject m_rankIconNormal;
    [Authored] private Label m_rank;
    [Authored] private Label m_level;
    [Authored] private Label m_name;

    /// <summary>Shows a stage.</summary>
    [Authored] private Label m_info;

    /// <summary>Shows everything else, with its sign.</summary>
    [Authored] private SceneObject m_infoWithIconNode;
    [Authored] private Label m_infoWithIconText;
    [Authored] private Image m_infoWithIcon;

    [Authored] private Image m_rankBg;

    /// <summary>The grounds of the first three places and of all others.</summary>
    [Authored] private Sprite[] sprites = [];

    /// <summary>
    /// Negative until the first SetRank, which then keeps the size the label was authored with.
    /// </summary>
    private float m_defaultRankFontSize = -1;

    public void ItemDataRefresh(UiRankViewData data) => SetData(data.rankType, data.rankInfo);

    public void SetData(RankType type, RankInfo info)
    {
        SetRank(info.rank);
        SetRankIcon(info.rank);
        // A level that came with the entry wins. Without one, the level ranking takes the score as
        // experience and looks the level up; other rankings fall back to 1.
        var level = info.level > 0 ? info.level : type == RankType.Level ? GetLevel(info.score) : 1;
        m_level.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.ItemLevel, level.ToString());
        m_name.Text = string.IsNullOrEmpty(info.name) ? "--" : info.name;
        SetInfo(type, info.score);
    }

    /// <summary>
    /// The score packs two numbers, the second in the last two digits: 1205 gives 12 and 5.
    /// Anything below 1 shows as dashes.
    /// </summary>
    public static string FormatStageScore(long score) =>
        score < 1 ? "--" : LocalizedUtil.Instance.StringHelper(StageKey, (score / 100).ToString(), (score % 100).ToString());

    /// <summary>Short from five digits on, in the units of the language.</summary>
    public static string FormatNumber(long value) =>
        value < 10_000 ? value.ToString() : BigNumber.FromDouble(value).ToDisplayString(decimals: 1);

    /// <summary>
    /// Takes the last row whose Exp is reached, so the rows must ascend. With rows of 0, 100 and
    /// 250, 120 points find index 1 and give level 2. When no row fits, the index is -1 and the
    /// level is held at 1.
    /// </summary>
    private static int GetLevel(long exp) => Math.Max(1, CsvConfigManager.GetConfig<CsvExp>().FindLastIndex(row => row.Exp <= exp) + 1);

    private void SetRank(int rank)
    {
        if (m_defaultRankFontSize < 0)
        {
            m_defaultRankFontSize = m_rank.Size;
        }
        // Only the words for a missing place get a lower size limit; a number resets it to 0,
        // since the row may have shown words before.
        m_rank.MinSize = rank > 0 ? 0 : NoPlaceSize;
        m_rank.Size = m_defaultRankFontSize;
        m_rank.Text = rank > 0 ? rank.ToString() : LocalizedUtil.Instance.StringHelper(NoPlaceKey);
    }

    private void SetRankIcon(int rank)
    {
        var isMedal = rank is >= 1 and <= 3;
        m_rankIcon1.SetActive(rank == 1);
        m_rankIcon2.SetActive(rank == 2);
        m_rankIcon3.SetActive(rank == 3);
        m_rankIconNormal.SetActive(!isMedal);
        // Places 1 to 3 take sprites 0 to 2 and all others take sprite 3, so fewer than four
        // sprites leave the ground untouched.
        if (sprites.Length > 3)
        {
            m_rankBg.Sprite = sprites[isMedal ? rank - 1 : 3];
        }
    }

    private void SetInfo(RankType type, long score)
    {
        var isStage = type == RankType.Stage;
        m_info.Object.SetActive(isStage);
        m_infoWithIconNode.SetActive(!isStage);
        if (isStage)
        {
            m_info.Text = FormatStageScore(score);
            return;
        }
        m_infoWithIconText.Text = type == RankType.EndlessStage ? TimeText.Clock(score) : FormatNumber(score);
        if (AssetBundleManager.Instance.GetRankInfoIcon(type) is { } icon)
        {
            m_infoWithIcon.Sprite = icon;
        }
    }
}
