namespace Engine;

/// <summary>Marks a plain class whose fields templates set: a row of a component's list, for example.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AuthoredRecordAttribute : Attribute;
