namespace Game;

/// <summary>A battle begins with a pickaxe and a mine, whatever its values say.</summary>
public sealed class PickaxeAndTowerMineOnGameStart(string explain, BuffTargetType targetType, float[] floats)
    : GameStartBuff(explain, targetType, floats)
{
    public override void OnGameStart()
    {
        BringCards((int)ActiveItemID.Pickaxe, 1);
        BringCards((int)TowerType.Mine, 1);
    }
}
