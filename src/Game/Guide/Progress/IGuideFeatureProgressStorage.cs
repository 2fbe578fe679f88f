namespace Game;

/// <summary>Where the progress of guide and features is kept between runs. Failures are logged and change nothing.</summary>
public interface IGuideFeatureProgressStorage
{
    /// <summary>Null when there is nothing, or nothing that can be read.</summary>
    GuideFeatureProgressData? Load();

    /// <summary>Ends when it is stored. Of several that follow each other the last one stays.</summary>
    Task SaveAsync(GuideFeatureProgressData data);

    void Clear();
}
