namespace Engine;

/// <summary>
/// Where lines stand in their box. Start and end follow the direction of the text: a text that starts at the left in English starts
/// at the right in Persian. Left and right stay where they are.
/// </summary>
public enum TextAlign { Start, Centre, End, Left, Right }

/// <summary>Where the lines as a whole stand in their box.</summary>
public enum TextPlace { Top, Middle, Bottom }
