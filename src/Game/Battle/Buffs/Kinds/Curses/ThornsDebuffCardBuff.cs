using System.Numerics;

namespace Game;

/// <summary>Thorns fall from the sky until the battle ends. Each card played adds a shower with its own beat.</summary>
public sealed class ThornsDebuffCardBuff : BuffBase
{
    private const int BulletId = 42;

    private readonly List<DropSource> m_sources = [];

    /// <param name="interval">Seconds from one thorn to the next.</param>
    /// <param name="damagePercent">Percent of the hero's health that one takes.</param>
    public ThornsDebuffCardBuff(float interval, float damagePercent) : base("", BuffTargetType.Passive, [])
    {
        if (interval > 0 && damagePercent > 0)
        {
            m_sources.Add(new DropSource(interval, NormalizePercent(damagePercent)));
        }
    }

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    public override bool Merge(BuffBase other)
    {
        if (other is not ThornsDebuffCardBuff more)
        {
            return false;
        }
        m_sources.AddRange(more.m_sources);
        return true;
    }

    public override void Update(float deltaTime)
    {
        if (deltaTime <= 0)
        {
            return;
        }
        foreach (var source in m_sources)
        {
            source.TimeUntilDrop -= deltaTime;
            while (source.TimeUntilDrop <= 0)
            {
                SpawnThorns(source.DamageRatio);
                source.TimeUntilDrop += source.Interval;
            }
        }
    }

    // Anywhere above the places for towers, down to below the map.
    private static void SpawnThorns(float damageRatio)
    {
        var map = TileMapHelper.Instance;
        if (RoleManager.Peek?.m_unit is not { } hero
            || !map.TryGetBattleWorldBounds(out var world, out _, out var cellHeight)
            || !map.TryGetBuildAreaBounds(out var min, out var max))
        {
            return;
        }
        var x = Chance.Rules.Between(map.GridIndexToWorldCenter(min).X, map.GridIndexToWorldCenter(max).X);
        BulletManager.Instance.OpenFire(new Vector2(x, world.Max.Y), new Vector2(x, world.Y - 2 * cellHeight), BulletId, hero, floats: [damageRatio]);
    }

    private sealed record DropSource(float Interval, float DamageRatio)
    {
        public float TimeUntilDrop { get; set; } = Interval;
    }
}
