namespace Server;

/// <summary>Counts wrong tries, so that nobody can guess passwords, tokens or gift codes for long.</summary>
internal sealed class Tries(TimeProvider clock)
{
    private const int AllowedAtOnce = 10;
    private static readonly TimeSpan _window = TimeSpan.FromMinutes(1);

    private readonly Dictionary<string, int> _tries = [];
    private long _windowStart = clock.GetTimestamp();

    /// <summary>
    /// Asks for one more try; false when there were too many. It counts as wrong from the start, or many connections could all try
    /// before the first of them has failed.
    /// </summary>
    public bool Begin(string subject)
    {
        lock (_tries)
        {
            if (clock.GetElapsedTime(_windowStart) >= _window)
            {
                _tries.Clear();
                _windowStart = clock.GetTimestamp();
            }
            var before = _tries.GetValueOrDefault(subject);
            _tries[subject] = Math.Min(before + 1, AllowedAtOnce);
            return before < AllowedAtOnce;
        }
    }

    /// <summary>Takes back a try that was right.</summary>
    public void Succeeded(string subject)
    {
        lock (_tries)
        {
            if (_tries.TryGetValue(subject, out var count))
            {
                _tries[subject] = count - 1;
            }
        }
    }
}
