namespace Server;

/// <summary>What was done about damaged books at the start. The damaged file lies beside them.</summary>
/// <param name="From">When the copy was made that has taken their place; nothing when there was none and they begin anew.</param>
public sealed record Repair(DateTimeOffset? From);
