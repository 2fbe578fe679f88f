using System.Numerics;

namespace Game;

/// <summary>The mark of a lucky cell. An arrow points at it while something covers it.</summary>
public sealed class MapSpecialGridNode : Component
{
    private readonly EventManager.EventHandlerList m_eventList = [];

    [Authored] private SceneObject m_arrow;

    /// <summary>Painted in the colours of the land, where it has its own.</summary>
    [Authored] private SpriteRenderer m_clover;

    protected override void Created()
    {
        EventManager.addEvent<int, Vector2, int>(EventName.Game_Enemy_Update_Path, OnTileDataChanged, m_eventList);
        m_clover.Sprite = AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Battle).FindSprite($"cell.lucky.{TileMapHelper.Instance.Land}")
            ?? m_clover.Sprite;
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void OnTileDataChanged(int towerID, Vector2 point, int towerIndex) =>
        m_arrow.SetActive(!TileMapHelper.Instance.GetTileGridStruct(Object.WorldPosition).IsBuild());
}
