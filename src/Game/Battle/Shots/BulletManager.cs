using System.Numerics;

namespace Game;

/// <summary>
/// Fires everything that flies, bursts or burns. The row of a shot names its template, and that carries the kind: who fires never
/// needs to know it.
/// </summary>
public sealed class BulletManager : Manager<BulletManager>
{
    private const int CopiesAtStart = 5;

    /// <summary>They are made in the middle of a fight.</summary>
    private const int MostCopiesAtOnce = 8;

    private readonly Dictionary<int, ObjectPool<BulletBase>> m_pools = [];

    // Copies made so far. They keep their names, since a new one for each shot would cost memory.
    private int m_index;

    /// <summary>Shots of this battle so far.</summary>
    public int FiredCount { get; private set; }

    public override void Init()
    {
        base.Init();
        (m_index, FiredCount) = (0, 0);
    }

    public override void Destroy()
    {
        base.Destroy();
        foreach (var pool in m_pools.Values)
        {
            pool.ClearPool();
        }
        m_pools.Clear();
        (m_index, FiredCount) = (0, 0);
    }

    /// <param name="target">Is followed where there is one; else the shot goes to the point.</param>
    /// <param name="floats">What the kind of shot takes beside its row.</param>
    public void OpenFire(Vector2 startPos, Vector2 targetPos, int bulletId, UnitAttributes attacker, SceneObject? target = null, ReadOnlySpan<float> floats = default) =>
        ProductedBullet(startPos, bulletId, attacker, floats)?.SetTarget(target, targetPos);

    /// <summary>A shot that its maker keeps and sends off later. There is none when its row or template is missing.</summary>
    public BulletBase? ProductedBullet(Vector2 startPos, int bulletId, UnitAttributes attacker, ReadOnlySpan<float> floats = default)
    {
        PreloadBullet(bulletId);
        if (GetBulletPool(bulletId) is not { } pool)
        {
            return null;
        }
        var bullet = pool.GetObject();
        FiredCount++;
        bullet.Init(bulletId, attacker, startPos, floats);
        bullet.LockAttackPolicy();
        return bullet;
    }

    /// <summary>All copies of a shot; null before the first one and without its row or template.</summary>
    public ObjectPool<BulletBase>? GetBulletPool(int bulletId) => m_pools.GetValueOrDefault(bulletId);

    /// <summary>Makes the first copies, so that the first shot need not.</summary>
    public void PreloadBullet(int bulletId)
    {
        if (!m_pools.ContainsKey(bulletId))
        {
            MakePool(bulletId);
        }
    }

    private void MakePool(int bulletId)
    {
        if (CsvConfigManager.GetConfig<CsvBullet>(bulletId) is not { } row)
        {
            ZyLog.LogError(LogModule.Battle, $"bullet config not found bulletId={bulletId}");
            return;
        }
        if (AssetBundleManager.Instance.LoadLocalAsset<Template>(AssetBundleName.Battle, row.PrefabName) is not { } template)
        {
            return;
        }
        ObjectPool<BulletBase> pool = null!;
        pool = new(template.Prototype, Object, CopiesAtStart, copy =>
        {
            var bullet = copy.Get<BulletBase>()!;
            copy.Name = $"bullet_{bulletId}_{m_index++}";
            bullet.GiveBack = () => pool.ReturnObject(bullet);
            return bullet;
        })
        { MostAtOnce = MostCopiesAtOnce };
        m_pools.Add(bulletId, pool);
    }
}
