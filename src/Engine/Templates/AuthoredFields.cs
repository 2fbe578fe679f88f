/*
 * Finds by reflection which instance fields of a type are authored, and keeps the resulting array
 * for each type, so that later lookups and copies skip the reflection.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The fields of a type that templates set and copies carry over, base classes first.</summary>
public static class AuthoredFields
{
    private static readonly ConcurrentDictionary<Type, AuthoredField[]> Known = new();

    public static AuthoredField[] Of(Type type) => Known.GetOrAdd(type, Read);

    /// <summary>
    /// The trimmed names of all fields are tried before the declared ones: "speed" finds _speed in
    /// the first pass, "_speed" only in the second.
    /// </summary>
    public static AuthoredField? Find(Type type, string name) =>
        Array.Find(Of(type), field => field.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? Array.Find(Of(type), field => field.Info.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    private static AuthoredField[] Read(Type type)
    {
        var fields = new List<AuthoredField>();
        // Stops below Component, whose own fields are therefore never set or copied this way.
        for (var at = type; at is not null && at != typeof(object) && at != typeof(Component); at = at.BaseType)
        {
            var own = at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => !field.IsInitOnly && !field.IsDefined(typeof(RuntimeAttribute))
                    && (field.IsPublic || field.IsDefined(typeof(AuthoredAttribute))))
                .Select(field => new AuthoredField(field));
            // The walk goes upwards, so each base class is put in front of what was found before.
            fields.InsertRange(0, own);
        }
        return [.. fields];
    }
}
