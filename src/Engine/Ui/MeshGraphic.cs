namespace Engine;

/// <summary>
/// A graphic whose quads are built only when something about them changes. While it stands still, a frame costs no more than
/// copying them.
/// </summary>
public abstract class MeshGraphic : Graphic
{
    private readonly Mesh _mesh = new();
    private bool _outdated = true;
    private int _placement = -1;
    private float _alpha;
    private Rect _builtFor;

    /// <summary>Asks for <see cref="Build"/> before the next picture.</summary>
    public void MarkMesh() => _outdated = true;

    /// <summary>Adds the quads of the area, in the units of the object, in the graphic's own colour.</summary>
    protected abstract void Build(Mesh mesh, Rect area);

    protected override void ColourChanged() => MarkMesh();

    public sealed override void Draw(DrawList list, float alpha)
    {
        if (_outdated || alpha != _alpha || _placement != Object.PlacementVersion)
        {
            Refresh(alpha);
        }
        _mesh.CopyTo(list, Material);
    }

    private void Refresh(float alpha)
    {
        var toWorld = Object.ToWorld;
        var area = Box?.Rect ?? default;
        if (_outdated || area != _builtFor)
        {
            _outdated = false;
            _builtFor = area;
            _mesh.Clear();
            Build(_mesh, area);
            var components = Object.Components;
            for (var i = 0; i < components.Length; i++)
            {
                if (components[i] is IMeshModifier modifier && components[i].IsRunning)
                {
                    modifier.ModifyMesh(_mesh, area);
                }
            }
        }
        _mesh.Place(toWorld, alpha);
        _alpha = alpha;
        _placement = Object.PlacementVersion;
    }
}
