namespace Tables;

/// <summary>The cell, or the id of a row class, names rows of another table. 0 names none.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Class)]
public sealed class RowOfAttribute(Type table) : Attribute
{
    public Type Table => table;

    /// <summary>Only the first number of a list is an id; a count and the like follow.</summary>
    public bool Entries { get; init; }
}
