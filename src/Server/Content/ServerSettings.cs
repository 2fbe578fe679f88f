using System.Text.Json.Serialization;

namespace Server;

/// <summary>What the keeper of a server can switch on, in settings.json, which describes it.</summary>
[JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Disallow)]
internal sealed record ServerSettings
{
    public bool TrialPayments { get; init; }

    public bool Closed { get; init; }

    public bool RealNames { get; init; }

    public int GuestMinutes { get; init; }

    public int ChildMinutes { get; init; }

    /// <summary>The first one, and the one after the last.</summary>
    public int[] ChildHours { get; init; } = [0, 24];

    /// <summary>At once and in a month, for children and then for teenagers.</summary>
    public int[][] ChildPayments { get; init; } = [[0, 0], [0, 0]];
}
