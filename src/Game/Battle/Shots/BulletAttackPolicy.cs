namespace Game;

/// <summary>Whom a shot hits, as its row says.</summary>
/// <param name="SplashOnDirectHit">A hit also splashes those who stand near.</param>
public readonly record struct BulletAttackPolicy(BulletAttackShape Shape, BulletDamageDistribution Distribution, bool SplashOnDirectHit)
{
    public static BulletAttackPolicy FromConfig(CsvBullet? row) =>
        new(Read<BulletAttackShape>(row?.AttackShape), Read<BulletDamageDistribution>(row?.DamageDistribution), false);

    // An empty or unknown name is the first member.
    private static T Read<T>(string? name) where T : struct, Enum => Enum.TryParse<T>(name, ignoreCase: true, out var member) ? member : default;
}
