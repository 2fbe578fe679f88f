/*
 * Keeps the camera's half height in step with the screen's shape and publishes the resulting cell
 * size as GridSize. Update calls Adapt when the screen version changes, and battle events start or
 * reset the zoom. Both write HalfHeight, so IsCameraShow marks a running zoom and keeps Adapt from
 * interfering. The end of the opening zoom sends Game_Enter_Animation_End, on which
 * BattleCameraFollow begins to follow.
 */
namespace Game;

/// <summary>Fits the board to the screen, and zooms onto it as a battle begins and ends.</summary>
public sealed class BackgroundAdapt : Component
{
    /// <summary>
    /// A smaller half height shows less of the board: 21.5 * 0.8 = 17.2, so a battle opens close up
    /// and widens to the full view.
    /// </summary>
    private const float StartSmallCameraMultiplier = 0.8f;
    private const float EndCameraMultiplier = 0.8f;
    private const float CameraZoomDuration = 4;

    /// <summary>Half the height of what the widest frame shows.</summary>
    private const float UsualHalfHeight = 21.5f;
    private const float HalfWidth = 9;
    private const float SlimmestUsualAspect = 5f / 9;

    private readonly EventManager.EventHandlerList m_eventList = [];
    private Camera mainCamera = null!;
    private Tween? cameraOrthoTween;
    private int m_screenVersion = -1;

    protected override void Started()
    {
        mainCamera = Get<Camera>()!;
        EventManager.addEvent<int>(EventName.Game_Enter_Animation, PlayEnterBattleAnimation, m_eventList);
        EventManager.addEvent<GameOverState>(EventName.Game_Over, PlayExitBattleAnimation, m_eventList);
        EventManager.addEvent(EventName.System_LeaveGame, () => ResetCameraZoomState(notifyAdaptChanged: true), m_eventList);
        // Sets the size at which the opening zoom will start, so that the picture does not jump
        // when it begins.
        EventManager.addEvent<int, int>(EventName.System_In_GameScene, (_, _) =>
            mainCamera.HalfHeight = CalculateTargetSize() * StartSmallCameraMultiplier, m_eventList);
        Adapt("grid size");
    }

    protected override void Update()
    {
        if (m_screenVersion != World.Screen.Version)
        {
            Adapt("update grid size");
        }
    }

    protected override void OnDestroyed()
    {
        ResetCameraZoomState(notifyAdaptChanged: false);
        m_eventList.RemoveAll();
    }

    /// <summary>Half the height of the picture: slim screens show the board's whole width.</summary>
    public float CalculateTargetSize()
    {
        var aspect = (float)World.Screen.Width / World.Screen.Height;
        // A screen of 1080 x 1920 has aspect 0.5625 and gets 21.5. One of 1080 x 2400 has 0.45 and
        // gets 9 / 0.45 = 20, which makes the half width exactly 9.
        return aspect >= SlimmestUsualAspect ? UsualHalfHeight : HalfWidth / aspect;
    }

    private void Adapt(string logTitle)
    {
        // A running zoom ends in the new size.
        if (!GlobalData.Instance.IsCameraShow)
        {
            // Noted only when the size is really set. After a change during a zoom, Update
            // therefore keeps calling Adapt until the zoom is over.
            m_screenVersion = World.Screen.Version;
            mainCamera.HalfHeight = CalculateTargetSize();
            ZyLog.Log(LogModule.Sys, $"BackgroundAdapt: Aspect Ratio is {(float)World.Screen.Width / World.Screen.Height:F2}, "
                + $"Calculated Size is {CalculateTargetSize():F2}, Final Clamped Size is {mainCamera.HalfHeight:F2}");
        }
        GlobalData.Instance.GridSize = GetTileSize();
        ZyLog.Log(LogModule.Sys, $"{logTitle}  :{GlobalData.Instance.GridSize}");
        EventManager.sendEvent(EventName.Battle_Camera_Adapt_Changed);
    }

    // One cell in units of the canvas, which is always as wide as the screen.
    private float GetTileSize() =>
        World.Screen.Height / (2 * CalculateTargetSize()) * (Template.DesignSize.X / World.Screen.Width);

    private void PlayEnterBattleAnimation(int step)
    {
        // Only step 0 starts the zoom; other steps of the opening are ignored here.
        if (step == 0)
        {
            Zoom(StartSmallCameraMultiplier, 1, static () => EventManager.sendEvent(EventName.Game_Enter_Animation_End));
        }
    }

    private void PlayExitBattleAnimation(GameOverState state)
    {
        // Following is switched off first, so the camera stays where it is while the closing zoom
        // runs.
        EventManager.sendEvent(EventName.Battle_Camera_DisableFollow);
        Zoom(1, EndCameraMultiplier, null);
    }

    private void Zoom(float from, float to, Action? onComplete)
    {
        ZyLog.Log(LogModule.Sys, $"play camera zoom animation, startMultiplier={from}, endMultiplier={to}", "green");
        GlobalData.Instance.IsCameraShow = true;
        // Two tweens at once would both write HalfHeight.
        cameraOrthoTween?.Kill();
        // The tween runs over the factor, not the size. The target is worked out anew at each
        // step, so a screen that changes meanwhile is taken into account.
        cameraOrthoTween = World.Tweens.Value(from, to, CameraZoomDuration, part => mainCamera.HalfHeight = CalculateTargetSize() * part)
            .With(Ease.OutCubic).OnComplete(() =>
            {
                cameraOrthoTween = null;
                GlobalData.Instance.IsCameraShow = false;
                onComplete?.Invoke();
            });
    }

    private void ResetCameraZoomState(bool notifyAdaptChanged)
    {
        cameraOrthoTween?.Kill();
        cameraOrthoTween = null;
        // The flag is global and outlives this component. Left set after a killed zoom, it would
        // keep Adapt from ever setting the size.
        GlobalData.Instance.IsCameraShow = false;
        mainCamera.HalfHeight = CalculateTargetSize();
        if (notifyAdaptChanged)
        {
            EventManager.sendEvent(EventName.Battle_Camera_Adapt_Changed);
        }
    }
}
