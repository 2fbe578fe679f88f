using System.Globalization;

namespace Game;

/// <summary>A rarity with its sign, its name, and how likely it is.</summary>
public sealed class UiRarityInfo : Component
{
    [Authored] private Image rarityImg;
    [Authored] private Label rarityText;
    [Authored] private Label rateText;

    /// <param name="index">The rarity.</param>
    /// <param name="rate">From 0 to 1.</param>
    public void SetRarity(int index, float rate)
    {
        rarityImg.Sprite = AssetBundleManager.Instance.GetRarityPointSprite(index);
        rateText.Text = Math.Round((double)rate * 100, 4).ToString(CultureInfo.InvariantCulture) + "%";
        rarityText.Text = LocalizedUtil.Instance.GetRarityText(index);
        rarityText.Colour = rateText.Colour = ColorTools.GetRarityTextColor(index);
        World.Layout.Rebuild(rarityImg.Object.Parent!);
    }
}
