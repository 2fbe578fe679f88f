namespace Game;

/// <summary>Shows towers on an object that holds their place, one at a time.</summary>
public sealed class TowerPicture(SceneObject holder)
{
    private SceneObject? m_model;

    /// <param name="type">Empty for none.</param>
    /// <param name="level">Chooses the look.</param>
    public void Show(TowerType type, int level = 1)
    {
        holder.SetActive(type != TowerType.Empty);
        if (type == TowerType.Empty)
        {
            return;
        }
        m_model?.Destroy();
        m_model = AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Common, $"UiTowerItem_{ItemIds.OfTower(type)}")?.Make(holder);
        if (m_model != null)
        {
            // Words on the holder stay readable.
            m_model.SiblingIndex = 0;
            m_model.Get<ComItemTower>()!.SetVisible(level - 1);
        }
    }
}
