namespace Engine;

/// <summary>A component that rewrites what the picture on its object has built. <see cref="MeshGraphic.MarkMesh"/> asks for it anew.</summary>
public interface IMeshModifier
{
    /// <param name="area">The rectangle of the picture, in the units of <see cref="Mesh.Vertices"/>.</param>
    void ModifyMesh(Mesh mesh, Rect area);
}
