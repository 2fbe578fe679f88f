namespace Game;

/// <summary>In a battle, a picture that each land has of its own. The template's stays where a land has none.</summary>
public sealed class LandPicture : Component
{
    [Authored] private Image m_picture;

    protected override void Created()
    {
        if (TileMapHelper.Peek is { } map
            && AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Common).FindSprite($"wall_{map.Land}") is { } own)
        {
            m_picture.Sprite = own;
        }
    }
}
