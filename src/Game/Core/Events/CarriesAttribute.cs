/*
 * Ties the types of an event's arguments to a field, where reflection can read them; the generic
 * forms take one to five types and hand them to the base.
 */
namespace Game;

/// <summary>Says what an event carries. Events without it carry nothing.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class CarriesAttribute(params Type[] types) : Attribute
{
    /// <summary>
    /// In the order in which the type parameters are written.
    /// </summary>
    public Type[] Types => types;
}

public sealed class CarriesAttribute<T>() : CarriesAttribute(typeof(T));

public sealed class CarriesAttribute<T1, T2>() : CarriesAttribute(typeof(T1), typeof(T2));

public sealed class CarriesAttribute<T1, T2, T3>() : CarriesAttribute(typeof(T1), typeof(T2), typeof(T3));

public sealed class CarriesAttribute<T1, T2, T3, T4>() : CarriesAttribute(typeof(T1), typeof(T2), typeof(T3), typeof(T4));

public sealed class CarriesAttribute<T1, T2, T3, T4, T5>()
    : CarriesAttribute(typeof(T1), typeof(T2), typeof(T3), typeof(T4), typeof(T5));
