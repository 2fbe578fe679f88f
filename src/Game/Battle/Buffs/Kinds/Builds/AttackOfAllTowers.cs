namespace Game;

/// <summary>The boost that several kinds give to all towers, for the rest of the battle.</summary>
internal static class AttackOfAllTowers
{
    private const int Row = 21001;

    /// <returns>What was put into force, to be taken back some day.</returns>
    public static BuffBase? Raise(float percent, ModifierBucketKeyType bucket)
    {
        if (BuffManager.CsvIdToBuff(Row, [percent]) is not { } buff)
        {
            return null;
        }
        // Its copies can be told from others by this.
        buff.SetSourceBuffID(buff.RuntimeID);
        buff.SetSourceGroup(ModifierSourceGroup.SpecialByBuffType, bucket);
        GameManager.Instance.PutIntoForce(buff);
        return buff;
    }

    public static void TakeBack(BuffBase buff)
    {
        GameManager.Instance.ForceRemoveBuffFromPool(buff);
        foreach (var tower in TowerManager.Instance.GetAllTower())
        {
            tower.GetBuffController().RemoveBuffs(copy => copy.SourceID == buff.RuntimeID);
        }
    }
}
