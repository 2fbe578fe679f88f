namespace Engine;

/// <summary>Looks at a text before it is laid out. A label has room for one.</summary>
public interface ITextPreprocessor
{
    /// <summary>The text to lay out: the given one, or other characters that stay valid until the next call.</summary>
    ReadOnlySpan<char> PreprocessText(ReadOnlySpan<char> text);
}
