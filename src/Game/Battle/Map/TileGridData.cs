namespace Game;

/// <summary>What a letter of a drawn map means: how its cells begin.</summary>
[AuthoredRecord]
public sealed class TileGridData
{
    [Authored] private string m_letter = "";

    public GridType GridType;

    /// <summary>The row of CsvTower that stands here from the beginning, for <see cref="GridType.InstantiatedObstacle"/>.</summary>
    public int value1;

    public char Letter => m_letter[0];
}
