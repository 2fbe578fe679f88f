using System.Numerics;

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

    public static LineReach Of(TowerCard card, TowerPlace place)
    {
        var first = CsvConfigManager.GetConfig((int)card.Type, 1) ?? card.Row;
        var (width, height) = card.Size;
        switch (card.Type)
        {
            case TowerType.SpikeWall:
                return new LineReach(Both(Length() - height), Both(Length() - width));
            case TowerType.Flamethrowing:
                return new LineReach(null, Both(Length() - width));
            case TowerType.ElectrifiedWall:
                return new LineReach((first.AttackRange - first.Size.Y / 2 + MoreRange(), 0), null);
            case TowerType.Billow:
                return new LineReach((Endless, 0), null);
            case TowerType.Cross when TileMapHelper.Instance.TryGetBuildAreaBounds(out var min, out var max):
                var (x, y) = TileMapHelper.Instance.WorldPositionToGridIndex(place.BuildPoint);
                return new LineReach((Math.Max(0, max.Y - (y + height - 1)), Math.Max(0, y - min.Y)),
                    (Math.Max(0, x - min.X), Math.Max(0, max.X - (x + width - 1))));
            case TowerType.ElectricGrid:
                var links = TowerElectricGrid.GetConnectPreview(place.Centre);
                return new LineReach(Links(links.Up, links.Down, height), Links(links.Left, links.Right, width));
            default:
                return default;
        }

        float MoreRange() => TowerManager.Instance.CreateDefaultUnit(card.Row).ProjectileRange;

        float Length() => 2 * first.AttackRange + MoreRange();
    }

    private static (float, float) Both(float length) => (Math.Max(0, length / 2), Math.Max(0, length / 2));

    // From middle to middle.
    private static (float, float)? Links(float one, float other, float size) =>
        one + other > 0 ? (Math.Max(0, one - size), Math.Max(0, other - size)) : null;
}
