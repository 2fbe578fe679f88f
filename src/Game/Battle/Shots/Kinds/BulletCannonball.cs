namespace Game;

/// <summary>Strikes the place it was aimed at, once, whatever has become of the target.</summary>
public class BulletCannonball : BulletBase
{
    protected override void BulletDotMove() => AttackAoe(OverlapAoe());
}
