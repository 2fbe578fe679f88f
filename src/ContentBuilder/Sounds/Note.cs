namespace ContentBuilder;

/// <summary>A note of a song as it is played.</summary>
/// <param name="Pitch">Null for what has a pitch of its own, such as drums.</param>
/// <param name="Start">Seconds.</param>
/// <param name="Length">Seconds.</param>
/// <param name="Force">1 is as hard as on the first beat of a bar.</param>
/// <param name="Eighth">Its place in the part.</param>
/// <param name="Eighths">Its length.</param>
internal sealed record Note(string Player, SongPart Part, float Eighth, float Eighths, int? Pitch, float Start, float Length, float Force);
