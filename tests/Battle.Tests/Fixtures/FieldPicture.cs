using Game;

namespace Battle.Tests;

/// <summary>What one frame of the board shows, picture by picture.</summary>
internal sealed class FieldPicture
{
    private readonly DrawList _list = new();

    public FieldPicture(World world)
    {
        world.Find("MainCamera")!.Get<SceneView>()!.Draw(_list);
    }

    /// <param name="Place">Where in the picture it was drawn: later ones cover earlier ones.</param>
    public readonly record struct Quad(Rect Area, float Alpha, float Flash, int Place);

    /// <summary>Everything that shows this picture or a part of it.</summary>
    public List<Quad> Of(string sprite, AssetBundleName pack = AssetBundleName.Battle)
    {
        var picture = AssetBundleManager.Instance.GetSprite(sprite, pack)!;
        List<Quad> found = [];
        for (var i = 0; i < _list.QuadCount; i++)
        {
            var corners = _list.Vertices.Slice(i * 4, 4);
            var middle = (corners[0].Uv + corners[2].Uv) / 2;
            if (corners[0].Page == picture.Texture.Layer
                && middle.X > picture.Uv.X && middle.X < picture.Uv.Z && middle.Y > picture.Uv.Y && middle.Y < picture.Uv.W)
            {
                found.Add(new Quad(Rect.FromCorners(corners[0].Position, corners[2].Position), (corners[0].Colour >> 24) / 255f, corners[0].Extra.X, i));
            }
        }
        return found;
    }
}
