namespace Engine;

/// <summary>Room added to a text, in hundredths of the font's height.</summary>
public record struct TextSpacing(float Character, float Word, float Line, float Paragraph);
