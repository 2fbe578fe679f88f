/*
 * Holds each file as bytes in a concurrent dictionary and passes text through UTF-8 both ways, so
 * text and byte access share one content.
 */
using System.Collections.Concurrent;
using System.Text;

namespace Engine;

/// <summary>Forgets everything at the end of the run: for tests and tools.</summary>
public sealed class MemoryFiles : IFileStore
{
    private readonly ConcurrentDictionary<string, byte[]> _files = new();

    public string? Read(string name) => ReadBytes(name) is { } data ? Encoding.UTF8.GetString(data) : null;

    public void Write(string name, string text) => WriteBytes(name, Encoding.UTF8.GetBytes(text));

    public byte[]? ReadBytes(string name) => _files.GetValueOrDefault(name);

    /// <summary>
    /// The array itself is kept, and ReadBytes hands out the same one, so neither side may change
    /// it afterwards.
    /// </summary>
    public void WriteBytes(string name, byte[] data) => _files[name] = data;

    public void Rename(string name, string newName)
    {
        if (_files.TryRemove(name, out var data))
        {
            _files[newName] = data;
        }
    }

    public void Delete(string name) => _files.TryRemove(name, out _);
}
