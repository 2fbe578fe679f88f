namespace Game.Tests;

/// <summary>Keeps what reading a table reports.</summary>
internal sealed class RecordingTableLog : ITableLog
{
    public List<string> Lines { get; } = [];

    public void Warn(string message) => Lines.Add("warn: " + message);

    public void Error(string message) => Lines.Add("error: " + message);
}
