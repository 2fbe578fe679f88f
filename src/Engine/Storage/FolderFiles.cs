namespace Engine;

/// <summary>Keeps the player's files in a folder.</summary>
public sealed class FolderFiles : IFileStore
{
    readonly string _folder;
    readonly Lock _writing = new();

    public FolderFiles(string folder)
    {
        _folder = folder;
        Directory.CreateDirectory(folder);
    }

    public string? Read(string name)
    {
        var path = Path.Combine(_folder, name);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    public void Write(string name, string text)
    {
        var path = Path.Combine(_folder, name);
        lock (_writing)
        {
            File.WriteAllText(path + ".new", text);
            File.Move(path + ".new", path, overwrite: true);
        }
    }

    public void Delete(string name) => File.Delete(Path.Combine(_folder, name));
}
