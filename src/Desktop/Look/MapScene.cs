/*
 * Makes the map from its template, fits the camera and lays the ground. It then walks all cells
 * once, copying their kinds into an array, placing the things that stand on them and noting the
 * goal. From that array a FlowField works out the ways, and TileMapDebug draws its nodes over the
 * map.
 */
using System.Numerics;
using Engine;
using Game;

namespace Desktop.Look;

/// <summary>A map on its ground, with the kind of each cell and the way from there.</summary>
internal static class MapScene
{
    private const int LeastWidth = 18;

    public static void Fill(Stage stage, Template template)
    {
        var map = template.Make(null, active: true).Get<TileMap>()!;
        // Like the battle does it: wide maps stand further left than their cells say.
        map.Object.Position = new Vector2(-map.Min.X - map.Width / 2f, 0);
        var fitter = stage.Camera.Object.Add<TilemapCameraFitter>();
        // Narrow maps are still shown 18 cells wide; a map of 24 gets all 24.
        fitter.visibleTileCountX = Math.Max(LeastWidth, map.Width);
        fitter.FitCameraToTilemap();
        AddGround(template.Name["map_".Length..], map.Land);
        var things = AssetPacks.Current.Find<Template>("RegionThings")!.Prototype;
        var cells = new TileGridStruct[map.Width, map.Height];
        (int X, int Y) goal = default;
        for (var y = 0; y < map.Height; y++)
        {
            for (var x = 0; x < map.Width; x++)
            {
                (int X, int Y) cell = (map.Min.X + x, map.Min.Y + y);
                var tile = map.GetTile(cell)!;
                // Array places count from 0, cells from map.Min: with Min.X -9, x 2 is cell -7.
                // The goal is kept in array places too.
                cells[x, y] = new TileGridStruct(tile.GridType, 0, (x, y), -1);
                if (things.Find($"{map.Land} {tile.value1}") is { } thing)
                {
                    var copy = SceneCopy.Make(thing, null, active: true, stage.World);
                    copy.Position = map.GetCellCenterWorld(cell);
                    TowerObstales.MirrorEveryOther(copy, cell);
                }
                else if (tile.GridType == GridType.EndPoint)
                {
                    goal = (x, y);
                }
            }
        }
        FlowField ways = new();
        ways.Init(GridMap.CreateFromTileData(cells, 1), goal, includeDiagonals: true);
        // Moved to the map's lowest cell, so that node 0, 0 lies on it.
        new SceneObject("cells", world: stage.World) { Position = map.CellToWorld(map.Min) }.Add<TileMapDebug>().UpdateTileMap(ways.m_nodes);

        void AddGround(params string[] keys)
        {
            // Takes the first key that has a ground, the map's own name before its land; if
            // neither has one, First throws.
            var name = keys.Select(key => $"bg_{key}").First(name => AssetPacks.Current.Find<Template>(name) is not null);
            AssetPacks.Current.Find<Template>(name)!.Make(null, active: true).Position = new Vector2(9, 15);
        }
    }
}
