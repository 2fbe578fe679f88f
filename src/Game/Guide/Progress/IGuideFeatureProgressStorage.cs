namespace Game;

/// <summary>Where the progress of guide and features is kept between runs. Failures are logged and change nothing.</summary>
public interface IGuideFeatureProgressStorage
{
    GuideFeatureProgressLoadResult Load();

    /// <summary>Ends when it is stored. Of several that follow each other the last one stays.</summary>
    Task SaveAsync(GuideFeatureProgressData data);

    void Clear();
}
