namespace Engine;

/// <summary>Something in a template that has to be mended, with the place where it stands.</summary>
public readonly record struct TemplateProblem(TemplateSource Where, string Text);
