namespace Engine;

/// <summary>Draws quads that code builds, in the units of its object: numbers, bars, previews and lines by the hundred.</summary>
public sealed class MeshRenderer : WorldGraphic
{
    [Authored] private Material? _material;

    public Material? Material { get => _material; set => _material = value; }

    /// <summary>What is drawn until someone clears it or adds more.</summary>
    public Mesh Mesh { get; } = new();

    public override void Draw(DrawList list, float alpha)
    {
        Mesh.Place(Object.ToWorld, alpha);
        Mesh.CopyTo(list, _material);
    }
}
