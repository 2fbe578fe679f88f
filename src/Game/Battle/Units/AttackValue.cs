namespace Game;

/// <summary>An attack and what it is made of.</summary>
/// <param name="Points">Its own and those of buffs.</param>
/// <param name="Modifier">The product of all groups of bonuses.</param>
/// <param name="Factor">Grows with the account and some buffs.</param>
/// <param name="Reducer">What this unit or this one attack counts less.</param>
public readonly record struct AttackValue(BigNumber Points, float Modifier, float Factor, float Reducer)
{
    public BigNumber Final => (Points * Modifier * Factor * Reducer).RoundNormal();

    public double Raw => Points.ToDoubleClamped() * Modifier * Factor * Reducer;
}
