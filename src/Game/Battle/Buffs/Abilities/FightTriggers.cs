namespace Game;

// Buffs that act when their owner fights. The owner's controller calls them.

public interface IAttackTrigger
{
    void OnAttack(UnitAttributes attacker);
}

public interface IHitTrigger
{
    /// <summary>Higher ones see the hit first.</summary>
    int HandlePriority { get; }

    /// <summary>May change the hit before it lands.</summary>
    void OnHit(UnitAttributes attacker, UnitAttributes target, ref DamageStruct damage);
}

public interface IAOETrigger
{
    void OnAOE(UnitAttributes source, List<UnitAttributes> targets);
}

public interface IKillTrigger
{
    void OnKill(UnitAttributes attacker, UnitAttributes target);
}

public interface IOnDeathTrigger
{
    void OnDeath(UnitAttributes unit);
}
