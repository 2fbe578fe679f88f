using System.Text;

namespace Engine;

/// <summary>Keeps the player's files in a folder that only the player's own account can read.</summary>
public sealed class FolderFiles : IFileStore
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private readonly string _folder;
    private readonly Lock _writing = new();

    public FolderFiles(string folder)
    {
        _folder = folder;
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(folder);
        }
        else
        {
            Directory.CreateDirectory(folder, OwnerOnly | UnixFileMode.UserExecute);
        }
    }

    public string? Read(string name)
    {
        var path = Path.Combine(_folder, name);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    public void Write(string name, string text) => WriteBytes(name, Encoding.UTF8.GetBytes(text));

    public byte[]? ReadBytes(string name)
    {
        var path = Path.Combine(_folder, name);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    public void WriteBytes(string name, byte[] data)
    {
        var path = Path.Combine(_folder, name);
        var fresh = path + ".new";
        lock (_writing)
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                WriteToDisk(fresh, data);
                File.Move(fresh, path, overwrite: true);
            }
            catch
            {
                // On a full disk the half of a file would only take the room that is missing.
                File.Delete(fresh);
                throw;
            }
        }
    }

    public void Rename(string name, string newName) => File.Move(Path.Combine(_folder, name), Path.Combine(_folder, newName));

    public void Delete(string name) => File.Delete(Path.Combine(_folder, name));

    private static void WriteToDisk(string path, byte[] data)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = OwnerOnly;
        }
        using var file = new FileStream(path, options);
        file.Write(data);
        // Without this a power cut after the move can leave the new name with nothing in it.
        file.Flush(flushToDisk: true);
    }
}
