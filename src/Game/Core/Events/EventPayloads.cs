/*
 * Checks the arguments of an event against one table, built by reflection when the class is first
 * used. CheckSent compares the boxed values of a send, CheckHandler the generic arguments of a
 * handler's delegate type. Both throw ArgumentException on a mismatch and let a name without an
 * entry pass.
 */
using System.Reflection;
using MessageStruct;

namespace Game;

/// <summary>Holds senders and handlers of events to what <see cref="EventName"/> says they carry.</summary>
internal static class EventPayloads
{
    /// <summary>
    /// Names may share a value, as Msg_PassStage and Msg_StageSettle do with 1021. Grouping by
    /// value keeps ToDictionary from throwing on the repeated key, and one field's types then stand
    /// for the whole group.
    /// </summary>
    private static readonly Dictionary<EventName, Type[]> _declared = typeof(EventName)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .GroupBy(field => (EventName)field.GetRawConstantValue()!)
        .ToDictionary(fields => fields.Key, fields => fields.Select(TypesOf).First());

    public static void CheckSent(EventName name, params object?[] values)
    {
        // The lengths are compared first because Zip stops at the shorter side and would let a
        // surplus argument through.
        if (_declared.TryGetValue(name, out var types) && !(types.Length == values.Length && types.Zip(values, Fits).All(fits => fits)))
        {
            var sent = string.Join(", ", values.Select(value => value?.GetType().Name ?? "null"));
            throw new ArgumentException($"{name} carries ({Describe(types)}), not ({sent})");
        }
    }

    public static void CheckHandler(EventName name, Type signature)
    {
        var taken = signature.GetGenericArguments();
        if (_declared.TryGetValue(name, out var types) && !(types.Length == taken.Length && types.Zip(taken, IsTaken).All(fits => fits)))
        {
            throw new ArgumentException($"{name} carries ({Describe(types)}), which no handler of ({Describe(taken)}) takes");
        }
    }

    private static bool Fits(Type type, object? value) => value is null ? !type.IsValueType : type.IsInstanceOfType(value);

    // What is declared as object may be of a type that only its senders and handlers know.
    private static bool IsTaken(Type type, Type wanted) => type == typeof(object) || wanted.IsAssignableFrom(type);

    /// <summary>
    /// The attribute wins; without it the enum value is looked up as a message id, and no record
    /// found means no arguments.
    /// </summary>
    private static Type[] TypesOf(FieldInfo field)
    {
        if (field.GetCustomAttribute<CarriesAttribute>() is { } carries)
        {
            return carries.Types;
        }
        return MessageCatalogue.Reply((int)field.GetRawConstantValue()!) is { } record ? [record] : [];
    }

    private static string Describe(Type[] types) => string.Join(", ", types.Select(type => type.Name));
}
