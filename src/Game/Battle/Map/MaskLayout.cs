using System.Numerics;

namespace Game;

/// <summary>What the building mask of a kind of stage covers, in interface units from its own lower left corner; a cell has 40 of them.</summary>
/// <param name="HoleOrigin">Nothing is darkened there, and the cells are drawn.</param>
/// <param name="GridOrigin">A point where lines cross.</param>
/// <param name="GridCutout">Without lines.</param>
public readonly record struct MaskLayout(
    Vector2 TextureSize, Colour BackgroundColor, Vector2 HoleOrigin, Vector2 HoleSize, Vector2 GridOrigin, Rect GridCutout = default)
{
    public const float GridCellSize = Sprite.UnitsPerCell;
    public const float GridLineWidth = 4;

    public static readonly Colour GridColor = new(20 / 255f, 70 / 255f, 101 / 255f, 133 / 255f);

    private static readonly MaskLayout s_normalStage = new(new(720, 1720), GridColor, new(80, 500), new(560, 720), new(0, 20));
    private static readonly MaskLayout s_rewardStage = new(new(1044, 1720), GridColor, new(82, 460), new(880, 720), new(2, 20));
    private static readonly MaskLayout s_challengeStage =
        new(new(1044, 1044), GridColor.WithAlpha(0), Vector2.Zero, new(1044, 1044), new(2, 2), new Rect(444, 444, 156, 156));

    public static MaskLayout Of(int stage) =>
        GameData.IsGoldResourceStage(stage) || GameData.IsExpResourceStage(stage) ? s_rewardStage
        : stage == GameData.ChallengeStageID ? s_challengeStage
        : s_normalStage;
}
