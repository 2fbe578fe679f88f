using System.Numerics;

namespace Game;

// What follows from a stage's number alone: its kind, where monsters come in, where ground and map lie.
public sealed partial class GameData
{
    public const int GoldStageID = StageIds.Gold;
    public const int ExpStageID = StageIds.Exp;

    public static readonly int ChallengeStageID = StageIds.Challenge;

    public static readonly Vector2[] EnemyGroundSwapPoints = Row(14, -6.5f, 14.5f);

    public static readonly Vector2[] EnemyAirSwapPoints = [new(-4.5f, 14.5f), new(-0.5f, 14.5f), new(4.5f, 14.5f)];

    public static readonly Vector2[] GoldStageEnemyGroundSwapPoints = Row(22, -10.5f, 12.5f);

    public static readonly Vector2[] ExpStageEnemyGroundSwapPoints = Row(22, -10.5f, 12.5f);

    public static readonly Vector2[] ChallengeStageEnemyGroundSwapPoints = Ring();

    /// <summary>The ground's picture lies around this point of the board's root.</summary>
    private static readonly Vector2 s_defaultBackgroundLocalPosition = new(9, 15);

    /// <summary>Boards wider than the screen, over which the camera follows the hero.</summary>
    public static readonly Dictionary<int, BattleCameraConfig> SpecialCameraConfigs = new()
    {
        [GoldStageID] = new() { Mode = BattleCameraMode.Follow, BoundsSize = new(1040, 1200) },
        [ExpStageID] = new() { Mode = BattleCameraMode.Follow, BoundsSize = new(1040, 1200) },
        [ChallengeStageID] = new() { Mode = BattleCameraMode.Follow, BoundsSize = new(1680, 2400) },
    };

    public static ResourceStageType GetResourceStageType(int stageId) => (ResourceStageType)StageIds.ResourceOf(stageId);

    public static bool IsGoldResourceStage(int stageId) => GetResourceStageType(stageId) == ResourceStageType.Gold;

    public static bool IsExpResourceStage(int stageId) => GetResourceStageType(stageId) == ResourceStageType.Exp;

    public static bool IsRewardStage(int stageId) => GetResourceStageType(stageId) != ResourceStageType.None;

    public static bool IschallengeStage(int stageId) => stageId == ChallengeStageID;

    /// <summary>The stage that is played when a resource stage is entered at a difficulty; other stages have one difficulty.</summary>
    public static int GetResourceBattleStageID(int stageId, int difficulty)
    {
        var type = (int)GetResourceStageType(stageId);
        return type == 0 ? stageId : type + Math.Max(1, difficulty);
    }

    public static int GetSpecialStageTypeId(int stageId) => IsRewardStage(stageId) ? (int)GetResourceStageType(stageId) : stageId;

    /// <summary>Where those on foot come in. Belongs to all, so nobody may change it.</summary>
    public static Vector2[] GetEnemyGroundSwapPoints(int stageId) => GetSpecialStageTypeId(stageId) switch
    {
        GoldStageID => GoldStageEnemyGroundSwapPoints,
        ExpStageID => ExpStageEnemyGroundSwapPoints,
        _ => IschallengeStage(stageId) ? ChallengeStageEnemyGroundSwapPoints : EnemyGroundSwapPoints,
    };

    public static Vector2[] GetEnemyAirSwapPoints(int stageId) => EnemyAirSwapPoints;

    public static Vector2 GetBackgroundLocalPosition(int stageId) => s_defaultBackgroundLocalPosition;

    /// <summary>The boards of reward stages are six cells wider, so they begin further left.</summary>
    public static Vector2 GetMapLocalPosition(int stageId) => IsRewardStage(stageId) ? new Vector2(-3, 0) : Vector2.Zero;

    public static bool TryGetSpecialCameraConfig(int stageId, out BattleCameraConfig? config) =>
        SpecialCameraConfigs.TryGetValue(GetSpecialStageTypeId(stageId), out config);

    /// <summary>Towers of the monsters' side.</summary>
    public static bool TowerIsDebuffTower(TowerType type) => type is TowerType.GroundCapOneSummoner or TowerType.AirUnitSummoner
        or TowerType.GroundRangedSummoner or TowerType.AirMeleeSummoner or TowerType.AttackReducer;

    /// <summary>They can be cleared away, but never come back as a card.</summary>
    public static bool TowerOnlyAllowClear(TowerType type) =>
        TowerIsDebuffTower(type) || type is TowerType.ObstaclesChest or TowerType.ObstaclesChest2;

    private static Vector2[] Row(int count, float left, float y)
    {
        var points = new Vector2[count];
        for (var i = 0; i < count; i++)
        {
            points[i] = new Vector2(left + i, y);
        }
        return points;
    }

    // Eight on each side of a square, clockwise from the upper left corner. Corners belong to both sides.
    private static Vector2[] Ring()
    {
        const float Half = 16.5f;
        float[] along = [-Half, -11.8f, -7.1f, -2.4f, 2.4f, 7.1f, 11.8f, Half];
        List<Vector2> points = [];
        points.AddRange(along.Select(x => new Vector2(x, Half)));
        points.AddRange(along.Select(y => new Vector2(Half, -y)));
        points.AddRange(along.Select(x => new Vector2(-x, -Half)));
        points.AddRange(along.Select(y => new Vector2(-Half, y)));
        return [.. points];
    }
}
