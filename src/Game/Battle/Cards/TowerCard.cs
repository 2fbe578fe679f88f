namespace Game;

/// <summary>Towers of one kind and level, still to be built.</summary>
public sealed class TowerCard(int towerID, CsvTower row, HandCardGroup group, int cardID) : HandCard(group, cardID)
{
    public int TowerID { get; } = towerID;

    public CsvTower Row { get; } = row;

    public TowerType Type => (TowerType)Row.TowerType;

    public int Level => Row.Level;

    /// <summary>In cells.</summary>
    public (int X, int Y) Size { get; } = ((int)MathF.Round(row.Size.X), (int)MathF.Round(row.Size.Y));
}
