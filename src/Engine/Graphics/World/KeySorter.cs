namespace Engine;

/// <summary>Sorts many whole numbers, digit by digit, without touching those that are in order already.</summary>
internal sealed class KeySorter
{
    private const int DigitBits = 11;
    private const int Buckets = 1 << DigitBits;

    private readonly int[] _starts = new int[Buckets];
    private ulong[] _keys = [];
    private ulong[] _spare = [];

    /// <summary>Room to write the keys to; valid until the next call.</summary>
    public Span<ulong> Rent(int count)
    {
        if (_keys.Length < count)
        {
            _keys = new ulong[Math.Max(count, _keys.Length * 2)];
            _spare = new ulong[_keys.Length];
        }
        return _keys.AsSpan(0, count);
    }

    /// <param name="keys">From <see cref="Rent"/>.</param>
    /// <param name="sortedBits">The lowest bits, by which the keys are in order from the beginning.</param>
    public ReadOnlySpan<ulong> Sort(Span<ulong> keys, int sortedBits)
    {
        var isSorted = true;
        var last = 0ul;
        var varying = 0ul;
        foreach (var key in keys)
        {
            isSorted &= key >= last;
            varying |= key ^ keys[0];
            last = key;
        }
        if (isSorted)
        {
            return keys;
        }
        for (var shift = sortedBits; shift < 64; shift += DigitBits)
        {
            if ((varying >> shift & Buckets - 1) != 0)
            {
                SortByDigit(keys.Length, shift);
            }
        }
        return _keys.AsSpan(0, keys.Length);
    }

    private void SortByDigit(int count, int shift)
    {
        var from = _keys.AsSpan(0, count);
        var to = _spare.AsSpan(0, count);
        var starts = _starts.AsSpan();
        starts.Clear();
        foreach (var key in from)
        {
            starts[(int)(key >> shift) & Buckets - 1]++;
        }
        var start = 0;
        foreach (ref var bucket in starts)
        {
            (bucket, start) = (start, start + bucket);
        }
        foreach (var key in from)
        {
            to[starts[(int)(key >> shift) & Buckets - 1]++] = key;
        }
        (_keys, _spare) = (_spare, _keys);
    }
}
