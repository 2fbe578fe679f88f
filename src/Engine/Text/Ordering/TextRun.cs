namespace Engine;

/// <summary>Neighbouring characters of one level.</summary>
record struct TextRun(int First, int End, byte Level);
