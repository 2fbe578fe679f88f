using System.Numerics;
using Engine;
using Game;

namespace Desktop.Look;

/// <summary>A map on its ground, with a colour for each kind of cell.</summary>
internal static class MapScene
{
    private const float Margin = 0.04f;
    private const int Below = -100;

    public static void Fill(Stage stage, Template template)
    {
        var map = template.Make(null, active: true).Get<TileMap>()!;
        // Like the battle does it: wide maps stand further left than their cells say.
        map.Object.Position = new Vector2(-map.Min.X - map.Width / 2f, 0);
        stage.Camera.HalfHeight = Math.Max(18, map.Width);
        AddGround(template.Name["map_".Length..], map.Land);
        var colours = new SceneObject("cells", world: stage.World).Add<MeshRenderer>();
        colours.Order = Below;
        var things = AssetPacks.Current.Find<Template>("RegionThings")!.Prototype;
        for (var y = map.Min.Y; y < map.Min.Y + map.Height; y++)
        {
            for (var x = map.Min.X; x < map.Min.X + map.Width; x++)
            {
                var tile = map.GetTile((x, y))!;
                var corner = map.CellToWorld((x, y));
                colours.Mesh.AddRect(null, new Rect(corner.X + Margin, corner.Y + Margin, 1 - 2 * Margin, 1 - 2 * Margin), default, ColourOf(tile).Packed);
                if (things.Find($"{map.Land} {tile.value1}") is { } thing)
                {
                    SceneCopy.Make(thing, null, active: true, stage.World).Position = map.GetCellCenterWorld((x, y));
                }
                else if (tile.GridType == GridType.EndPoint)
                {
                    stage.AddSprite("core", corner + new Vector2(0, 0.15f)).Object.Scale = new Vector2(0.86f);
                }
            }
        }

        void AddGround(params string[] keys)
        {
            var name = keys.Select(key => $"bg_{key}").First(name => AssetPacks.Current.Find<Template>(name) is not null);
            AssetPacks.Current.Find<Template>(name)!.Make(null, active: true).Position = new Vector2(9, 15);
        }
    }

    private static Colour ColourOf(TileGridData tile) => tile.GridType switch
    {
        GridType.Forbid => new Colour(0.8f, 0.1f, 0.2f, 0.35f),
        GridType.Build => new Colour(0.2f, 0.9f, 0.4f, 0.3f),
        GridType.InstantiatedObstacle => new Colour(0.2f, 0.1f, 0.3f, 0.5f),
        _ => new Colour(1, 1, 1, 0.25f),
    };
}
