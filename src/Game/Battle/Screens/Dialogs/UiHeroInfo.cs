/*
 * Fills a window with the hero's name, description, picture and six attribute values, and keeps
 * the battle paused as long as it is shown. SetHeroInfo writes the contents and does not open the
 * window itself. OnShow and OnHide pair Pause with Resume, both passing this window, so a press on
 * the mask also lets the battle go on.
 */
namespace Game;

/// <summary>Tells about the hero in the middle of a battle, which waits meanwhile.</summary>
public sealed class UiHeroInfo : UiBase
{
    private const string AttackSpeedKey = "090a72f6-4d31-4885-bb36-0db0e5192e68";

    [Authored] private SceneObject m_mask;
    [Authored] private Image m_hero_icon;
    [Authored] private Label m_name;
    [Authored] private Label m_hero_explain;

    /// <summary>Attack, health, attack speed, critical damage, range and critical chance.</summary>
    [Authored] private List<Label> m_attribute = [];

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        OnClickMask(m_mask, () => Hide());
    }

    public void SetHeroInfo(int heroId, UnitAttributes unitAttributes)
    {
        // Without a row nothing is written, so the labels and the picture keep what they had
        // before the call.
        if (CsvConfigManager.GetConfig<CsvItem>(heroId) is not { } row)
        {
            ZyLog.LogError(LogModule.Sys, $"hero not found in itemConfig {heroId}");
            return;
        }
        m_name.Text = row.Name_L;
        // The text is treated as a format only when the row brings parameters; with null or an
        // empty list it is shown as it stands.
        m_hero_explain.Text = row.ExplainParam is { Length: > 0 } values ? FastFormatter.FastFormat(row.Explain_L, values) : row.Explain_L;
        m_hero_icon.Sprite = AssetBundleManager.Instance.GetRoleBodySprite(heroId);
        SetAttributeInfo(unitAttributes);
    }

    protected override void OnShow()
    {
        base.OnShow();
        GlobalData.Instance.Pause(this);
        // Ends a drag that is still under way, so that no held card is played while the window
        // covers the field.
        EventManager.sendEvent(EventName.System_InterruptibleDrag, "");
    }

    protected override void OnHide()
    {
        base.OnHide();
        GlobalData.Instance.Resume(this);
    }

    private void SetAttributeInfo(UnitAttributes unit)
    {
        // The order must match that of the labels in m_attribute, which needs at least six
        // entries, because the loop below pairs them by index.
        string[] texts =
        [
            unit.Attack.ToDisplayString(), unit.MaxHealthBig.ToDisplayString(),
            LocalizedUtil.Instance.StringHelper(AttackSpeedKey, StatText.Number(unit.AttackSpeed)), StatText.Percent(unit.CritDamage),
            StatText.Number(unit.AttackRange), StatText.Percent(unit.CritRate),
        ];
        for (var i = 0; i < texts.Length; i++)
        {
            m_attribute[i].Text = texts[i];
        }
    }
}
