namespace Game;

/// <summary>How walls push those who walk beside them. Lengths are in cells.</summary>
public sealed class SteeringSettings
{
    public float wallPushRange = 2;
    public float wallPushStrength = 1.5f;

    /// <summary>0 sets no limit.</summary>
    public float steeringMaxMagnitude = 0.8f;

    /// <summary>How far to both sides one feels for walls. With both of them near it is a corridor.</summary>
    public float corridorProbeDistance = 0.5f;
    public float corridorWidthThreshold = 1.2f;

    /// <summary>What is left of the push there, and how strongly one keeps to the middle.</summary>
    public float corridorSteeringScale = 0.35f;
    public float corridorCenterStrength = 0.5f;
}
