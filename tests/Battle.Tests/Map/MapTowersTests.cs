/*
 * Checks the towers that a map puts up without the player: those of the stage, sent with the start
 * of the game, and chests that replace obstacles. Each test draws a map, sends an event, lets the
 * map run a few frames and then reads which tower ids stand on it. Static services are shared, so
 * the class belongs to their collection.
 */
using Game;
using Game.Tests;

namespace Battle.Tests;

/// <summary>Towers that the map places by itself.</summary>
[Collection(StaticServices.Name)]
public sealed class MapTowersTests
{
    /// <summary>
    /// The bottom line is row 0, so the two "o" lie at (7, 3) and (8, 3), the places the chest test
    /// looks up.
    /// </summary>
    private const string Drawing = """
        ----------
        .......oo.
        ~~~~.~~~~~
        ..........
        ----*-----
        """;

    [Theory]
    [InlineData(1001, "", new[] { 1101, 1101, 1101, 1101 })]
    [InlineData(2001, "", new[] { 1201, 1201 })]
    [InlineData(5, "[801,811]", new[] { 801 })]
    [InlineData(5, "", new int[0])]
    public void A_battle_begins_with_the_towers_of_its_stage(int stage, string nerfTower, int[] expected)
    {
        for (var seed = 0; seed < 20; seed++)
        {
            BattleMap map = new(Drawing, stage, $"\"{nerfTower}\"");
            // Seeded before the event, so that each of the 20 rounds can draw other places; the
            // expected ids must hold for all.
            Chance.Seed(seed);
            EventManager.sendEvent(EventName.Game_Start);
            map.Run(10);
            // 1001 is what stands on an "o" of the drawing, so it is taken out before comparing.
            Assert.Equal(expected, map.Towers.Where(tower => tower != 1001));
            Assert.True(BattleMap.Helper.CanReachEndPoint(GameData.GetEnemyGroundSwapPoints(stage)[4]), "Nobody can come in any more.");
        }
    }

    [Fact]
    public void Nothing_is_placed_on_a_map_without_obstacles()
    {
        BattleMap map = new(Drawing.Replace('o', '.'), 1001);
        EventManager.sendEvent(EventName.Game_Start);
        map.Run(10);
        // The unchanged drawing gives stage 1001 four towers 1101, so it is the missing "o" that
        // leaves this map empty.
        Assert.Empty(map.Towers);
    }

    [Fact]
    public void A_chest_takes_the_place_of_an_obstacle_and_the_next_one_waits_until_it_is_gone()
    {
        BattleMap map = new(Drawing);
        var places = new[] { 7, 8 }.Select(x => BattleMap.Helper.GridIndexToWorldCenter((x, 3))).ToArray();
        for (var i = 0; i < 3; i++)
        {
            EventManager.sendEvent(EventName.Tower_ObstaclesChest_Add);
            map.Run(2);
        }
        // Three events meet two obstacles, yet one chest and one obstacle remain: the later events
        // wait while a chest stands.
        Assert.Single(map.Towers, tower => tower is 1011 or 1021);
        Assert.Single(map.Towers, 1001);

        var chest = places.Single(place => !BattleMap.Helper.IsTowerBuiltAt(place, 1001));
        EventManager.sendEvent(EventName.Tower_Clear, chest);
        EventManager.sendEvent(EventName.Tower_ObstaclesChest_Add);
        map.Run(2);
        Assert.True(Assert.Single(map.Towers) is 1011 or 1021);
        // The first chest's cell is free again, and the second chest went to the other obstacle
        // instead.
        Assert.True(BattleMap.Helper.IsBuild(chest));

        // No obstacle is left, so the chest gives its turn back.
        EventManager.sendEvent(EventName.Tower_Clear, places.Single(place => place != chest));
        EventManager.sendEvent(EventName.Tower_ObstaclesChest_Add);
        map.Run(2);
        Assert.Empty(map.Towers);
    }
}
