namespace Engine;

/// <summary>
/// Marks a field that templates set and copies carry over. Public fields are authored without it. Templates name the field
/// without its "m_" or "_" and without regard to case.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AuthoredAttribute : Attribute;
