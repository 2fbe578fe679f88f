using System.Reflection;

namespace Tables;

/// <summary>One column of a row class, read and written by name.</summary>
public abstract class Column(PropertyInfo property)
{
    public string Name => property.Name;

    public Type Type => property.PropertyType;

    /// <summary>The property, with what its attributes say about the cells.</summary>
    public PropertyInfo Property => property;

    public abstract object? Get(CsvDataBase row);

    /// <summary>Fails with <see cref="InvalidCastException"/> on a value of another type.</summary>
    public abstract void Set(CsvDataBase row, object? value);
}
