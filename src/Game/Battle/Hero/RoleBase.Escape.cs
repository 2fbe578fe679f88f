/*
 * Slides the hero out of places where he cannot stand or from which no way leads on. A check looks
 * first for an enclosure, then for a blocked spot, and only sets the start, end and clock of a
 * slide. Slide, called by Move, then carries him there over the next frames. The clock m_slideTime
 * holds the state: below SlideDuration he slides, otherwise he is free.
 */
using System.Numerics;

namespace Game;

// Towers are built on him and around him: he slides out by himself.
public partial class RoleBase
{
    private const float SlideDuration = 0.1f;
    private const int FarthestCell = 3;

    private Vector2 m_slideFrom;
    private Vector2 m_slideTo;
    private float m_slideTime = SlideDuration;

    public void SetStartPoint(Vector2 point)
    {
        // He may have begun to slide where he was before.
        StopSlide();
        Object.WorldPosition = point;
        TryEscapeFromCurrentPosition();
    }

    public void TryEscapeFromCurrentPosition()
    {
        // An enclosure counts as handled even when no reachable cell was found, so the second
        // check does not run then.
        if (!TryEscapeFromEnclosure())
        {
            TryEscapeFromTowerBlock();
        }
    }

    private void EscapeAndSort()
    {
        TryEscapeFromCurrentPosition();
        ForceUpdateBodySortingOrder();
    }

    /// <returns>Whether no way led from him to the Dewstone, which is where monsters come by.</returns>
    private bool TryEscapeFromEnclosure()
    {
        var map = TileMapHelper.Instance;
        if (map.Width == 0 || map.CanReachEndPoint(Object.WorldPosition))
        {
            return false;
        }
        if (map.TryFindNearestReachableWorldPos(Object.WorldPosition, out var free))
        {
            ZyLog.Log(LogModule.Tmp, $"[Enclosure] 角色被塔围死，脱困到可达格子 {free}");
            SmoothPushOut(free);
        }
        else
        {
            ZyLog.LogWarning(LogModule.Tmp, "[Enclosure] 角色被塔围死，且地图上找不到可达终点的格子");
        }
        return true;
    }

    private void TryEscapeFromTowerBlock()
    {
        if (TileMapHelper.Instance.Width == 0 || !IsBlocked(Object.WorldPosition))
        {
            return;
        }
        ZyLog.Log(LogModule.Battle, "角色被困住，尝试自然推离");
        if (FindNearFreeCell() is { } free)
        {
            SmoothPushOut(free);
            return;
        }
        ZyLog.LogWarning(LogModule.Battle, "角色找不到推离方向");
    }

    private Vector2? FindNearFreeCell()
    {
        var place = Object.WorldPosition;
        Vector2 middle = new(MathF.Floor(place.X) + 0.5f, MathF.Floor(place.Y) + 0.5f);
        // Looks in growing squares, so a near cell wins. From (2.3, 4.8) the middle is (2.5, 4.5);
        // the first try is (1.5, 3.5), and his own cell comes fifth.
        for (var reach = 1; reach <= FarthestCell; reach++)
        {
            for (var x = -reach; x <= reach; x++)
            {
                for (var y = -reach; y <= reach; y++)
                {
                    if (!IsBlocked(middle + new Vector2(x, y)))
                    {
                        return middle + new Vector2(x, y);
                    }
                }
            }
        }
        return null;
    }

    private void SmoothPushOut(Vector2 target) => (m_slideFrom, m_slideTo, m_slideTime) = (Object.WorldPosition, target, 0);

    private void StopSlide() => m_slideTime = SlideDuration;

    /// <returns>Whether he slides, and obeys nobody meanwhile.</returns>
    private bool Slide(float step)
    {
        if (m_slideTime >= SlideDuration)
        {
            return false;
        }
        m_slideTime += step;
        LookTowards(m_slideTo - m_slideFrom);
        // With steps of 0.05 he is half way after one call and there after two; the third returns
        // false. Min keeps a long step from overshooting.
        Object.WorldPosition = Vector2.Lerp(m_slideFrom, m_slideTo, Math.Min(m_slideTime / SlideDuration, 1));
        return true;
    }
}
