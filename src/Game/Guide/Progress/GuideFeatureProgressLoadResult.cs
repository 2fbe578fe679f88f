namespace Game;

/// <summary>What a storage had.</summary>
/// <param name="HasStoredData">False when there was nothing, or nothing that can be read.</param>
/// <param name="Source">Where it looked.</param>
public sealed record GuideFeatureProgressLoadResult(bool HasStoredData, GuideFeatureProgressData? Data, string Source);
