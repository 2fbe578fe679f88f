/*
 * Looks a name up in the art, the sounds or the templates, depending on the exact type asked for,
 * and returns null for any other type or an unknown name.
 */
using System.Numerics;

namespace ContentBuilder;

/// <summary>Answers for every asset that the content has, with empty stand-ins: enough to read templates.</summary>
public sealed class NamedAssets(ArtBook art, SoundBook sounds, TemplateBook templates) : IAssetFinder
{
    readonly Texture _blank = new("blank", 1, 1, new byte[4]);

    public object? Find(Type type, string name)
    {
        if (type == typeof(Sprite) && art.Has(name))
        {
            return new Sprite { Name = name, Texture = _blank, Uv = Vector4.Zero, Size = Vector2.One };
        }
        if (type == typeof(AudioClip) && sounds.Has(name))
        {
            return new AudioClip(name, [], 1);
        }
        if (type == typeof(Template) && templates.Has(name))
        {
            // Only the name is carried over. The content of that template is not read here.
            return new Template(name, world => new SceneObject(name, Template.Holder(world), active: false, world));
        }
        return null;
    }
}
