/*
 * Shoots as its base class does, but picks targets at random, whatever aim is authored.
 */
namespace Game;

/// <summary>Bombs anybody in range.</summary>
public sealed class TowerCannon : ShootingTower
{
    protected override void GetTargetsFromBuffer(ReadOnlySpan<Collider> buffer, int maxCount, List<MonsterBase> targets) =>
        TargetSelector.SelectRandom(buffer, maxCount, targets);
}
