namespace Game;

// The trial during the guide: it shows what reforging does, costs nothing and leaves the piece as it was.
public sealed partial class UiInventoryReforge
{
    private const string GuideKey = "guide_stage13_reforge";
    private const string GuideFinishedEvent = "guide_inventory_reforge_preview_finished";
    private const string GuideDoneKey = "4e22965d-8011-48e6-bbed-272ca452a87d";

    /// <summary>The affixes that the trial shows, as far as the piece does not have them.</summary>
    private static readonly int[] GuidePreviewAffixIds = [1, 2, 3, 4, 5, 6, 7, 8, 19, 20, 21, 22, 23, 24];

    private bool m_isGuidePreviewMode;
    private InventoryItem m_guideOriginalItem;

    /// <summary>The player has really done it.</summary>
    private static void NeedNoGuide() => GuideTaskManager.Instance.MarkGuideStarted(GuideKey);

    private void ShowGuidePreview(InventoryItem item)
    {
        m_guideOriginalItem = item;
        var visible = AffixDisplayRule.ApplyMaxVisibleCount(
            m_affixList, Math.Min(AffixDisplayRule.WeaponMaxAffixCount, AffixDisplayRule.Affixes(item.equipSkill).Count()));
        CsvBaseValueTemplate[] shown =
        [
            .. GuidePreviewAffixIds.Where(id => item.equipSkill?.Contains(id) != true)
                .Select(CsvConfigManager.GetConfig<CsvBaseValueTemplate>)
                .OfType<CsvBaseValueTemplate>()
                .Where(template => template.QualityBonus?.Length >= item.rarity)
                .Take(visible),
        ];
        for (var i = 0; i < m_affixList.Count; i++)
        {
            m_affixList[i].SetData(
                i < shown.Length ? shown[i].ID : 0, i < shown.Length ? shown[i].QualityBonus.OfRarity(item.rarity) : 0, 0);
        }
    }

    private void CompleteGuidePreviewReforge()
    {
        m_isGuidePreviewMode = false;
        SetAffixList(m_guideOriginalItem);
        UiToast.ShowText(GuideDoneKey);
        GuideManager.Instance.NotifyGameEvent(GuideFinishedEvent);
    }
}
