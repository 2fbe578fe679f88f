namespace Game;

/// <summary>What a hint says, and for how many seconds.</summary>
public sealed record GuideToastDisplayConfig(string content, float liveTime = 1.5f);
