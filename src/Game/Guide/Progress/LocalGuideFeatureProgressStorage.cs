/*
 * Keeps the progress as JSON text in a single file. Loading and clearing use the file store
 * directly, saving goes through a BackgroundFile, and failures of either way end in the same log
 * method.
 */
using System.Text.Json;

namespace Game;

/// <summary>One file for the player who was last logged in on this device.</summary>
public sealed class LocalGuideFeatureProgressStorage : IGuideFeatureProgressStorage
{
    private const string FileName = "guide_feature_progress.json";

    private static readonly JsonSerializerOptions m_json = new() { WriteIndented = true };

    private readonly IFileStore m_files = Storage.Files;
    private readonly BackgroundFile m_file = new(Storage.Files, FileName, static error => LogFailure("Save", error.Message));

    public GuideFeatureProgressLoadResult Load()
    {
        var data = Read();
        // A missing file, a failed read and a text that yields no object look alike to the caller,
        // who then works out the progress anew.
        return new GuideFeatureProgressLoadResult(data != null, data, FileName);
    }

    /// <summary>
    /// The data becomes text before the write begins, so later changes to the object do not reach
    /// the file. The task is the one FlushSync waits for.
    /// </summary>
    public Task SaveAsync(GuideFeatureProgressData data) => m_file.Write(JsonSerializer.Serialize(data, m_json));

    public void Clear()
    {
        try
        {
            m_files.Delete(FileName);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogFailure("Clear local cache", error.Message);
        }
    }

    private GuideFeatureProgressData? Read()
    {
        try
        {
            return m_files.ReadOrPutAside(
                FileName, static text => JsonSerializer.Deserialize<GuideFeatureProgressData>(text, m_json), static problem => LogFailure("Load", problem));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LogFailure("Load", error.Message);
            return null;
        }
    }

    private static void LogFailure(string what, string problem) =>
        ZyLog.LogError(LogModule.Guide, $"[GuideSave] {what} failed: {problem}");
}
