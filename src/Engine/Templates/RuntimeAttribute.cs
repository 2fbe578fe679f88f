namespace Engine;

/// <summary>Marks a public field that is state of the running game: templates cannot set it and copies start without it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RuntimeAttribute : Attribute;
