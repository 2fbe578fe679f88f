namespace Tables;

/// <summary>The cell, or the id of a row class, is a value of this enumeration.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Class)]
public sealed class OneOfAttribute(Type values) : Attribute
{
    public Type Values => values;
}
