namespace Game;

/// <summary>Brings the hero into a battle and back after his defeats.</summary>
public sealed class RoleManager : Manager<RoleManager>
{
    private int m_heroId;

    public Sprite? GetRoleIcon() => AssetBundleManager.Instance.GetSprite($"Role_{m_heroId}_4", AssetBundleName.Common);
}
