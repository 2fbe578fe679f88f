using System.Collections;
using System.Reflection;
using Engine;
using Game;

namespace Playthrough.Tests;

/// <summary>
/// What the services of the game remember and wait for at this moment: switches, names, lists with something in them, callbacks, routines. Numbers
/// are left out, since most are times and counts that mean nothing without the rest.
/// </summary>
internal static class ServiceMemory
{
    private const int Depth = 3;

    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Assembly _game = typeof(LoginManager).Assembly;

    /// <returns>Lines such as "ShopManager.canGetTreasure". Only what differs from a new service has one.</returns>
    public static HashSet<string> Describe(World world)
    {
        HashSet<string> lines = [];
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        foreach (var type in _game.GetTypes().Where(static type => !type.ContainsGenericParameters && !type.Name.Contains('<')))
        {
            var instance = type.GetProperty("Instance", BindingFlags.Static | BindingFlags.Public | BindingFlags.FlattenHierarchy);
            if (instance?.PropertyType != type)
            {
                continue;
            }
            // Components that nobody needed yet must not come into being here.
            var service = type.IsSubclassOf(typeof(Component)) ? world.FindAll<Component>().Find(type.IsInstanceOfType) : instance.GetValue(null);
            if (service != null)
            {
                AddFields(type.Name, service, Depth);
            }
        }
        return lines;

        void AddFields(string path, object owner, int depth)
        {
            for (var type = owner.GetType(); seen.Add((owner, type)) && type?.Assembly == _game; type = type.BaseType)
            {
                foreach (var field in type.GetFields(Own).Where(static field => !field.IsLiteral))
                {
                    Add($"{path}.{field.Name}", field.GetValue(owner), depth);
                }
            }
        }

        void Add(string path, object? value, int depth)
        {
            switch (value)
            {
                case true:
                    lines.Add(path);
                    break;
                case string { Length: > 0 }:
                case Enum when Convert.ToInt64(value) != 0:
                    lines.Add($"{path} = {value}");
                    break;
                case Routine { IsRunning: true } or Delegate or ICollection { Count: > 0 }:
                    lines.Add($"{path} holds something");
                    break;
                case not (null or string or ICollection or Routine or Component or SceneObject) when depth > 0 && value.GetType().Assembly == _game:
                    AddFields(path, value, depth - 1);
                    break;
            }
        }
    }
}
