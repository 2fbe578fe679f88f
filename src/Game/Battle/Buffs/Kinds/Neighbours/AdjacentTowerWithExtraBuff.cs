namespace Game;

/// <summary>The same, and other buffs of its tower add to the values that it gives.</summary>
public sealed class AdjacentTowerWithExtraBuff<T>(string explain, BuffTargetType targetType, float[] floats)
    : AdjacentTowerBuff<T>(explain, targetType, floats), ITowerUpgradeComplete
    where T : BuffBase, IBuffFactory<T>, new()
{
    protected override float[] GiftValues => AddExtras();

    public void OnTowerUpgrade(int towerIndex, int towerID, int tileID, int previousLevel, int newLevel) => GiveAnew();
}
