namespace Engine;

/// <summary>Something in a template that has to be mended, with the line where it stands.</summary>
public readonly record struct TemplateProblem(int Line, string Text);
