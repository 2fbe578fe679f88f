namespace Server;

/// <summary>A letter that each player gets once.</summary>
/// <param name="Days">Comes on the player's day with this number at the earliest.</param>
/// <param name="Stages">And after as many stages of the way.</param>
/// <param name="Gift">Entries of item, count and rarity.</param>
internal sealed record Letter(string Name, int Days, int Stages, int[][] Gift);
