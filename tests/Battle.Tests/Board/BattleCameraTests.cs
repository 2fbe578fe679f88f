/*
 * Drives the follow camera through events and a hand-moved clock, and reads its height after each
 * stretch of frames.
 */
using System.Numerics;
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class BattleCameraTests
{
    private readonly ManualTime m_time = StaticServices.Reset();

    [Fact]
    public void On_a_wide_board_the_camera_follows_the_hero_unless_somebody_holds_it()
    {
        SceneObject eye = new("camera");
        eye.Add<Camera>().HalfHeight = 5;
        eye.Add<BattleCameraFollow>();
        EventManager.sendEvent(EventName.System_In_GameScene, GameData.GoldStageID + 1, 1);
        EventManager.sendEvent(EventName.Game_Role_Created, new SceneObject("hero") { Position = new Vector2(0, 8) });
        // The hero already stands at 8, yet the camera stays at 0 until following is enabled.
        Assert.Equal(0, After(1));
        EventManager.sendEvent(EventName.Battle_Camera_EnableFollow);
        var height = After(0.3);
        Assert.InRange(height, 0.5f, 8);
        EventManager.sendEvent(EventName.Battle_Camera_DisableFollow);
        // Exact equality: a whole further second must not move it at all.
        Assert.Equal(height, After(1));

        float After(double seconds)
        {
            // One step per frame at 60 a second, so 0.3 seconds make 18 frames.
            for (var frame = 0; frame < seconds * 60; frame++)
            {
                m_time.Advance(1 / 60.0);
                World.Current.Frame(null);
            }
            return eye.Position.Y;
        }
    }
}
