/*
 * Maps the plain class name of each concrete, non-generic component to its type, filled one
 * assembly at a time; the lock on Types guards both collections.
 */
using System.Reflection;

namespace Engine;

/// <summary>The component classes that templates can name. Each project with components of its own registers itself once.</summary>
public static class ComponentTypes
{
    private static readonly Dictionary<string, Type> Types = [];
    private static readonly HashSet<Assembly> Known = [];

    /// <summary>
    /// Runs before the first use of the class, so the engine's own components are there without a
    /// call.
    /// </summary>
    static ComponentTypes() => Register(typeof(Component).Assembly);

    public static void Register(Assembly assembly)
    {
        lock (Types)
        {
            // Registering an assembly again ends here; otherwise its own types would be reported
            // as duplicates.
            if (!Known.Add(assembly))
            {
                return;
            }
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || !typeof(Component).IsAssignableFrom(type) || type.IsGenericType)
                {
                    continue;
                }
                // The namespace is not part of the key, so equal class names clash even across
                // assemblies.
                if (!Types.TryAdd(type.Name, type))
                {
                    throw new InvalidOperationException($"Two components are named {type.Name}: {Types[type.Name]} and {type}.");
                }
            }
        }
    }

    public static Type? Find(string name)
    {
        lock (Types)
        {
            return Types.GetValueOrDefault(name);
        }
    }
}
