namespace Tables;

/// <summary>What a big number counts; decides how many decimals its text has.</summary>
public enum BigNumberDisplayType
{
    Combat = 0,
    Damage = 1,
    Health = 2,
    Resource = 3,
    Scoreboard = 4,
}
