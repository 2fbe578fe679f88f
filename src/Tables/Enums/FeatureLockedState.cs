namespace Tables;

/// <summary>How a locked feature looks.</summary>
public enum FeatureLockedState
{
    Hidden = 1,
    Locked = 2,
}
