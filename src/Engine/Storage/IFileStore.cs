namespace Engine;

/// <summary>The player's own files by name, read and written whole.</summary>
public interface IFileStore
{
    /// <summary>Null when there is no such file.</summary>
    string? Read(string name);

    /// <summary>After an error or a crash the old text is still there.</summary>
    void Write(string name, string text);

    /// <summary>Null when there is no such file.</summary>
    byte[]? ReadBytes(string name);

    /// <summary>The name may begin with a folder. As safe as <see cref="Write"/>.</summary>
    void WriteBytes(string name, byte[] data);

    /// <summary>Nothing may have the new name yet.</summary>
    void Rename(string name, string newName);

    void Delete(string name);
}
