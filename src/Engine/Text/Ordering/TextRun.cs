namespace Engine;

/// <summary>Neighbouring characters of one level.</summary>
internal record struct TextRun(int First, int End, byte Level);
