/*
 * Keeps the values as texts in memory, reads them from the file store once in the constructor, and
 * writes the whole set as JSON after a change. Numbers are turned into texts and back in the
 * invariant culture, so the file does not depend on the system's language.
 */
using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>Small values that stay between runs. Every change is written at once.</summary>
public sealed class Preferences
{
    private const string FileName = "preferences.json";
    private static readonly JsonSerializerOptions Layout = new() { WriteIndented = true };

    private readonly IFileStore _files;
    private readonly SortedDictionary<string, string> _values;

    public Preferences(IFileStore files)
    {
        _files = files;
        // A missing file and a damaged one, which is put aside, both give null here, and the run
        // begins with no values.
        _values = new(files.ReadOrPutAside(FileName, static text => JsonSerializer.Deserialize<Dictionary<string, string>>(text)) ?? [], StringComparer.Ordinal);
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetString(string key, string missing = "") => _values.GetValueOrDefault(key, missing);

    /// <summary>
    /// A missing key parses as null and fails just like "12x" or a number beyond int, so each gives
    /// the default.
    /// </summary>
    public int GetInt(string key, int missing = 0) =>
        int.TryParse(_values.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : missing;

    public void Set(string key, string value)
    {
        _values[key] = value;
        Save();
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key)
    {
        if (_values.Remove(key))
        {
            Save();
        }
    }

    private void Save()
    {
        // After a failed write the new value still holds in memory, and the next save that
        // succeeds includes it.
        try
        {
            _files.Write(FileName, JsonSerializer.Serialize(_values, Layout));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The preferences could not be stored: {error.Message}");
        }
    }
}
