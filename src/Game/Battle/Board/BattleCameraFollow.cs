/*
 * Follows the hero in LateUpdate, but only while CanFollow holds: the stage's config asks for it,
 * the battle flow allows it and the target is alive. Events supply these three. Entering a battle
 * loads the config and forbids following, the end of the opening zoom allows it, and the hero's
 * creation, death and revival set or clear the target. Each frame GetDesiredPosition picks a place
 * by the follow mode and ClampToBounds keeps the picture inside the board.
 */
using System.Numerics;

namespace Game;

/// <summary>Moves the camera along with the hero where the board is larger than the screen. Elsewhere it stands in the middle.</summary>
public sealed class BattleCameraFollow : Component
{
    // One cell is 40 pixels of the design screen.
    private const float WorldUnitsPerDesignPixel = 21.5f * 2 / 1720;

    // Keeps what divides by them from standing still or jumping.
    private const float Least = 0.01f;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private Camera m_camera = null!;
    private SceneObject? m_target;
    private BattleCameraConfig? m_config;
    private Spring m_spring;
    private bool m_followAllowedByBattleFlow;

    /// <summary>
    /// Bounds without width or height count as none, and the camera then stays where it was last
    /// put.
    /// </summary>
    private bool CanFollow => m_config is { Mode: BattleCameraMode.Follow, BoundsSize: { X: > 0, Y: > 0 } }
        && m_followAllowedByBattleFlow && m_target.IsAlive();

    protected override void Created() => m_camera = Get<Camera>()!;

    protected override void Enabled()
    {
        EventManager.addEvent<int, int>(EventName.System_In_GameScene, EnterBattle, m_eventList);
        EventManager.addEvent(EventName.System_LeaveGame, LeaveBattle, m_eventList);
        EventManager.addEvent(EventName.Game_Enter_Animation_End, EnableFollow, m_eventList);
        EventManager.addEvent<SceneObject>(EventName.Game_Role_Created, SetTarget, m_eventList);
        EventManager.addEvent(EventName.Game_Role_Resurrection, () => SetTarget(RoleManager.Peek?.RoleObject), m_eventList);
        EventManager.addEvent<EventRoleDieAction, Dictionary<EventRoleDieAction, int>>(EventName.Game_Role_Die, (_, _) => SetTarget(null), m_eventList);
        EventManager.addEvent(EventName.Game_Role_Destroyed, () => SetTarget(null), m_eventList);
        EventManager.addEvent(EventName.Battle_Camera_EnableFollow, EnableFollow, m_eventList);
        EventManager.addEvent(EventName.Battle_Camera_DisableFollow, DisableFollow, m_eventList);
    }

    protected override void Disabled() => m_eventList.RemoveAll();

    protected override void LateUpdate()
    {
        if (CanFollow)
        {
            Object.Position = ClampToBounds(GetDesiredPosition(m_config!));
        }
    }

    /// <summary>
    /// The spring is reset with each change of target, so that speed gathered on the old one does
    /// not carry the camera past the new one.
    /// </summary>
    public void SetTarget(SceneObject? target) => (m_target, m_spring) = (target, default);

    public void EnableFollow() => m_followAllowedByBattleFlow = true;

    public void DisableFollow() => (m_followAllowedByBattleFlow, m_spring) = (false, default);

    private void EnterBattle(int stage, int difficulty)
    {
        // Following stays off until Game_Enter_Animation_End or Battle_Camera_EnableFollow, even
        // if the hero is already there.
        DisableFollow();
        GameData.TryGetSpecialCameraConfig(stage, out m_config);
        SetTarget(RoleManager.Peek?.RoleObject);
        Object.Position = Vector2.Zero;
    }

    private void LeaveBattle()
    {
        DisableFollow();
        m_config = null;
        SetTarget(null);
        Object.Position = Vector2.Zero;
    }

    private Vector2 GetDesiredPosition(BattleCameraConfig config)
    {
        // The offset is added before the mode is applied, so a dead zone lies around the shifted
        // point and not around the hero himself.
        var target = m_target!.WorldPosition + config.FollowOffset;
        var now = Object.Position;
        return config.FollowMode switch
        {
            BattleCameraFollowMode.Instant => target,
            BattleCameraFollowMode.Lerp => Vector2.Lerp(now, target, Math.Clamp(Clock.RealStep * Math.Max(config.LerpSpeed, Least), 0, 1)),
            BattleCameraFollowMode.DeadZone => Smooth(LeaveDeadZone(now, target, config.DeadZoneSize), config),
            _ => Smooth(target, config),
        };
    }

    /// <summary>
    /// Starts from the object's actual position, which was clamped in the frame before, and not
    /// from the place wished for then.
    /// </summary>
    private Vector2 Smooth(Vector2 wanted, BattleCameraConfig config) => m_spring.Follow(
        Object.Position, wanted, Math.Max(config.SmoothTime, Least), Math.Max(config.MaxMoveSpeed, Least), Clock.RealStep);

    // Just far enough that the hero stands on the zone's edge.
    private static Vector2 LeaveDeadZone(Vector2 now, Vector2 target, Vector2 size)
    {
        // Without a zone on either axis the camera follows plainly. If only one side is missing,
        // Along keeps the camera still on that axis.
        if (size is { X: <= 0, Y: <= 0 })
        {
            return target;
        }
        return new Vector2(Along(now.X, target.X, size.X / 2), Along(now.Y, target.Y, size.Y / 2));

        // With half = 2 and the camera at 0, a target at 1 allows -1 to 3, so the camera stays. A
        // target at 5 allows 3 to 7, so it moves to 3.
        static float Along(float camera, float target, float half) =>
            half <= 0 ? camera : Math.Clamp(camera, target - half, target + half);
    }

    private Vector2 ClampToBounds(Vector2 position)
    {
        // One design pixel is 43 / 1720 = 0.025 units. Bounds 1440 pixels wide make 36 units; with
        // a half width of 9 the room is 18 - 9 = 9 to each side of the centre.
        var size = m_config!.BoundsSize * WorldUnitsPerDesignPixel;
        var centre = m_config.BoundsCenter * WorldUnitsPerDesignPixel;
        return new Vector2(Along(position.X, centre.X, size.X / 2 - m_camera.HalfWidth), Along(position.Y, centre.Y, size.Y / 2 - m_camera.HalfHeight));

        // Where the picture is as large as the bounds or larger, the camera stands in the middle.
        // Negative room would also make Math.Clamp throw, as its lower limit would exceed the
        // upper.
        static float Along(float wanted, float middle, float room) => room <= 0 ? middle : Math.Clamp(wanted, middle - room, middle + room);
    }
}
