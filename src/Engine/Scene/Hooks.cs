/*
 * Finds by reflection which hooks a component class or its bases override, and caches the answer
 * per type as flags for Component.Has.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The hooks of components. Each is called only for classes that override it.</summary>
[Flags]
internal enum Hooks : byte
{
    Created = 1,
    Enabled = 2,
    Started = 4,
    Update = 8,
    LateUpdate = 16,
    Disabled = 32,
    OnDestroyed = 64,
}

internal static class OverriddenHooks
{
    private static readonly ConcurrentDictionary<Type, Hooks> Known = new();

    public static Hooks Of(Type type) => Known.GetOrAdd(type, static type =>
    {
        Hooks overridden = default;
        foreach (var hook in Enum.GetValues<Hooks>())
        {
            // Found by the enum member's name, so it must match the method's name in Component.
            var method = type.GetMethod(hook.ToString(), BindingFlags.Instance | BindingFlags.NonPublic, Type.EmptyTypes)!;
            // A class overriding just Update and Disabled gets 8 | 32 = 40.
            overridden |= method.DeclaringType == typeof(Component) ? default : hook;
        }
        return overridden;
    });
}
