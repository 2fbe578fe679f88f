using System.Numerics;

namespace Engine;

/// <summary>
/// A way of drawing other than the common one: the name of a shader and the values of its properties, named as in the shader's
/// text. Graphics with the same material object share draw calls; a property that is not set is 0.
/// </summary>
public sealed class Material(string shader)
{
    readonly List<(string Name, Vector4 Value)> _values = [];

    public string Shader { get; } = shader;

    /// <summary>Adds light to what lies below instead of covering it.</summary>
    public bool Additive { get; init; }

    /// <summary>Counts the changes, so that the renderer knows when a still picture has to be drawn again.</summary>
    public int Version { get; private set; }

    public void Set(string property, float value) => Set(property, new Vector4(value, 0, 0, 0));

    public void Set(string property, Colour value) => Set(property, value.ToVector());

    public void Set(string property, Vector4 value)
    {
        var at = IndexOf(property);
        if (at < 0)
        {
            _values.Add((property, value));
        }
        else if (_values[at].Value == value)
        {
            return;
        }
        else
        {
            _values[at] = (property, value);
        }
        Version++;
    }

    public Vector4 Get(string property)
    {
        var at = IndexOf(property);
        return at < 0 ? Vector4.Zero : _values[at].Value;
    }

    public Material Copy()
    {
        var copy = new Material(Shader) { Additive = Additive };
        copy._values.AddRange(_values);
        return copy;
    }

    int IndexOf(string property)
    {
        for (var i = 0; i < _values.Count; i++)
        {
            if (_values[i].Name == property)
            {
                return i;
            }
        }
        return -1;
    }
}
