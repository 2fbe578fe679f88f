namespace Tables;

/// <summary>A table as it comes from a file or an asset pack, not yet read.</summary>
public readonly record struct TableText(string Name, string Text)
{
    /// <summary>All tables of a folder, in the order of their names.</summary>
    public static IEnumerable<TableText> InFolder(string folder) =>
        Directory.EnumerateFiles(folder, "*.csv")
            .Order(StringComparer.Ordinal)
            .Select(file => new TableText(Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)));
}
