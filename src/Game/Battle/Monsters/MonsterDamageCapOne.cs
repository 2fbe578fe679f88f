namespace Game;

/// <summary>A monster with a hard shell: every single hit takes exactly 1, whatever its strength.</summary>
public sealed class MonsterDamageCapOne : MonsterBase
{
    public override void TakeDamage(UnitAttributes? attacker, DamageStruct damage) => TakeOne(attacker, damage);
}
