namespace Tables;

/// <summary>The places {0}, {1} ... of the text are filled from this list of the same row.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class FilledWithAttribute(string column) : Attribute
{
    public string Column => column;
}
