using System.Numerics;

namespace Game;

/// <summary>Fires shots out of pools, one for each row of the table.</summary>
public sealed class BulletManager : Manager<BulletManager>
{
    /// <param name="target">Is followed where there is one; else the shot goes to the point.</param>
    /// <param name="floats">What the kind of shot takes beside its row.</param>
    public void OpenFire(Vector2 startPos, Vector2 targetPos, int bulletId, UnitAttributes attacker, SceneObject? target = null, float[]? floats = null)
    {
    }

    /// <summary>A shot that its maker keeps and sends off later.</summary>
    public BulletBase? ProductedBullet(Vector2 startPos, int bulletId, UnitAttributes attacker, float[]? floats = null) => null;
}
