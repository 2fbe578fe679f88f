namespace Game;

/// <summary>Shows an item for the hero to fetch. Whoever puts it there gives it to the player himself.</summary>
public sealed class RewardPickupItem : PickupItemBase
{
    /// <param name="extra">The id of the item.</param>
    protected override void OnInit(float[] extra) => m_sprite.Sprite = AssetBundleManager.Instance.GetItemSprite((int)extra[0]);

    protected override void OnApply()
    {
    }
}
