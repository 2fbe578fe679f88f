using System.Numerics;

namespace Game;

/// <summary>How the camera follows the hero over a board larger than the screen.</summary>
public sealed record BattleCameraConfig
{
    public BattleCameraMode Mode { get; init; }

    /// <summary>What may be seen, in pixels of the design screen.</summary>
    public Vector2 BoundsSize { get; init; }

    public Vector2 BoundsCenter { get; init; }

    public BattleCameraFollowMode FollowMode { get; init; } = BattleCameraFollowMode.SmoothDamp;

    public Vector2 FollowOffset { get; init; }

    public float SmoothTime { get; init; } = 0.25f;

    public float MaxMoveSpeed { get; init; } = 100;

    public float LerpSpeed { get; init; } = 6;

    public Vector2 DeadZoneSize { get; init; }
}
