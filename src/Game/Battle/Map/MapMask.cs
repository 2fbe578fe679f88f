using System.Numerics;

namespace Game;

/// <summary>While the player looks for a place to build, darkens the land around and draws the cells.</summary>
public sealed class MapMask : Component
{
    /// <summary>Over the ground and its lucky cells, but below all that lives and stands.</summary>
    private const int OnTheGround = -890;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private MeshRenderer m_renderer;
    private bool m_isGuideLockVisible;

    protected override void Created()
    {
        m_renderer = Object.Add<MeshRenderer>();
        m_renderer.Order = OnTheGround;
        EventManager.addEvent<bool>(EventName.Map_Set_Mask_Visible, OnMaskVisibleChanged, m_eventList);
        EventManager.addEvent<bool>(EventName.Map_Set_Mask_GuideLock, OnGuideLockVisibleChanged, m_eventList);
        EventManager.addEvent<int>(EventName.Map_Set_Mask_Layout, OnMaskLayoutChanged, m_eventList);
        Object.SetActive(false);
    }

    protected override void OnDestroyed() => m_eventList.RemoveAll();

    private void OnMaskVisibleChanged(bool isVisible)
    {
        // As long as the guide holds the mask, nobody else hides it.
        if (isVisible || !m_isGuideLockVisible)
        {
            Object.SetActive(isVisible);
        }
    }

    private void OnGuideLockVisibleChanged(bool isVisible)
    {
        m_isGuideLockVisible = isVisible;
        Object.SetActive(isVisible);
    }

    private void OnMaskLayoutChanged(int stage)
    {
        var layout = MaskLayout.Of(stage);
        m_renderer.Mesh.Clear();
        DrawSheet(layout);
        DrawLines(layout);
        Object.SetActive(false);
    }

    private void DrawSheet(in MaskLayout layout)
    {
        var (size, hole) = (layout.TextureSize, Rect.FromCorners(layout.HoleOrigin, layout.HoleOrigin + layout.HoleSize));
        Add(new Rect(0, 0, size.X, hole.Y), layout.BackgroundColor, size);
        Add(new Rect(0, hole.Max.Y, size.X, size.Y - hole.Max.Y), layout.BackgroundColor, size);
        Add(new Rect(0, hole.Y, hole.X, hole.Height), layout.BackgroundColor, size);
        Add(new Rect(hole.Max.X, hole.Y, size.X - hole.Max.X, hole.Height), layout.BackgroundColor, size);
    }

    private void DrawLines(in MaskLayout layout)
    {
        const float cell = MaskLayout.GridCellSize;
        const float line = MaskLayout.GridLineWidth;
        var hole = Rect.FromCorners(layout.HoleOrigin, layout.HoleOrigin + layout.HoleSize);
        for (var x = FirstLine(hole.X, layout.GridOrigin.X); x < hole.Max.X; x += cell)
        {
            for (var y = FirstLine(hole.Y, layout.GridOrigin.Y); y < hole.Max.Y; y += cell)
            {
                // A crossing with the lines to its right and above it: nothing is painted twice, which would show.
                foreach (var part in (ReadOnlySpan<Rect>)[new(x, y, line, line), new(x + line, y, cell - line, line), new(x, y + line, line, cell - line)])
                {
                    if (!layout.GridCutout.Contains(part.Centre))
                    {
                        Add(part.Cut(hole), MaskLayout.GridColor, layout.TextureSize);
                    }
                }
            }
        }
    }

    /// <summary>The lower edge of the last line that begins at or before the hole.</summary>
    private static float FirstLine(float hole, float origin)
    {
        var edge = origin - MaskLayout.GridLineWidth / 2;
        return edge + MathF.Floor((hole - edge) / MaskLayout.GridCellSize) * MaskLayout.GridCellSize;
    }

    private void Add(Rect area, Colour colour, Vector2 size)
    {
        if (area.Width > 0 && area.Height > 0)
        {
            var corner = (area.Min - size / 2) / Sprite.UnitsPerCell;
            var extent = area.Size / Sprite.UnitsPerCell;
            m_renderer.Mesh.AddRect(null, new Rect(corner.X, corner.Y, extent.X, extent.Y), default, colour.Packed);
        }
    }
}
