/*
 * Begins a battle on each map and checks that the hero starts within 2 units of HeroStart and can
 * run upward at once. One Field serves all maps, so each round must end with Leave.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class StartTests
{
    [Fact]
    public void A_hero_begins_at_his_place_and_nothing_that_he_hides_stands_in_his_way()
    {
        Field field = new();
        // Stages with the same MapPrefab share their ground, so the first row of each stands for
        // the rest.
        foreach (var stage in CsvConfigManager.GetConfig<CsvGameStage>().DistinctBy(static row => row.MapPrefab).ToArray())
        {
            stage.NerfTower = null;
            field.Run.Begin(stage.ID, seed: 1);
            field.Run.Play(0.2);
            var start = RoleManager.Instance.RoleObject!.WorldPosition;
            // He steps aside where a map has a wall right there.
            Assert.True(Vector2.Distance(start, BattleBoard.HeroStart) < 2, $"{stage.MapPrefab}: {start}");
            InputManager.JoyStick = Vector2.UnitY;
            field.Run.Play(0.3);
            InputManager.JoyStick = Vector2.Zero;
            var end = RoleManager.Instance.RoleObject.WorldPosition;
            Assert.True(end.Y > start.Y + 0.5f, $"{stage.MapPrefab}: {start} to {end}");
            field.Run.Leave();
        }
    }
}
