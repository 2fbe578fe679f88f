using System.Numerics;

namespace Engine;

/// <summary>
/// A way of drawing other than the common one: the name of a shader and up to four groups of numbers for it. Graphics with the
/// same material object share draw calls.
/// </summary>
public sealed class Material(string shader)
{
    public string Shader { get; } = shader;

    public Vector4[] Values { get; } = new Vector4[4];

    public Texture? Texture { get; set; }

    public bool Additive { get; init; }
}
