namespace Game;

/// <summary>
/// How far a tower reaches along its column and its row, in cells beyond its own. Null where it does not strike that way at all; towers
/// that strike around themselves have neither.
/// </summary>
public readonly record struct LineReach((float Up, float Down)? Column, (float Left, float Right)? Row)
{
    /// <summary>Beyond every screen.</summary>
    private const float Endless = 50;

    /// <summary>Whether it changes as the card moves.</summary>
    public static bool DependsOnPlace(TowerType type) => type is TowerType.Cross or TowerType.ElectricGrid;

    /// <summary>Of a card that is held over the field.</summary>
    public static LineReach Of(TowerCard card, TowerPlace place)
    {
        var (width, height) = card.Size;
        switch (card.Type)
        {
            case TowerType.Cross when TileMapHelper.Instance.TryGetBuildAreaBounds(out var min, out var max):
                var (x, y) = TileMapHelper.Instance.WorldPositionToGridIndex(place.BuildPoint);
                return new LineReach((Math.Max(0, max.Y - (y + height - 1)), Math.Max(0, y - min.Y)),
                    (Math.Max(0, x - min.X), Math.Max(0, max.X - (x + width - 1))));
            case TowerType.ElectricGrid:
                var links = TowerElectricGrid.GetConnectPreview(place.Centre);
                return new LineReach(Links(links.Up, links.Down, height), Links(links.Left, links.Right, width));
            default:
                return Of(card.Row, TowerManager.Instance.CreateDefaultUnit(card.Row).ProjectileRange);
        }
    }

    /// <summary>Of a tower, wherever it stands.</summary>
    /// <param name="moreRange">What its boosts have added.</param>
    public static LineReach Of(CsvTower row, float moreRange)
    {
        var first = CsvConfigManager.GetConfig(row.TowerType, 1) ?? row;
        var length = 2 * first.AttackRange + moreRange;
        return (TowerType)row.TowerType switch
        {
            TowerType.SpikeWall => new LineReach(Both(length - row.Size.Y), Both(length - row.Size.X)),
            TowerType.Flamethrowing => new LineReach(null, Both(length - row.Size.X)),
            TowerType.ElectrifiedWall => OnlyUp(first.AttackRange - first.Size.Y / 2 + moreRange),
            TowerType.Billow => OnlyUp(Endless),
            TowerType.Cross => new LineReach((Endless, Endless), (Endless, Endless)),
            _ => default,
        };

        // Its own cells are not in reach.
        LineReach OnlyUp(float cells) => new((cells, -row.Size.Y), null);
    }

    private static (float, float) Both(float length) => (Math.Max(0, length / 2), Math.Max(0, length / 2));

    // From middle to middle.
    private static (float, float)? Links(float one, float other, float size) =>
        one + other > 0 ? (Math.Max(0, one - size), Math.Max(0, other - size)) : null;
}
