namespace Server;

/// <summary>Counts failures, so that nobody can guess passwords, tokens or gift codes for long.</summary>
internal sealed class Tries(TimeProvider clock)
{
    private const int AllowedAtOnce = 10;
    private static readonly TimeSpan _window = TimeSpan.FromMinutes(1);

    private readonly Dictionary<string, int> _failures = [];
    private long _windowStart = clock.GetTimestamp();

    /// <summary>True while there are too many failures with this subject.</summary>
    public bool AreOver(string subject)
    {
        lock (_failures)
        {
            if (clock.GetElapsedTime(_windowStart) >= _window)
            {
                _failures.Clear();
                _windowStart = clock.GetTimestamp();
            }
            return _failures.GetValueOrDefault(subject) >= AllowedAtOnce;
        }
    }

    public void Failed(string subject)
    {
        lock (_failures)
        {
            _failures[subject] = _failures.GetValueOrDefault(subject) + 1;
        }
    }
}
