using System.Collections;
using System.Reflection;

namespace Engine;

/// <summary>One field with the name that templates use for it.</summary>
public sealed class AuthoredField(FieldInfo info)
{
    public FieldInfo Info { get; } = info;

    public Type Type { get; } = info.FieldType;

    public string Name { get; } = info.Name.StartsWith("m_", StringComparison.Ordinal) ? info.Name[2..] : info.Name.TrimStart('_');

    /// <summary>The element type of an array or list, else null.</summary>
    public Type? Element { get; } = ElementOf(info.FieldType);

    /// <summary>True where a copy has to look inside: references into the template, lists and records.</summary>
    public bool HoldsMore { get; } = NeedsCopy(info.FieldType);

    public static bool IsReference(Type type) => type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type);

    /// <summary>A plain class of authored fields, such as a row of a list or a <see cref="Call"/>.</summary>
    public static bool IsRecord(Type type) => type.IsClass && type.IsDefined(typeof(AuthoredRecordAttribute));

    private static bool NeedsCopy(Type type) => IsReference(type) || IsRecord(type) || ElementOf(type) is not null;

    private static Type? ElementOf(Type type)
    {
        if (type.IsArray)
        {
            return type.GetElementType();
        }
        return typeof(IList).IsAssignableFrom(type) && type.IsGenericType ? type.GetGenericArguments()[0] : null;
    }
}
