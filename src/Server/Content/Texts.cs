using Tables;

namespace Server;

/// <summary>What the server says to players, in every language.</summary>
internal sealed class Texts(IEnumerable<string[]> records)
{
    private readonly Dictionary<string, string[]> _texts = records.ToDictionary(cells => cells[0], cells => cells[1..]);

    public string Of(string key, LanguageType language) => _texts[key][(int)language];
}
