using System.Numerics;

namespace Game;

/// <summary>Tells shaders where on the picture a point lies, from 0 to 1, whatever its place in the atlas.</summary>
public sealed class UiSweepShineVertexData : Component, IMeshModifier
{
    public void Refresh() => Get<MeshGraphic>()?.MarkMesh();

    public void ModifyMesh(Mesh mesh, Rect area)
    {
        var size = Vector2.Max(area.Size, new Vector2(0.001f));
        foreach (ref var vertex in mesh.Vertices)
        {
            vertex.Extra = (vertex.Position - area.Min) / size;
        }
    }

    protected override void Enabled() => Refresh();

    protected override void Disabled() => Refresh();
}
