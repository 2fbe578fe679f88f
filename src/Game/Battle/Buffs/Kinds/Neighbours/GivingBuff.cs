namespace Game;

/// <summary>Gives others a T. What it gave carries its own runtime id as the source.</summary>
public abstract class GivingBuff<T>(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats), IGiver
    where T : BuffBase, IBuffFactory<T>, new()
{
    private static readonly T s_factory = new();

    public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

    /// <summary>How the gifts count beside other bonuses.</summary>
    protected virtual ModifierSourceGroup GiftGroup => ModifierSourceGroup.None;

    protected virtual ModifierBucketKeyType GiftBucket => ModifierBucketKeyType.None;

    public void TakeBackAll()
    {
        TakeBackFromTowers();
        TakeBack(RoleManager.Peek?.m_unit);
    }

    protected T MakeGift(BuffTargetType target, float[] values)
    {
        var gift = s_factory.Create("", target, values);
        gift.SetSourceBuffID(RuntimeID);
        gift.SetSourceGroup(GiftGroup, GiftBucket);
        return gift;
    }

    /// <summary>Whoever has one keeps it and gets no second. Towers that are not the player's get none.</summary>
    protected void Give(UnitAttributes? unit, BuffTargetType target, float[] values)
    {
        if (unit != null && unit.GetBuffController().TakesBoosts && !Has(unit))
        {
            unit.AddBuff(MakeGift(target, values));
        }
    }

    protected void TakeBack(UnitAttributes? unit)
    {
        if (unit != null && Has(unit))
        {
            unit.GetBuffController().RemoveBuffs(buff => buff is T && buff.SourceID == RuntimeID);
        }
    }

    protected void TakeBackFromTowers()
    {
        foreach (var tower in TowerManager.Peek?.GetAllTower() ?? [])
        {
            TakeBack(tower.m_unit);
        }
    }

    private bool Has(UnitAttributes unit) => unit.GetBuffController().FindBuffBySourceId<T>(RuntimeID) != null;
}
