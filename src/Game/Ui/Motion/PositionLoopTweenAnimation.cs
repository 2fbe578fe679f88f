/*
 * Moves an object between two places, both reckoned from the place where it was captured. The base
 * class captures that place once and restores it before each start; CreateTween then sets the
 * start and swings to the end. GetPlace and SetPlace hide which of the three coordinate spaces is
 * in use, so capture, restore and tween share the same code.
 */
using System.Numerics;

namespace Game;

/// <summary>Moves an object to and fro.</summary>
public sealed class PositionLoopTweenAnimation() : SwingTweenAnimation(0.5f)
{
    [Authored] private SceneObject? m_target;
    [Authored] private PositionSpace m_space;
    [Authored] private Vector2 m_startOffset;
    [Authored] private Vector2 m_positionOffset = new(0, 20);

    // One for each space, since the space may be changed later.
    private readonly Vector2[] m_initialPositions = new Vector2[3];

    public enum PositionSpace
    {
        Local = 0,
        World = 1,

        /// <summary>Relative to the anchors of an interface object, so that it stays in place when its parent changes.</summary>
        Anchored = 2,
    }

    public PositionSpace Space
    {
        get => m_space;
        set => m_space = value;
    }

    public Vector2 StartOffset
    {
        get => m_startOffset;
        set => m_startOffset = value;
    }

    public Vector2 PositionOffset
    {
        get => m_positionOffset;
        set => m_positionOffset = value;
    }

    private SceneObject Target => m_target ?? Object;

    protected override void CaptureInitialState()
    {
        for (var space = PositionSpace.Local; space <= PositionSpace.Anchored; space++)
        {
            // Without a Box, the Anchored entry holds the local position, because GetPlace falls
            // through to its last case.
            m_initialPositions[(int)space] = GetPlace(space);
        }
    }

    protected override void RestoreInitialState() => SetPlace(m_initialPositions[(int)m_space]);

    protected override Tween? CreateTween()
    {
        // Checked here because GetPlace and SetPlace would otherwise quietly move the local
        // position instead.
        if (m_space == PositionSpace.Anchored && Target.Box == null)
        {
            WarnOfMissing("an interface object for its anchored space");
            return null;
        }
        var initial = m_initialPositions[(int)m_space];
        // Both offsets count from the captured place, not from each other: from (100, 50) the
        // defaults swing between (100, 50) and (100, 70). They are read only here, so an offset
        // changed during play counts from the next start.
        SetPlace(initial + m_startOffset);
        return Swing(World.Tweens.Value(() => GetPlace(m_space), SetPlace, initial + m_positionOffset, Seconds, Target));
    }

    private Vector2 GetPlace(PositionSpace space) => space switch
    {
        PositionSpace.World => Target.WorldPosition,
        PositionSpace.Anchored when Target.Box is { } box => box.Offset,
        _ => Target.Position,
    };

    private void SetPlace(Vector2 place)
    {
        if (m_space == PositionSpace.World)
        {
            Target.WorldPosition = place;
        }
        else if (m_space == PositionSpace.Anchored && Target.Box is { } box)
        {
            box.Offset = place;
        }
        else
        {
            Target.Position = place;
        }
    }
}
