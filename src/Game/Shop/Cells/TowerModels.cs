namespace Game;

/// <summary>Puts the small model of a tower where a picture would be.</summary>
internal static class TowerModels
{
    /// <summary>Takes the place of what is there. Nothing is shown for a tower without a model.</summary>
    public static void Show(SceneObject? place, int itemId)
    {
        if (place == null)
        {
            return;
        }
        foreach (var old in place.Children.ToArray())
        {
            old.Destroy();
        }
        AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Common, $"UiTowerItem_{itemId}")?.Make(place, active: true)
            .Get<ComItemTower>()?.SetVisible(0);
    }
}
