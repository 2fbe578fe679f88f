/*
 * Turns an object by a fixed angle per loop, in local or world rotation. The base class captures
 * the angle once and restores it before each start, so CreateTween hands over only the turn, not a
 * start. Unlike the swinging motions, it does not go back the same way.
 */
namespace Game;

/// <summary>Turns an object on and on.</summary>
public sealed class RotateLoopTweenAnimation : TweenAnimationBase
{
    [Authored] private SceneObject? m_target;
    [Authored] private RotationSpace m_space;

    /// <summary>Degrees against the clock.</summary>
    [Authored] private float m_rotationPerLoop = -360;

    [Authored] private float m_loopDuration = 1;
    [Authored] private Ease m_ease = Ease.Linear;

    private float m_initialRotation;

    public enum RotationSpace
    {
        /// <summary>On top of what its parents turn.</summary>
        Local = 0,

        /// <summary>However its parents turn.</summary>
        World = 1,
    }

    private SceneObject Target => m_target ?? Object;

    /// <summary>
    /// Only the angle of the chosen space is kept, so capture, restore and tween must agree on
    /// m_space.
    /// </summary>
    protected override void CaptureInitialState()
        => m_initialRotation = m_space == RotationSpace.World ? Target.WorldRotation : Target.Rotation;

    protected override void RestoreInitialState()
    {
        if (m_space == RotationSpace.World)
        {
            Target.WorldRotation = m_initialRotation;
        }
        else
        {
            Target.Rotation = m_initialRotation;
        }
    }

    protected override Tween CreateTween()
    {
        // Keeps a zero or negative authored duration from reaching the tween.
        var seconds = Math.Max(m_loopDuration, 0.01f);
        var turn = m_space == RotationSpace.World
            ? Target.TweenWorldTurn(m_rotationPerLoop, seconds)
            : Target.TweenTurn(m_rotationPerLoop, seconds);
        // The default of -360 ends at the angle where it began, and the linear ease keeps the
        // speed even there.
        return turn.With(m_ease).Loop();
    }
}
