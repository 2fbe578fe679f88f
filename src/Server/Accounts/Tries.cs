namespace Server;

/// <summary>
/// Counts wrong tries, so that nobody can guess passwords, tokens or gift codes for long, and new accounts, so that nobody fills the
/// books with them.
/// </summary>
internal sealed class Tries(TimeProvider clock)
{
    private const int Allowed = 10;

    /// <summary>Many players may share one address: a family, a school, a whole provider.</summary>
    private const int AllowedFromOneAddress = 100;

    private static readonly TimeSpan _window = TimeSpan.FromMinutes(1);

    private readonly Dictionary<string, int> _tries = [];
    private long _windowStart = clock.GetTimestamp();

    /// <summary>
    /// Asks for one more try; false when there were too many. It counts as wrong from the start, or many connections could all try
    /// before the first of them has failed.
    /// </summary>
    /// <param name="subject">What is tried. Those at other addresses have tries of their own at the same.</param>
    /// <param name="address">Where somebody tries who is not known yet; with all his subjects together he may not try for ever either.</param>
    public bool Begin(string subject, string address = "")
    {
        lock (_tries)
        {
            if (clock.GetElapsedTime(_windowStart) >= _window)
            {
                _tries.Clear();
                _windowStart = clock.GetTimestamp();
            }
            var own = $"{address} {subject}";
            if (_tries.GetValueOrDefault(own) >= Allowed || _tries.GetValueOrDefault(address) >= AllowedFromOneAddress)
            {
                return false;
            }
            Count(own, address, 1);
            return true;
        }
    }

    /// <summary>Takes back a try that was right.</summary>
    public void Succeeded(string subject, string address = "")
    {
        lock (_tries)
        {
            Count($"{address} {subject}", address, -1);
        }
    }

    private void Count(string own, string address, int change)
    {
        _tries[own] = Math.Max(0, _tries.GetValueOrDefault(own) + change);
        if (address.Length > 0)
        {
            _tries[address] = Math.Max(0, _tries.GetValueOrDefault(address) + change);
        }
    }
}
