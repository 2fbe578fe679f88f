/*
 * Sets up a battle through Onlooker, plays it past the opening zoom and puts the hero, still
 * monsters, helpers and pickups on the field. The order of events and waits decides what the
 * picture catches: things sent early have come to rest, and those sent just before the end are
 * still moving.
 */
using System.Numerics;
using Game;

namespace Desktop.Look;

/// <summary>What item cards do on the field, and everything that can lie there for the hero.</summary>
internal static class ItemScene
{
    private const float SecondsOfZoom = 4;
    private const float SecondsToLand = 1.2f;
    private const float SecondsToFall = 0.55f;
    private const int Boost = 20;

    private static readonly Vector2[] s_monsters = [new(-4, 3), new(-1.5f, 3.5f), new(1.5f, 3.5f), new(4, 3), new(-0.5f, -4), new(1, -5), new(-2, -5.5f)];

    private static readonly EventName[] s_geese = [EventName.Game_Active_Thugs_Used3, EventName.Game_Active_Thugs_Used4];

    public static void Fill(Stage stage)
    {
        var run = Onlooker.Begin(stage.Time, weapon: 2301);
        run.Play(SecondsOfZoom);
        RoleManager.Instance.RoleObject!.WorldPosition = new Vector2(-5, -9);
        foreach (var place in s_monsters)
        {
            MonsterManager.Instance.SummonMonster(16, speed: 0, place);
        }
        EventManager.sendEvent(EventName.Game_Active_Thugs_Used, new Vector2(-4.5f, 0.5f), 15f, 100f);
        EventManager.sendEvent(EventName.Game_Active_Thugs_Used2, new Vector2(-1.5f, 0.5f), 15f, 100f);
        for (var i = 0; i < s_geese.Length; i++)
        {
            // Together with the two above, these stand 3 apart, at x -4.5, -1.5, 1.5 and 4.5.
            EventManager.sendEvent(s_geese[i], new Vector2(1.5f + 3 * i, 0.5f), 15f, 100f, (float)Boost, 1f);
        }
        var pickups = PickupItemManager.Instance;
        for (var i = 0; i < 3; i++)
        {
            pickups.Pickup(new Vector2(2 + i, -8), PickupItemID.ExperienceOrb);
            EventManager.sendEvent(EventName.Game_PickupItem_DropLootByItemId, new Vector2(3, -3), 1001 + i);
            pickups.Pickup(new Vector2(5, -6), PickupItemID.Gold, 4 + i, -6.5f, 0);
        }
        pickups.Pickup(new Vector2(5, -8), PickupItemID.HealthPotion, 0.2f);
        run.Play(SecondsToLand);
        // This gold and the fireball get only 0.55 seconds before the picture, while the gold
        // above has had 1.75 by then.
        pickups.Pickup(new Vector2(5, -6), PickupItemID.Gold, 5, -6.5f, 0);
        EventManager.sendEvent(EventName.Game_Active_FireBall_Used, new Vector2(-0.5f, -5), 500f, 2f);
        run.Play(SecondsToFall);
        // All the time needed was played above, so the picture taker adds no seconds of its own.
        stage.Seconds = 0;
    }
}
