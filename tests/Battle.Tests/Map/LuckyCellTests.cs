/*
 * Marks lucky cells on a small BattleMap, at random and by force, and counts the
 * MapSpecialGridNode objects in the world. Towers are built and cleared through the events that
 * BattleMap answers, so TileMapHelper learns of them as in a battle.
 */
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class LuckyCellTests
{
    private static TileMapHelper Helper => BattleMap.Helper;

    [Fact]
    public void Free_places_become_lucky_until_none_is_left()
    {
        BattleMap map = new("""
            a~--
            ..t*
            """);
        Log.Write = static (_, _, _) => { };
        Helper.GenerateRandomSpecialTiles(1);
        Assert.Single(World.Current.FindAll<MapSpecialGridNode>());
        Helper.GenerateRandomSpecialTiles(5);
        Helper.GenerateRandomSpecialTiles(5);
        // Two cells left of 't' is (0, 0), so the wide tower would cover (0, 0) and (1, 0), the
        // only build cells. Both are lucky, and asking for five more twice added just the one that
        // was left.
        Assert.Equal(2, Helper.GetTowerSpecialTileCount(BattleMap.Wide, map['t'] - new System.Numerics.Vector2(2, 0), 0));

        // What a buff marks need not be free, and is marked only once.
        Helper.ForceGenerateSpecialTile([(1, 0), (2, 0)]);
        // Cell (1, 0) is lucky already and (2, 0) is plain ground, so the count goes from 2 to 3.
        Assert.Equal(3, World.Current.FindAll<MapSpecialGridNode>().Count);
        EventManager.sendEvent(EventName.Tower_Build, map['a'], BattleMap.Small);
        Helper.ForceGenerateSpecialTile(BattleMap.Small, default, Helper.GetTileGridStruct(map['a']).TowerIndex);
        Assert.Equal(1, Helper.GetTowerSpecialTileCount(BattleMap.Small, map['a'], 0));
        Helper.Destroy();
        Assert.Empty(World.Current.FindAll<MapSpecialGridNode>());
    }

    [Fact]
    public void An_arrow_points_at_a_lucky_cell_below_a_tower()
    {
        BattleMap map = new("""
            a--
            .~*
            """);
        // The map has a single build cell, so the random choice must fall on (0, 0).
        Helper.GenerateRandomSpecialTiles(1);
        var arrow = World.Current.FindAll<MapSpecialGridNode>()[0].Object.Find("arrow")!;
        List<bool> seen = [arrow.ActiveSelf];
        var place = Helper.GridIndexToWorldCenter((0, 0));
        EventManager.sendEvent(EventName.Tower_Build, place, BattleMap.Small);
        seen.Add(arrow.ActiveSelf);
        EventManager.sendEvent(EventName.Tower_Clear, place);
        seen.Add(arrow.ActiveSelf);
        Assert.Equal([false, true, false], seen);
    }
}
