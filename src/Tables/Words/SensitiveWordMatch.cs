namespace Tables;

/// <summary>A listed word found in a text, with the places of its first and its last character.</summary>
public readonly record struct SensitiveWordMatch(string? Word, int StartIndex, int EndIndex);
