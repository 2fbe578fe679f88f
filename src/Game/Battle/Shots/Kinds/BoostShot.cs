namespace Game;

/// <summary>What a boost adds to an area hit. It is no area hit for other boosts, or fire would light fire for ever.</summary>
public abstract class BoostShot : BulletBase
{
    protected sealed override void OnAoeHit(List<UnitAttributes> targets)
    {
    }
}
