namespace ContentBuilder;

/// <summary>Some bars of a song with their chords and what each player has to play, an eighth for each sign.</summary>
internal sealed class SongPart(Place where, string name, int barLength)
{
    private readonly Dictionary<string, List<string>> _lines = [];
    private readonly HashSet<string> _inherited = [];
    private IReadOnlyList<IReadOnlyList<Chord>> _bars = [];

    public Place Where => where;

    public string Name => name;

    public int BarLength => barLength;

    /// <summary>In eighths. Shorter lines are repeated up to there.</summary>
    public int Length => Math.Max(_bars.Count * barLength, _lines.Values.Select(line => line.Count).DefaultIfEmpty().Max());

    public IEnumerable<string> Players => _lines.Keys;

    public IReadOnlyList<string> LineOf(string player) => _lines[player];

    public IEnumerable<string> UnevenLines() => _lines.Where(x => x.Value.Count == 0 || Length % x.Value.Count != 0).Select(x => x.Key);

    /// <summary>Takes over everything that is not written anew.</summary>
    public void Follow(SongPart other)
    {
        _bars = other._bars;
        foreach (var (player, line) in other._lines)
        {
            _lines.Add(player, line);
            _inherited.Add(player);
        }
    }

    /// <summary>Chords in one bar share it evenly.</summary>
    public void SetChords(IReadOnlyList<IReadOnlyList<Chord>> bars) => _bars = bars;

    public void Add(string player, IEnumerable<string> signs)
    {
        if (_inherited.Remove(player) || !_lines.ContainsKey(player))
        {
            _lines[player] = [];
        }
        _lines[player].AddRange(signs);
    }

    public Chord? ChordAt(float eighth)
    {
        var bar = (int)eighth / barLength;
        if (bar >= _bars.Count)
        {
            return null;
        }
        var chords = _bars[bar];
        return chords[(int)((eighth - bar * barLength) * chords.Count / barLength)];
    }
}
