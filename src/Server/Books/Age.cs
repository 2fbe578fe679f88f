namespace Server;

/// <summary>How old a player is, as far as the rules on playing time want to know. All that is kept of his real name.</summary>
internal enum Age
{
    Unknown = 1,
    Child = 2,
    Teenager = 3,
    GrownUp = 4,
}
