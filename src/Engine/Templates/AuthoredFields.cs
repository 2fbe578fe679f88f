using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The fields of a type that templates set and copies carry over, base classes first.</summary>
public static class AuthoredFields
{
    private static readonly ConcurrentDictionary<Type, AuthoredField[]> Known = new();

    public static AuthoredField[] Of(Type type) => Known.GetOrAdd(type, Read);

    public static AuthoredField? Find(Type type, string name) =>
        Array.Find(Of(type), field => field.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? Array.Find(Of(type), field => field.Info.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private static AuthoredField[] Read(Type type)
    {
        var fields = new List<AuthoredField>();
        for (var at = type; at is not null && at != typeof(object) && at != typeof(Component); at = at.BaseType)
        {
            var own = at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => !field.IsInitOnly && !field.IsDefined(typeof(RuntimeAttribute))
                    && (field.IsPublic || field.IsDefined(typeof(AuthoredAttribute))))
                .Select(field => new AuthoredField(field));
            fields.InsertRange(0, own);
        }
        return [.. fields];
    }
}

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

/// <summary>Marks a plain class whose fields templates set: a row of a component's list, for example.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AuthoredRecordAttribute : Attribute;
