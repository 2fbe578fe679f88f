namespace Engine;

/// <summary>Something visible in the interface. It fills the rectangle of its object.</summary>
public abstract class Graphic : Component, ITinted
{
    [Authored] private Colour _colour = Colour.White;
    [Authored] private Material? _material;
    [Authored] private bool _hits;

    public Colour Colour
    {
        get => _colour;
        set
        {
            if (_colour != value)
            {
                _colour = value;
                ColourChanged();
            }
        }
    }

    public Material? Material { get => _material; set => _material = value; }

    /// <summary>True where the picture takes touches, so that they do not reach what lies below.</summary>
    public bool Hits { get => _hits; set => _hits = value; }

    /// <summary>Adds its quads in world units, with the opacity of the groups above multiplied in.</summary>
    public abstract void Draw(DrawList list, float alpha);

    protected virtual void ColourChanged() { }
}
