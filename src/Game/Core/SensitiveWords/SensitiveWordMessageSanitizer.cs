/*
 * Walks through an object graph by reflection and hands each string it reaches to
 * SensitiveWordFilter. Dictionaries and lists are gone through by entry, other objects by their
 * public fields and properties, and each result is written back where it was read. One visited set
 * goes along the whole walk.
 */
using System.Collections;
using System.Reflection;

namespace Game;

/// <summary>Masks every text of a message that holds a listed word.</summary>
public static class SensitiveWordMessageSanitizer
{
    // Addresses of servers stay usable whatever they spell.
    private static readonly HashSet<string> SkipMemberNames = new(StringComparer.OrdinalIgnoreCase)
    {
        "server_url", "serverUrl", "server_ip", "serverIp", "url", "uri", "host", "endpoint",
    };

    /// <summary>Changes the message in place and returns it.</summary>
    public static object? Sanitize(object? message) => Sanitize(message, new HashSet<object>(ReferenceEqualityComparer.Instance));

    private static object? Sanitize(object? value, HashSet<object> visited)
    {
        switch (value)
        {
            case null:
                return null;
            case string text:
                return SensitiveWordFilter.Instance.MaskIfSensitive(text);
        }
        var type = value.GetType();
        // Objects are compared by reference and entered once, so a child pointing back to its
        // parent ends the walk instead of looping. Boxed structs are not recorded, since each read
        // boxes a new copy.
        if (type.IsPrimitive || type.IsEnum || (!type.IsValueType && !visited.Add(value)))
        {
            return value;
        }
        switch (value)
        {
            case IDictionary map:
                // The keys are copied first, because writing to a map while enumerating it can
                // throw. Only values are masked; keys stay as they are.
                foreach (var key in map.Keys.Cast<object>().ToList())
                {
                    map[key] = Sanitize(map[key], visited);
                }
                break;
            case IList list:
                for (var i = 0; i < list.Count; i++)
                {
                    list[i] = Sanitize(list[i], visited);
                }
                break;
            default:
                SanitizeMembers(value, type, visited);
                break;
        }
        // The caller must store this: a struct was changed in its box, not in its owner.
        return value;
    }

    private static void SanitizeMembers(object value, Type type, HashSet<object> visited)
    {
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            // A skipped name leaves out everything beneath that member too.
            if (!field.IsInitOnly && !SkipMemberNames.Contains(field.Name))
            {
                field.SetValue(value, Sanitize(field.GetValue(value), visited));
            }
        }
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            // Indexers are left out, as they cannot be read without arguments.
            var isOpen = property.CanRead && property.CanWrite && property.GetIndexParameters().Length == 0;
            if (isOpen && !SkipMemberNames.Contains(property.Name))
            {
                property.SetValue(value, Sanitize(property.GetValue(value), visited));
            }
        }
    }
}
