using System.Numerics;

namespace Game;

/// <summary>
/// A dark sheet for any screen. It has one hole to look through, which follows an object, and others that let touches through.
/// </summary>
public sealed class ReverseMaskGraphic : MeshGraphic, IHitFilter
{
    /// <summary>Without it the sheet only takes touches.</summary>
    [Authored] private bool m_drawVisualMask;

    [Authored] private Box? m_visualHole;
    [Authored] private Box[] m_clickHoles = [];

    private Rect m_lastHole;

    public ReverseMaskGraphic() => Hits = true;

    /// <summary>Null closes the sheet.</summary>
    public void SetVisualHole(Box? hole) => m_visualHole = hole;

    public void SetDrawVisualMask(bool isDrawn)
    {
        m_drawVisualMask = isDrawn;
        MarkMesh();
    }

    public void SetClickHoles(Box[]? holes) => m_clickHoles = holes ?? [];

    bool IHitFilter.Accepts(Vector2 pixel, Camera camera)
    {
        var point = camera.ToWorld(pixel);
        foreach (var hole in m_clickHoles)
        {
            if (hole.IsAlive() && hole.Object.IsActive && hole.Rect.Contains(hole.Object.ToLocal(point)))
            {
                return false;
            }
        }
        return true;
    }

    protected override void LateUpdate()
    {
        if (m_drawVisualMask && FindHole() is var hole && hole != m_lastHole)
        {
            m_lastHole = hole;
            MarkMesh();
        }
    }

    protected override void Build(Mesh mesh, Rect area)
    {
        if (!m_drawVisualMask)
        {
            return;
        }
        m_lastHole = FindHole();
        if (m_lastHole == default)
        {
            mesh.AddArea(area, Colour);
        }
        else
        {
            mesh.AddFrame(area, m_lastHole, Colour);
        }
    }

    /// <summary>Empty while there is none.</summary>
    private Rect FindHole() =>
        m_visualHole.IsAlive() && m_visualHole.Object.IsActive && m_visualHole.AreaIn(Object).Cut(Box!.Rect) is { Width: > 0, Height: > 0 } hole
            ? hole
            : default;
}
