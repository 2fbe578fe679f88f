namespace Tables;

/// <summary>The places {0}, {1} ... of the text are filled from these columns of the same row.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class FilledWithAttribute(params string[] columns) : Attribute
{
    public IReadOnlyList<string> Columns => columns;
}
