namespace Game;

/// <summary>What a report is: its number for the server and the path after the base address.</summary>
public readonly record struct RequestHeader(int funcId, string method);
