namespace Game;

/// <summary>How far a guide has come. Only whether it has started outlives the run.</summary>
public sealed class GuideTaskState(string guideKey)
{
    public string GuideKey { get; } = guideKey;

    public bool HasStarted { get; set; }

    public int CurrentStepIndex { get; set; }
}
