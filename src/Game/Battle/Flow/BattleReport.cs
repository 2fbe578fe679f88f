/*
 * Picks by stage what is tracked when a battle is decided: lessons have their own event names,
 * other stages send level_end with the loadout as JSON. BattleEnd calls Track once per battle,
 * before the battle is left or the result shown, so wave, time and equipment are read as they
 * stand then.
 */
using System.Text.Json;

namespace Game;

/// <summary>What the statistics learn of a battle's end.</summary>
public static class BattleReport
{
    public static void Track(int stage, GameOverState state)
    {
        switch (stage)
        {
            case StageIds.FirstLesson:
                DotSystem.Track("tutorial_complete_one", state.ToString());
                break;
            case StageIds.SecondLesson:
                DotSystem.Track("tutorial_complete_two", state.ToString());
                // The event above goes out for a defeat too, with the state as its value; this one
                // needs a victory.
                if (state == GameOverState.NormalEnd)
                {
                    IranChannelEvents.TutorialFinish();
                }
                break;
            case StageIds.LastLesson:
                DotSystem.Track("tutorial_complete_all", ((int)World.Current.Clock.RealTime).ToString());
                break;
            default:
                DotSystem.Track("level_end", stage.ToString(), GameData.Instance.CurWave.ToString(), state.ToString(),
                    ((int)GameStateManager.Instance.CurTime).ToString(), DescribeLoadout());
                break;
        }
    }

    private static string DescribeLoadout()
    {
        var inventory = InventoryManager.Instance;
        var hero = HeroManager.Instance.GetEquipHeroID();
        // Slots are numbered before empty ones are dropped, so IDs 5, 0, 7 give pos 1 and 3.
        var towers = inventory.GetUseTowers()
            .Select((tower, slot) => new { pos = slot + 1, id = tower.ItemID, tower.level })
            .Where(tower => tower.id != 0);
        return JsonSerializer.Serialize(new
        {
            account_level = GameData.Instance.GetAccountLevel(),
            hero_id = hero,
            hero_level = HeroManager.Instance.GetHeroLevelAndExp(hero).Level,
            towers,
        });
    }
}
