using System.Numerics;

namespace Engine;

/// <summary>A screen, widget or battle object as authored. It stays inactive; <see cref="Make"/> gives copies.</summary>
public sealed class Template(string name, SceneObject prototype)
{
    /// <summary>The canvas that authored rectangles count on.</summary>
    public static readonly Vector2 DesignSize = new(720, 1440);

    public string Name { get; } = name;

    public SceneObject Prototype { get; } = prototype;

    public SceneObject Make(SceneObject? parent, bool? active = null) => SceneCopy.Make(Prototype, parent, active);

    /// <summary>The inactive object that holds all prototypes of a world.</summary>
    public static SceneObject Holder(World world)
    {
        foreach (var root in world.Roots)
        {
            if (root.Name == "Templates")
            {
                return root;
            }
        }
        var holder = new SceneObject("Templates", null, active: false, world);
        holder.Add<Box>().ExtraSize = DesignSize;
        return holder;
    }
}
