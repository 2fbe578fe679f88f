using System.Numerics;

namespace Game;

// Which of its eight pictures it shows, and what it stands in front of.
public partial class MonsterBase
{
    private const float RockDegrees = 1.8f;
    private const float RockSpeed = 2;

    // Less than this does not turn it, so that a crooked way does not make it fidget.
    private const float LeastTurnCosine = 0.9961947f;
    private const float FacingInertia = 0.2f;
    private const float LeastStepSquared = 1e-4f;

    // In cells. The golden angle never leads two neighbours to the same side.
    private const float CrowdRadius = 0.35f;
    private const float GoldenAngle = 2.3999632f;

    private const int OrderBehind = 0;
    private const int OrderFront = 2;
    private const int OrderLeader = 3;
    private const int OrderFlying = 4;

    /// <summary>How far below it something has to stand to cover it.</summary>
    [Authored] private float m_downCheckDistance = 1.2f;

    private IReadOnlyList<Sprite> m_directionSprite = [];
    private Animator? m_bodyAnimator;
    private Vector2 m_lastFacingDir;
    private Vector2 m_smoothedFacingDir;
    private (int X, int Y)? m_lastSortingGridIdx;

    /// <summary>From 0, right, against the clock in steps of 45 degrees.</summary>
    public int GetDirectionIndex(Vector2 direction)
    {
        if (m_directionSprite.Count == 0)
        {
            return -1;
        }
        var degrees = MathF.Atan2(direction.Y, direction.X) * (180 / MathF.PI);
        return (int)MathF.Floor((degrees + 360 + 22.5f) / 45) % 8;
    }

    public void SetRoleDirection(int index)
    {
        if (index >= 0)
        {
            m_bodyRenderer.Sprite = m_directionSprite[index];
        }
    }

    /// <summary>
    /// All of a crowd follow one line, where twenty would look like five. So each is drawn a little beside it, and the player sees how many
    /// come. The rules know nothing of it. Leaders and flyers stand out by themselves.
    /// </summary>
    private void StepAside()
    {
        var (sine, cosine) = MathF.SinCos(RuntimeID * GoldenAngle);
        var aside = IsFlying || IsLeader ? Vector2.Zero : CrowdRadius * new Vector2(cosine, sine);
        m_jolt.Rest = m_lunge.Rest = m_body.Position = aside;
    }

    private void ForgetFacing()
    {
        m_lastFacingDir = m_smoothedFacingDir = Vector2.Zero;
        m_lastSortingGridIdx = null;
    }

    private void ForceFacing(Vector2 direction)
    {
        if (direction.LengthSquared() >= LeastStepSquared)
        {
            m_lastFacingDir = m_smoothedFacingDir = Vector2.Normalize(direction);
            SetRoleDirection(GetDirectionIndex(direction));
        }
    }

    private void UpdateFacing(Vector2 step)
    {
        if (step.LengthSquared() < LeastStepSquared)
        {
            return;
        }
        var wanted = Vector2.Normalize(step);
        m_smoothedFacingDir = m_smoothedFacingDir == Vector2.Zero ? wanted : Vector2.Lerp(m_smoothedFacingDir, wanted, FacingInertia);
        var facing = m_smoothedFacingDir.Direction();
        if (m_lastFacingDir == Vector2.Zero || Vector2.Dot(facing, m_lastFacingDir) <= LeastTurnCosine)
        {
            m_lastFacingDir = facing;
            SetRoleDirection(GetDirectionIndex(facing));
        }
    }

    private void Rock()
    {
        if (!IsFlying)
        {
            m_body.Rotation = RockDegrees * MathF.Sin(RockSpeed * Now);
        }
    }

    // Towers and obstacles draw at 1: it passes behind those just below it.
    private void UpdateBodyOrder()
    {
        if (IsFlying || IsLeader)
        {
            m_bodyRenderer.Order = IsFlying ? OrderFlying : OrderLeader;
            return;
        }
        var below = TileMapHelper.Instance.WorldPositionToTileMapIndex(Object.WorldPosition - new Vector2(0, m_downCheckDistance));
        if (below != m_lastSortingGridIdx)
        {
            m_lastSortingGridIdx = below;
            var cell = TileMapHelper.Instance.GetTileGridStruct(below);
            m_bodyRenderer.Order = cell.IsValid && !cell.IsMove() ? OrderBehind : OrderFront;
        }
    }
}
