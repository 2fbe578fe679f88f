using Tables;

namespace Server;

/// <summary>What the server says to players, in every language.</summary>
internal sealed class Texts
{
    private readonly Dictionary<string, string[]> _texts = [];

    public void Add(string[] cells) => _texts.Add(cells[0], Array.ConvertAll(cells[1..], static text => text.Replace("\\n", "\n")));

    public string Of(string key, LanguageType language) => _texts[key][(int)language];
}
