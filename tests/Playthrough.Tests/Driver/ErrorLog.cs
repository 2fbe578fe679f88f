using Engine;

namespace Playthrough.Tests;

/// <summary>Collects the errors that are logged until its end.</summary>
internal sealed class ErrorLog : IDisposable
{
    private readonly Action<Log.Level, string, object?> _write = Log.Write;

    public ErrorLog() => Log.Write = (level, text, owner) =>
    {
        if (level == Log.Level.Error)
        {
            Errors.Add(text);
        }
        _write(level, text, owner);
    };

    public List<string> Errors { get; } = [];

    public void Dispose() => Log.Write = _write;
}
