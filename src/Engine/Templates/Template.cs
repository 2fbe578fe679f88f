using System.Numerics;

namespace Engine;

/// <summary>A screen, widget or battle object as authored. Its prototype stays inactive; <see cref="Make"/> gives copies.</summary>
public sealed class Template
{
    /// <summary>The canvas that authored rectangles count on.</summary>
    public static readonly Vector2 DesignSize = new(720, 1440);

    private readonly Func<World, SceneObject>? _read;
    private SceneObject? _prototype;

    public Template(string name, SceneObject prototype)
    {
        Name = name;
        _prototype = prototype;
    }

    /// <summary>The prototype is read when the first copy is made, once for each world.</summary>
    public Template(string name, Func<World, SceneObject> read)
    {
        Name = name;
        _read = read;
    }

    public string Name { get; }

    public SceneObject Prototype
    {
        get
        {
            if (_read is not null && _prototype?.World != World.Current)
            {
                _prototype = _read(World.Current);
            }
            return _prototype!;
        }
    }

    public SceneObject Make(SceneObject? parent, bool? active = null) => SceneCopy.Make(Prototype, parent, active);

    /// <summary>The inactive object that holds all prototypes of a world.</summary>
    public static SceneObject Holder(World world)
    {
        if (world.Prototypes is null)
        {
            world.Prototypes = new SceneObject("Templates", null, active: false, world);
            world.Prototypes.Add<Box>().ExtraSize = DesignSize;
        }
        return world.Prototypes;
    }
}
