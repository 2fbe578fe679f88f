using System.Numerics;

namespace Game;

// A tap on a tower tells about it.
public sealed partial class TileMapHelper
{
    /// <summary>The joystick lies over the whole board; what else takes a touch there is a button or a window.</summary>
    private const int ScreenHits = 2;

    private readonly List<Graphic> m_hits = [];
    private readonly Collider[] m_touched = new Collider[1];
    private TowerBase? m_clickedDownTower;

    /// <summary>
    /// The field itself took a press, told by the joystick: when this map looks at the touches of a frame, a window over it may have
    /// answered and gone.
    /// </summary>
    public void Press(Vector2 pixel) => m_clickedDownTower = FindTappedTower(pixel);

    /// <summary>It has become a stroke that steers the hero, also if that ends where it began.</summary>
    public void ForgetPress() => m_clickedDownTower = null;

    protected override void Update()
    {
        if (m_tilemap == null)
        {
            return;
        }
        if (World.Input.IsReleased(Key.R))
        {
            EventManager.sendEvent(EventName.Debug_Print_Role_Info);
        }
        for (var i = 0; i < World.Input.Events.Count; i++)
        {
            // The mouse or the first finger.
            var input = World.Input.Events[i];
            if (input.Pointer > 1)
            {
                continue;
            }
            if (input.Kind == InputKind.PointerCancel)
            {
                m_clickedDownTower = null;
            }
            else if (input.Kind == InputKind.PointerUp && m_clickedDownTower is { } tower)
            {
                m_clickedDownTower = null;
                if (FindTappedTower(input.Position) == tower && tower.m_towerType != TowerType.Obstacles)
                {
                    GameManager.Screens.ExplainTower(tower);
                }
                ZyLog.LogFormat(LogModule.Battle, "{0}", tower.m_unit);
            }
        }
    }

    private TowerBase? FindTappedTower(Vector2 pixel)
    {
        World.Pointers.CollectHits(pixel, m_hits);
        if (m_hits.Count >= ScreenHits || PositionTools.MainCamera is not { } camera)
        {
            return null;
        }
        var count = World.Colliders.Find(Shape.Point(camera.ToWorld(pixel)), GameData.TowerMask, m_touched);
        return count > 0 ? m_touched[0].Object.Parent?.Get<TowerBase>() : null;
    }
}
