namespace Tables;

/// <summary>The cell, or the id of a row class, names rows of another table. 0 and an empty cell name none.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Class)]
public sealed class RowOfAttribute(Type table) : Attribute
{
    public Type Table => table;

    /// <summary>The column of the other table that holds the name.</summary>
    public string Key { get; init; } = nameof(CsvDataBase.ID);

    /// <summary>Only the first number of a list is a name; a count and the like follow.</summary>
    public bool Entries { get; init; }
}
