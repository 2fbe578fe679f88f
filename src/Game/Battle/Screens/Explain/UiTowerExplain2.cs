namespace Game;

/// <summary>Explains a tower with what it can do at this moment. One on the field also shows how far it reaches.</summary>
public sealed class UiTowerExplain2 : UiTowerExplain1
{
    private const string KillCountKey = "98d15b43-2dcb-4763-807c-5bf551cb666b";

    [Authored] private Label m_killCountText;
    [Authored] private Label m_levelText;

    /// <summary>Attack, attack speed, critical damage, range and critical chance.</summary>
    [Authored] private List<Label> m_attribute = [];

    [Authored] private SceneObject m_stats;
    [Authored] private SceneObject m_towerRoot2;
    [Authored] private RangeCircles m_range;
    [Authored] private LineRanges m_lineRanges;

    private TowerPicture m_picture;
    private UnitItem? m_unitItem;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        m_picture = new TowerPicture(m_towerRoot2);
    }

    public void SetTowerItemExplain(UnitItem unitInfo)
    {
        m_unitItem = unitInfo;
        var (_, level, type, unit) = unitInfo;
        m_picture.Show(type, level);
        SetTowerText(type);
        m_killCountText.Text = LocalizedUtil.Instance.StringHelper(KillCountKey, unit.KillNumber.ToString());
        m_levelText.Text = LocalizedUtil.Instance.StringHelper(CommonTextKeys.Level, level.ToString());
        // Boulders, nests and chests never grow.
        m_levelText.Object.SetActive(TowerManager.Instance.GetTowerMaxLevel(type) > 1);
        string[] texts =
        [
            unit.Attack.ToDisplayString(), StatText.Number(unit.AttackSpeed), StatText.Percent(unit.CritDamage), StatText.Number(unit.AttackRange),
            StatText.Percent(unit.CritRate),
        ];
        for (var i = 0; i < texts.Length; i++)
        {
            m_attribute[i].Text = texts[i];
        }
        // Chests, stoves and towers that only help do not fight, whatever boosts would add to an attack.
        var fights = CsvConfigManager.GetConfig((int)type, 1) is { Attack: > 0 };
        m_stats.SetActive(fights);
        m_killCountText.Object.SetActive(fights);
        ShowTowerRange();
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_unitItem = null;
        ShowTowerRange();
    }

    // The board may move below the screen, and the tower may go.
    protected override void LateUpdate() => ShowTowerRange();

    private void ShowTowerRange()
    {
        m_range.Object.SetActive(false);
        m_lineRanges.Object.SetActive(false);
        if (m_unitItem is not { Tower: { } tower } shown || !tower.IsAlive() || CsvConfigManager.GetConfig((int)shown.Type, 1) is not { } row)
        {
            return;
        }
        var point = PositionTools.WorldPointToUiPoint(tower.WorldPosition);
        var reach = LineReach.Of(row, shown.Attribute.ProjectileRange);
        if (reach != default)
        {
            m_lineRanges.Object.WorldPosition = point;
            m_lineRanges.Show(reach, row.Size);
        }
        else if (shown.Type != TowerType.GoldSummoner)
        {
            m_range.Object.WorldPosition = point;
            m_range.Show(shown.Type, shown.Attribute);
        }
    }

    /// <param name="Tower">Null for a card.</param>
    public sealed record UnitItem(SceneObject? Tower, int Level, TowerType Type, UnitAttributes Attribute);
}
