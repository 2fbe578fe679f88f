using System.Numerics;

namespace Game;

/// <summary>
/// The guide's dark sheet with a hole, which may be round with a soft edge. In a strong step it takes every touch beside the hole; in a
/// weak one it is not there at all.
/// </summary>
public sealed class GuideMaskGraphic : MeshGraphic, IHitFilter
{
    private const int LeastSegments = 12;

    /// <summary>The soft edge takes no more of a small hole.</summary>
    private const float MostFeather = 0.35f;

    private const float StepsPerUnit = 0.125f;
    private const int LeastSteps = 4;
    private const int MostSteps = 16;

    [Authored] private int m_circleSegments = 48;
    [Authored] private float m_circleFeatherPixels = 50;

    private GuideMode m_guideMode = GuideMode.Strong;
    private GuideMaskType m_maskType = GuideMaskType.Rectangle;
    private Rect m_holeRect;

    public GuideMaskGraphic() => Hits = true;

    /// <summary>The part of the hole that lies on the sheet.</summary>
    private Rect ClampedHole => m_holeRect.Cut(Box!.Rect) is { Width: > 0, Height: > 0 } hole ? hole : default;

    public void SetGuideMode(GuideMode mode) => Set(ref m_guideMode, mode);

    public void SetMaskType(GuideMaskType type) => Set(ref m_maskType, type);

    /// <summary>In the sheet's own units. An empty one closes the sheet.</summary>
    public void SetHoleRect(Rect hole) => Set(ref m_holeRect, hole);

    public Rect GetHoleRect() => m_holeRect;

    public void SetCircleFeatherPixels(float width) => Set(ref m_circleFeatherPixels, Math.Max(width, 0));

    public bool IsInsideHoleScreenPoint(Vector2 pixel, Camera camera) => IsInsideHole(Object.ToLocal(camera.ToWorld(pixel)));

    bool IHitFilter.Accepts(Vector2 pixel, Camera camera) => m_guideMode != GuideMode.Weak && !IsInsideHoleScreenPoint(pixel, camera);

    protected override void Build(Mesh mesh, Rect area)
    {
        if (m_guideMode == GuideMode.Weak || m_maskType == GuideMaskType.None)
        {
            return;
        }
        var hole = ClampedHole;
        if (hole == default)
        {
            mesh.AddArea(area, Colour);
        }
        else if (m_maskType == GuideMaskType.Circle)
        {
            AddRoundMask(mesh, area, hole);
        }
        else
        {
            mesh.AddFrame(area, hole, Colour);
        }
    }

    private static float RadiusOf(Rect hole) => Math.Max(hole.Width, hole.Height) / 2;

    private bool IsInsideHole(Vector2 point)
    {
        var hole = ClampedHole;
        return m_maskType == GuideMaskType.Circle
            ? hole != default && Vector2.Distance(point, hole.Centre) <= RadiusOf(hole)
            : hole.Contains(point);
    }

    private void AddRoundMask(Mesh mesh, Rect area, Rect hole)
    {
        var centre = hole.Centre;
        var radius = RadiusOf(hole);
        var farthest = Vector2.Max(area.Max - centre, centre - area.Min).Length();
        var segments = Math.Max(m_circleSegments, LeastSegments);
        var feather = Math.Min(Math.Max(m_circleFeatherPixels, 0), MostFeather * radius);
        var steps = feather > 0 ? Math.Clamp((int)MathF.Ceiling(feather * StepsPerUnit), LeastSteps, MostSteps) : 0;
        for (var i = 0; i < steps; i++)
        {
            var from = (float)i / steps;
            var to = (i + 1f) / steps;
            mesh.AddRing(centre, radius - feather * (1 - from), radius - feather * (1 - to), segments, Faded(from), Faded(to));
        }
        mesh.AddRing(centre, radius, farthest, segments, Colour, Colour);

        // Slower at first, or the edge would look like a grey ring.
        Colour Faded(float share) => Colour.WithAlpha(Colour.A * share * share);
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        MarkMesh();
    }
}
