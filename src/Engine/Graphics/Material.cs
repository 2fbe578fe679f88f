using System.Numerics;

namespace Engine;

/// <summary>
/// A way of drawing other than the common one: the name of a shader and the values of its properties, named as in the shader's
/// text. Graphics with the same material object share draw calls; a property that is not set is 0.
/// </summary>
public sealed class Material(string shader)
{
    private record struct Property(string Name, Vector4 Value, Texture? Texture);

    private readonly List<Property> _properties = [];

    /// <summary>Empty for those made by code.</summary>
    public string Name { get; init; } = "";

    public string Shader { get; } = shader;

    /// <summary>Adds light to what lies below instead of covering it.</summary>
    public bool Additive { get; init; }

    /// <summary>Counts the changes, so that the renderer knows when a still picture has to be drawn again.</summary>
    public int Version { get; private set; }

    public void Set(string name, float value) => Set(name, new Vector4(value, 0, 0, 0));

    public void Set(string name, Colour value) => Set(name, value.ToVector());

    public void Set(string name, Vector4 value) => Set(new Property(name, value, null));

    public void Set(string name, Texture value) => Set(new Property(name, default, value));

    public Vector4 Get(string name) => IndexOf(name) is >= 0 and var at ? _properties[at].Value : Vector4.Zero;

    public Texture? GetTexture(string name) => IndexOf(name) is >= 0 and var at ? _properties[at].Texture : null;

    private void Set(Property property)
    {
        var at = IndexOf(property.Name);
        if (at < 0)
        {
            _properties.Add(property);
        }
        else if (_properties[at] == property)
        {
            return;
        }
        else
        {
            _properties[at] = property;
        }
        Version++;
    }

    private int IndexOf(string name)
    {
        for (var i = 0; i < _properties.Count; i++)
        {
            if (_properties[i].Name == name)
            {
                return i;
            }
        }
        return -1;
    }
}
