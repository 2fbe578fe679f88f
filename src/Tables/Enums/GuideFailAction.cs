namespace Tables;

/// <summary>What happens when a tutorial step cannot show its target.</summary>
public enum GuideFailAction
{
    KeepCurrentStep = 0,
    SkipCurrentStep = 1,
    AbortCurrentGuide = 2,
}
