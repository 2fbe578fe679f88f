using System.Numerics;

namespace Game;

/// <summary>Shows a monster's attack and says when it hits.</summary>
public interface IMonsterAttackEffect
{
    /// <returns>True when it takes charge; then it calls <paramref name="onHit"/> once, when the blow lands.</returns>
    bool TryPlayAttack(MonsterBase monster, Vector2 targetPosition, bool isRanged, Action? onHit);

    void ResetAttackEffect();
}
