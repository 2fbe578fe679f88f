/*
 * Describes an offer by the first item of its reward, and leaves price, limit and purchase to the
 * pay button inside it.
 */
namespace Game;

/// <summary>Stamina, or another thing that is always for sale.</summary>
public sealed class UiShopPowerItem : Component, ILocalizedScript
{
    [Authored] private Image m_icon;
    [Authored] private Label m_desc;
    [Authored] private UiShopPayBtn m_payBtn;

    private CsvShop? selfCsv;

    public void Init(CsvShop row)
    {
        selfCsv = row;
        RefreshView();
    }

    public void OnLanguageChanged(LanguageType type) => RefreshView();

    private void RefreshView()
    {
        if (selfCsv is not { } row)
        {
            return;
        }
        m_desc.Text = "";
        // Matches only an entry with at least an id and a count; otherwise the text stays empty
        // and the icon as it was.
        if (RewardCells.ItemsOf(row.RewardId).FirstOrDefault() is [var itemId, var count, ..])
        {
            m_icon.Sprite = AssetBundleManager.Instance.GetShopRechargeIcon(row.ID);
            m_desc.Text = $"{count} {CsvConfigManager.GetConfig<CsvItem>(itemId)?.Name_L}";
        }
        m_payBtn.Init(row.ID, ProductType.Power);
    }
}
