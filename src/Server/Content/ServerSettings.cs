using System.Text.Json.Serialization;

namespace Server;

/// <summary>What the keeper of a server has switched on, in settings.json.</summary>
[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
internal sealed record ServerSettings
{
    /// <summary>Hands over what costs money although there is no store to ask.</summary>
    public bool TrialPayments { get; init; }
}
