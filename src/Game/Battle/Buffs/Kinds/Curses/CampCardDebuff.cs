namespace Game;

/// <summary>A curse card that the player gets rid of only by building a camp of the monsters.</summary>
public abstract class CampCardDebuff : CommonCardDebuff
{
    protected CampCardDebuff(string explain, BuffTargetType targetType, float[] floats, TowerType camp)
        : base(explain, targetType, floats) => SetTowerType(camp);
}
