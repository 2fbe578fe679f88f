using System.Numerics;

namespace Game;

/// <summary>
/// Finds the same place in the battle's world, on the screen (pixels from its lower left corner) and on the interface. A UI point
/// is the world position of an interface object.
/// </summary>
public static class PositionTools
{
    private static Camera? m_mainCamera;
    private static Canvas? m_uiCanvas;

    /// <summary>The camera that shows the battle, if there is one.</summary>
    public static Camera? MainCamera =>
        m_mainCamera = SceneService.Current(m_mainCamera) ?? World.Current.FindAll<Camera>().Find(camera => camera.Get<Canvas>() == null);

    private static Camera? UiCamera =>
        (m_uiCanvas = SceneService.Current(m_uiCanvas) ?? World.Current.Find("Canvas")?.Get<Canvas>())?.Camera;

    public static Vector2 WorldPointToScreenPoint(Vector2 worldPoint) => MainCamera!.ToScreen(worldPoint);

    public static Vector2 ScreenPointToWorldPoint(Vector2 screenPoint) => MainCamera!.ToWorld(screenPoint);

    public static Vector2 UIPointToScreenPoint(Vector2 uiPoint) => UiCamera?.ToScreen(uiPoint) ?? uiPoint;

    public static Vector2 ScreenPointToUIPoint(Vector2 screenPoint) => UiCamera?.ToWorld(screenPoint) ?? screenPoint;

    /// <summary>In the units of the rectangle, from its pivot.</summary>
    public static Vector2 ScreenPointToUILocalPoint(Box parentRT, Vector2 screenPoint)
        => parentRT.Object.ToLocal(ScreenPointToUIPoint(screenPoint));

    public static Vector2 UiPointToWorldPoint(Vector2 uiPoint) => ScreenPointToWorldPoint(UIPointToScreenPoint(uiPoint));

    public static Vector2 WorldPointToUiPoint(Vector2 worldPoint) => ScreenPointToUIPoint(WorldPointToScreenPoint(worldPoint));
}
