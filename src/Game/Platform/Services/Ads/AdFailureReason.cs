namespace Game;

/// <summary>Why an advertisement brings no reward. The numbers go into the statistics.</summary>
public enum AdFailureReason
{
    /// <summary>Closed before its end.</summary>
    Abandoned = 2,

    /// <summary>None there, or it did not play.</summary>
    AdError = 3,
}
