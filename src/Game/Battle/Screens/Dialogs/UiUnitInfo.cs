/*
 * Shows one fighter with its picture, its share of the total damage, its damage and its kills.
 * Created builds the tower picture that SetUnitInfo relies on. SetUnitInfo picks the picture, and
 * SetBattleInfo writes the numbers and lets the bar grow from zero.
 */
namespace Game;

/// <summary>A line of the score board.</summary>
public sealed class UiUnitInfo : Component
{
    // The bars grow one after another.
    private const float GrowSeconds = 0.4f;
    private const float GrowInterval = 0.05f;

    [Authored] private Image m_icon;
    [Authored] private Label m_percent;
    [Authored] private Image m_progressBar;
    [Authored] private Label m_totalDamage;
    [Authored] private Label m_killNumber;
    [Authored] private SceneObject m_towerRoot;

    private TowerPicture m_tower;

    /// <param name="itemID">The kind of a tower; others are known by their type, or have a picture of this number.</param>
    public void SetUnitInfo(UnitType unitType, int itemID)
    {
        // Only for a tower is itemID read as a TowerType; Empty is passed for the rest, which use
        // m_icon instead.
        m_tower.Show(unitType == UnitType.Tower ? (TowerType)itemID : TowerType.Empty);
        m_icon.Object.SetActive(unitType != UnitType.Tower);
        m_icon.Sprite = unitType switch
        {
            UnitType.Hero => AssetBundleManager.Instance.GetRoleBodySprite(RoleManager.Instance.m_heroId),
            UnitType.Tower => null,
            _ => AssetBundleManager.Instance.GetUnitIcon(itemID),
        };
    }

    public void SetBattleInfo(BattleScoreboard score, BigNumber totalDamage)
    {
        var share = BigNumber.GetRatio01(score.TotalDamageDealt, totalDamage);
        m_percent.Text = StatText.Percent(share);
        // Stops a growth still running from an earlier refresh, which would otherwise go on
        // writing Fill beside the new one.
        World.Tweens.Kill(m_progressBar);
        m_progressBar.Fill = 0;
        // The delay follows the place among the siblings: at index 2 the bar waits 0.1 seconds and
        // is done after 0.5.
        m_progressBar.TweenFill(share, GrowSeconds).After(GrowInterval * Object.SiblingIndex);
        m_totalDamage.Text = score.TotalDamageDealt.ToDisplayString(2);
        m_killNumber.Text = score.TotleKillNumber.ToString();
    }

    protected override void Created() => m_tower = new TowerPicture(m_towerRoot);
}
