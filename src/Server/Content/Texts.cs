using Tables;

namespace Server;

/// <summary>What the server says to players, in every language.</summary>
internal sealed class Texts(IEnumerable<string[]> records)
{
    private readonly Dictionary<string, string[]> _texts = records.ToDictionary(
        static cells => cells[0], static cells => Array.ConvertAll(cells[1..], static text => text.Replace("\\n", "\n")));

    public string Of(string key, LanguageType language) => _texts[key][(int)language];
}
