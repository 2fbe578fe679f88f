using System.Collections.Concurrent;

namespace Engine;

/// <summary>Forgets everything at the end of the run: for tests and tools.</summary>
public sealed class MemoryFiles : IFileStore
{
    readonly ConcurrentDictionary<string, string> _texts = new();

    public string? Read(string name) => _texts.GetValueOrDefault(name);

    public void Write(string name, string text) => _texts[name] = text;

    public void Delete(string name) => _texts.TryRemove(name, out _);
}
