namespace Engine;

/// <summary>The player's own files: texts by name, read and written whole.</summary>
public interface IFileStore
{
    /// <summary>Null when there is no such file.</summary>
    string? Read(string name);

    /// <summary>After an error or a crash the old text is still there.</summary>
    void Write(string name, string text);

    void Delete(string name);
}
