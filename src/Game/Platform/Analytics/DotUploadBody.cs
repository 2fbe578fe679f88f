/*
 * Shapes the settings, the ids and a batch of queued events into one nested anonymous object for
 * DotSystem to send.
 */
namespace Game;

/// <summary>A batch of events as the server reads it. The order of the members is part of what is signed.</summary>
internal static class DotUploadBody
{
    /// <summary>
    /// DotSystem builds this once for each upload and uses the same object for the request and for
    /// the signature. Member names here become JSON names, so renaming one changes what is sent.
    /// Only the sequence gets another name, event_seq, and the five parameters move into
    /// properties.
    /// </summary>
    public static object Make(DotSystemConfig config, string userId, string deviceId, string sessionId, List<DotQueuedEvent> batch) => new
    {
        app = new
        {
            app_id = config.AppId,
            app_version = config.AppVersion,
            build_number = config.BuildNumber,
            bundle_version = config.BundleVersion,
            platform = Device.Platform,
            channel = config.Channel,
        },
        user = new
        {
            user_id = userId,
            device_id = deviceId,
            session_id = sessionId,
        },
        device = new
        {
            os = Device.System,
            device_model = Device.Model,
            region = Device.Language.EnglishName,
            timezone = TimeZoneInfo.Local.Id,
        },
        events = batch.ConvertAll(static one => new
        {
            one.event_id,
            one.event_name,
            one.event_time,
            event_seq = one.sequence,
            properties = new { one.param1, one.param2, one.param3, one.param4, one.param5 },
        }),
    };
}
