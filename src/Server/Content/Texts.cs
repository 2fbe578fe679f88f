using Tables;

namespace Server;

/// <summary>What the server says to players, in every language.</summary>
internal sealed class Texts
{
    private readonly Dictionary<string, string[]> _texts = [];

    public void Add(string[] cells) => _texts.Add(cells[0], Array.ConvertAll(cells[1..], static text => text.Replace("\\n", "\n")));

    /// <summary>The key for what has none: a letter that its writer gave no words must not keep players from logging in.</summary>
    public string Of(string key, LanguageType language) => _texts.TryGetValue(key, out var words) ? words[(int)language] : key;
}
